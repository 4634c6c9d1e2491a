#pragma once

#include <functional>

#include "ui/view.h"

// What a picture's view on a canvas and one in the world share: a picture is named, and is shown when it is there.
//
//   1. Asking for a picture takes the old one away.
//   2. Whatever then comes of it (the picture, a failure, a download that begins) counts only as long as nothing
//      else was asked for: a row that is used again never shows what it showed before.
class AddressableSpriteView : public View {
 public:
  bool isClearImageOnAwake = true;  // the layout's picture is only there for the author

 protected:
  void Load(const std::string& name, AtlasType atlasType, bool isLocal, std::function<void()> onLoaded,
            Action onFailed, Action onDownloading);
  void ShowDefault(const std::string& name);  // at once; nothing for an empty name
  void Forget() { mRequest++; }               // whatever is under way

  void AssignObjects() override;
  virtual void SetSprite(SpritePtr sprite) = 0;

 private:
  int mRequest = 0;
};
