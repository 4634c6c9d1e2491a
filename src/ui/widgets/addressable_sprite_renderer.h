#pragma once

#include "engine/world_sprite.h"
#include "ui/widgets/addressable_sprite_view.h"

// A picture in the world by its name: what lies on the pitch.
class AddressableSpriteRenderer final : public AddressableSpriteView {
 public:
  // `size` is that of its rectangle, `imageSize` that of the picture.
  static AddressableSpriteRenderer& Create(Node& parent, const std::string& key, Vec2 size, Vec2 imageSize,
                                           const std::string& sortingLayerName, int sortingOrder, float posZ);

  // An empty name only clears it.
  void SetImage(const std::string& imageName, AtlasType atlasType = AtlasType::NONE, Action onComplete = {},
                const std::string& defaultImage = "", Action onDownloading = {});
  void SetLocalImage(const std::string& imageName, AtlasType atlasType = AtlasType::NONE,
                     Action onComplete = {}, const std::string& defaultImage = "", Action onDownloading = {});
  void SetImage(SpritePtr sprite);

  void SetSprite(SpritePtr sprite) override;
  void SetColor(const Color& color) { srImage->SetColor(color); }
  void SetImageSize(Vec2 size) { srImage->SetSize(size); }
  void SetMaskInteraction(MaskUse use) { srImage->SetMaskUse(use); }

 private:
  void Show(const std::string& imageName, AtlasType atlasType, bool isLocal, const Action& onComplete,
            const std::string& defaultImage, const Action& onDownloading);

  Child<WorldSprite> srImage{this, ""};
};
