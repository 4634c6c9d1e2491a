#include "ui/widgets/default_button.h"

#include "engine/rectangle.h"
#include "ui/fx.h"

REGISTER(DefaultButton, View)
    .Set("text", &DefaultButton::SetText)
    .Set("key", &DefaultButton::SetKey)
    .Set("icon", &DefaultButton::SetIcon);

void DefaultButton::AssignObjects() {
  View::AssignObjects();
  if (!mInitialBgSprite) mInitialBgSprite = imgBg->GetSprite();
  if (mText.empty() && !mKey.empty()) mText = GetString(mKey);
  if (!mText.empty()) SetText(mText);
  if (mIcon.empty()) return;
  auto& icon = Find<Image>("Icon");
  icon.SetSpriteName(mIcon);
  icon.GetNode().SetActive(true);
}

void DefaultButton::CopyFrom(const Component& other) {
  View::CopyFrom(other);
  auto& from = static_cast<const DefaultButton&>(other);
  mText = from.mText;
  mKey = from.mKey;
  mIcon = from.mIcon;
}

void DefaultButton::SetText(const std::string& text) {
  mText = text;
  if (textView) textView->SetText(text);
}

void DefaultButton::SetTextColor(const Color& color) {
  if (textView) textView->SetColor(color);
}

void DefaultButton::SetTextColor(std::string_view hex) {
  if (textView) textView->SetColor(hex);
}

// ---- Enabled or not

void DefaultButton::SetEnable(bool isEnable) {
  View::SetEnable(isEnable);
  if (!goDisableLayer) return;
  goDisableLayer->SetActive(!isEnable);
  ShowGrey(!isEnable);
}

void DefaultButton::SetInteractionEnabled(bool isEnable, bool isConvertGrayscale) {
  View::SetEnable(isEnable);
  isEnable || !isConvertGrayscale ? SetEnabledBg() : SetDisabledBg();
}

// What stands on a grey button: outlines in the button's own colour would stand out.
void DefaultButton::ShowGrey(bool isGrey) {
  if (textView) textView->GetLabel().SetGrey(isGrey ? 1 : 0);
  if (auto* icon = FindOptional<Image>("Icon")) icon->SetGrey(isGrey ? 1 : 0);
}

void DefaultButton::SetEnabledBg() {
  ShowGrey(false);
  if (mInitialBgSprite) imgBg->SetSprite(mInitialBgSprite);
}

void DefaultButton::SetDisabledBg() {
  if (!mInitialBgSprite) mInitialBgSprite = imgBg->GetSprite();
  imgBg->SetSprite(FindVariant("button_grey"));
  ShowGrey(true);
}

// Low buttons have sprites of their own.
SpritePtr DefaultButton::FindVariant(const std::string& name) {
  bool isSmall = mInitialBgSprite && mInitialBgSprite->name.ends_with("_small");
  return GetSpriteFromAtlas(isSmall ? name + "_small" : name, AtlasType::UI);
}

// ---- Motion

// The face of the pressed sprite lies deeper. It is moved up as much, so that text and icon still stand in its
// middle, and what is seen is the lower edge coming up.
void DefaultButton::ShowPressed(bool isPressed) {
  View::ShowPressed(isPressed);
  if (!mInitialBgSprite) return;
  if (!mPressedBgSprite)
    mPressedBgSprite = GetSpriteFromAtlas(mInitialBgSprite->name + "_pressed", AtlasType::UI);
  if (!mPressedBgSprite || imgBg->GetSprite() != (isPressed ? mInitialBgSprite : mPressedBgSprite)) return;
  float depth = mInitialBgSprite->name.ends_with("_small") ? 4 : 8;
  Rectangle& bg = *imgBg->GetNode().GetRectangle();
  bg.SetAnchoredPosition(bg.GetAnchoredPosition() + Vec2{0, isPressed ? depth : -depth});
  imgBg->SetSprite(isPressed ? mPressedBgSprite : mInitialBgSprite);
}

void DefaultButton::StartFlashAnimation() {
  if (imgFlashLayer) Fx::Flash(*imgFlashLayer);
}

void DefaultButton::StopFlashAnimation() {
  if (imgFlashLayer) Fx::StopFlash(*imgFlashLayer);
}
