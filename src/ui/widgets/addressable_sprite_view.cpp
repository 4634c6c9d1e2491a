/*
 * Loads a sprite by name, from an atlas or on its own, and hands it to the SetSprite of the
 * derived class. Load clears the old picture and wraps its callbacks so that they act only while
 * their request is the latest.
 */
#include "ui/widgets/addressable_sprite_view.h"

REGISTER(AddressableSpriteView, View).Set("cleared", &AddressableSpriteView::isClearImageOnAwake);

void AddressableSpriteView::AssignObjects() {
  View::AssignObjects();
  if (isClearImageOnAwake && mRequest == 0) SetSprite(nullptr);
}

void AddressableSpriteView::Load(const std::string& name, AtlasType atlasType, bool isLocal,
                                 std::function<void()> onLoaded, Action onFailed, Action onDownloading) {
  SetSprite(nullptr);
  // The number is raised once, when this lambda is made, so both wrapped actions share it. The
  // capture in complete reads the same number and therefore has to come after.
  auto ifCurrent = [this, request = ++mRequest](Action action) -> Action {
    return [=, this] {
      if (request == mRequest) action();
    };
  };
  Action fail = ifCurrent(std::move(onFailed)), download = ifCurrent(std::move(onDownloading));
  auto complete = [=, this, request = mRequest](const SpritePtr& sprite) {
    if (request != mRequest) return;
    if (!sprite) return fail();  // the atlas is there, but has none of that name
    SetSprite(sprite);
    if (onLoaded) onLoaded();
  };
  if (atlasType == AtlasType::NONE) {
    GetAssetAsync<Sprite>(name, isLocal, complete, fail, download);
  } else {
    GetSpriteFromAtlasAsync(name, atlasType, isLocal, complete, fail, download);
  }
}

void AddressableSpriteView::ShowDefault(const std::string& name) {
  if (!name.empty()) SetSprite(GetAsset<Sprite>(name));
}
