/*
 * Shows a named or given sprite on a WorldSprite. Both named forms meet in Show, which clears the
 * picture for an empty name and otherwise leaves the work to Load of the base class. The result
 * comes back through SetSprite, which posts the change to the renderer.
 */
#include "ui/widgets/addressable_sprite_renderer.h"

#include "core/tools/layout_extension.h"

REGISTER(AddressableSpriteRenderer, AddressableSpriteView).Needs<WorldSprite>();

AddressableSpriteRenderer& AddressableSpriteRenderer::Create(Node& parent, const std::string& key, Vec2 size,
                                                             Vec2 imageSize,
                                                             const std::string& sortingLayerName,
                                                             int sortingOrder, float posZ) {
  auto& view = CreatePrefab<AddressableSpriteRenderer>(&parent);
  view.SetImage(key);
  view.srImage->SetType(SpriteType::SLICED);
  view.srImage->SetSize(imageSize);
  view.srImage->SetLayer(sortingLayerName);
  view.srImage->SetOrder(sortingOrder);
  Node& node = view.GetNode();
  // Only the depth is replaced; x and y stay as the prefab has them.
  node.SetLocalPosition({node.GetLocalPosition().XY(), posZ});
  ::SetSize(node, size.x, size.y);
  // At scale 1 the node adds no scaling of its own to the two sizes set above.
  node.SetScale(1);
  return view;
}

void AddressableSpriteRenderer::SetImage(const std::string& imageName, AtlasType atlasType, Action onComplete,
                                         const std::string& defaultImage, Action onDownloading) {
  Show(imageName, atlasType, false, onComplete, defaultImage, onDownloading);
}

void AddressableSpriteRenderer::SetLocalImage(const std::string& imageName, AtlasType atlasType,
                                              Action onComplete, const std::string& defaultImage,
                                              Action onDownloading) {
  Show(imageName, atlasType, true, onComplete, defaultImage, onDownloading);
}

void AddressableSpriteRenderer::Show(const std::string& imageName, AtlasType atlasType, bool isLocal,
                                     const Action& onComplete, const std::string& defaultImage,
                                     const Action& onDownloading) {
  // Going through SetImage also drops a request under way, which could otherwise fill the cleared
  // picture later. Neither callback runs for an empty name. The type is spelled out because plain
  // braces would fit the overload that takes a name as well.
  if (imageName.empty()) return SetImage(SpritePtr());
  // The caller isn't told of a failure: onComplete stands for success alone.
  auto fail = [=, this] { ShowDefault(defaultImage); };
  auto download = [=, this] {
    onDownloading();
    // The default fills the gap until the download is done, when Load sets the real sprite over
    // it.
    ShowDefault(defaultImage);
  };
  Load(imageName, atlasType, isLocal, onComplete, fail, download);
}

void AddressableSpriteRenderer::SetImage(SpritePtr sprite) {
  Forget();
  SetSprite(std::move(sprite));
}

void AddressableSpriteRenderer::SetSprite(SpritePtr sprite) {
  Post([=, this] {
    srImage->SetSprite(sprite);
    // A null sprite switches the renderer off, and the next real one switches it on again.
    srImage->SetEnabled(sprite != nullptr);
  });
}
