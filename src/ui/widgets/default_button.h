#pragma once

#include "engine/image.h"
#include "ui/widgets/text_view.h"

// The standard button. The styles "button-..." and "tile-..." bring its parts; what differs is said on it:
//
//   <DefaultButton name="ClaimButton" style="button-green" key="GLOBAL_BUTTON_CLAIM" icon="sticker_gift"/>
//
// Its "Bg" is the sprite that the layout gives it: pressed, the one of that name with "_pressed" in its place;
// grey, "button_grey". A "DisableLayer" is seen while it is disabled.
class DefaultButton : public View {
 public:
  void SetText(const std::string& text);
  void SetTextColor(const Color& color);
  void SetTextColor(std::string_view hex);

  void SetEnable(bool isEnable) override;
  void SetInteractionEnabled(bool isEnable, bool isConvertGrayscale);  // disabled, it may turn grey
  void SetOnlyInteractionEnabled(bool isEnable) { View::SetEnable(isEnable); }
  void SetEnabledBg();
  void SetDisabledBg();

  // Its layer of light swells and fades without end.
  void StartFlashAnimation();
  void StopFlashAnimation();

  void AssignObjects() override;
  void CopyFrom(const Component& other) override;

  // For layouts: the key of its text, and the sprite of its "Icon".
  void SetKey(const std::string& key) { mKey = key; }
  void SetIcon(const std::string& spriteName) { mIcon = spriteName; }

 protected:
  void ShowPressed(bool isPressed) override;

 private:
  void ShowGrey(bool isGrey);
  SpritePtr FindVariant(const std::string& name);

  Child<Image> imgBg{this, "Bg"};
  OptionalChild<TextView> textView{this, "Text"};
  OptionalChild<Node> goDisableLayer{this, "DisableLayer"};
  OptionalChild<Image> imgFlashLayer{this, "FlashLayer"};

  SpritePtr mInitialBgSprite, mPressedBgSprite;
  std::string mText, mKey, mIcon;
};
