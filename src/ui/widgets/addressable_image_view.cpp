/*
 * Shows a sprite, named or given, on the Image of the view's own node. The named forms wrap the
 * caller's callbacks and pass them to Load, which clears the picture and later comes back through
 * SetSprite. Changes of sprite, colour and grey reach the image through Post.
 */
#include "ui/widgets/addressable_image_view.h"

#include "core/tools/layout_extension.h"

REGISTER(AddressableImageView, AddressableSpriteView).Needs<Image>();

AddressableImageView& AddressableImageView::Create(Node& parent, const std::string& key, float width,
                                                   float height) {
  auto& view = CreatePrefab<AddressableImageView>(&parent);
  view.SetImage(key);
  SetSize(view, width, height);
  return view;
}

void AddressableImageView::SetImage(const std::string& imageName, AtlasType atlasType,
                                    CompleteAction onComplete, Action onDownloading,
                                    const std::string& defaultImage, bool isShowDownloading) {
  auto complete = [onComplete](bool isLoaded) {
    if (onComplete) onComplete(isLoaded);
  };
  // The caller hears of the failure even when a default picture then takes the place.
  auto fail = [=, this] {
    complete(false);
    ShowDefault(defaultImage);
  };
  auto download = [=, this] {
    onDownloading();
    ShowDefault(defaultImage);
    // The sign would cover a default picture, so it is for requests that name none.
    if (defaultImage.empty() && isShowDownloading)
      SetSprite(GetSpriteFromAtlas("downloading", AtlasType::UI));
  };
  Load(imageName, atlasType, false, [complete] { complete(true); }, fail, download);
}

void AddressableImageView::SetLocalImage(const std::string& imageName, AtlasType atlasType,
                                         CompleteAction onComplete) {
  auto complete = [onComplete](bool isLoaded) {
    if (onComplete) onComplete(isLoaded);
  };
  // There is no default here: after a failure the image stays empty, as Load left it.
  Load(imageName, atlasType, true, [complete] { complete(true); }, [complete] { complete(false); }, {});
}

void AddressableImageView::SetImage(SpritePtr sprite) {
  // Without this, a named picture still under way would replace the given sprite when it arrives.
  Forget();
  SetSprite(std::move(sprite));
}

void AddressableImageView::SetSprite(SpritePtr sprite) {
  Post([=, this] {
    image->SetSprite(sprite);
    image->SetEnabled(sprite != nullptr);
  });
}

void AddressableImageView::SetColor(const Color& color) {
  Post([=, this] { image->SetColor(color); });
}

void AddressableImageView::SetGrey(bool isGrey) {
  Post([=, this] { image->SetGrey(isGrey); });
}
