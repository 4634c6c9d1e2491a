#pragma once

#include "engine/image.h"
#include "ui/widgets/addressable_sprite_view.h"

// A picture by its name: a single one, or one of an atlas.
//
//   imgIcon->SetImage(item->key);
//   imgFlag->SetLocalImage(user.countryCode, AtlasType::FLAG);
class AddressableImageView : public AddressableSpriteView {
 public:
  using CompleteAction = std::function<void(bool isLoaded)>;

  static AddressableImageView& Create(Node& parent, const std::string& key, float width, float height);

  // A picture that may have to be downloaded. Meanwhile the default is seen, or a turning sign.
  void SetImage(const std::string& imageName, AtlasType atlasType = AtlasType::NONE,
                CompleteAction onComplete = {}, Action onDownloading = {},
                const std::string& defaultImage = "", bool isShowDownloading = true);
  // A picture that ships with the game.
  void SetLocalImage(const std::string& imageName, AtlasType atlasType = AtlasType::NONE,
                     CompleteAction onComplete = {});
  void SetImage(SpritePtr sprite);

  void SetSprite(SpritePtr sprite) override;
  void SetColor(const Color& color);
  void SetGrey(bool isGrey);

 private:
  Child<Image> image{this, ""};
};
