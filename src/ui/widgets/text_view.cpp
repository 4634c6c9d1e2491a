#include "ui/widgets/text_view.h"

#include "core/tools/ui_utils.h"
#include "engine/hsv.h"

REGISTER(TextView, View).Needs<Label>().Set("key", &TextView::SetKey);
REGISTER(ColorAnimatedTextView, TextView);

void TextView::AssignObjects() {
  View::AssignObjects();
  if (!mText && !mKey.empty()) mText = GetString(mKey);
  if (mText) GetLabel().SetText(*mText);
}

void TextView::CopyFrom(const Component& other) {
  View::CopyFrom(other);
  auto& from = static_cast<const TextView&>(other);
  if (!from.mText) mKey = from.mKey;  // otherwise the label has its text by now
}

void TextView::SetText(const std::string& text) {
  mText = text;
  Post([this] { GetLabel().SetText(*mText); });
}

void TextView::SetColor(const Color& color) {
  Post([=, this] {
    GetLabel().SetColor(color);
    mRestoreColor.reset();
  });
}

void TextView::SetColor(std::string_view hex) { SetColor(hex.empty() ? Color() : UIUtils::HexToColor(hex)); }

void TextView::SetGrayscale(bool isGrayscale) {
  Post([=, this] {
    if (isGrayscale == mRestoreColor.has_value()) return;
    Color color = GetColor();
    if (isGrayscale) {
      float grey = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
      GetLabel().SetColor({grey, grey, grey, color.a});
      mRestoreColor = color;
    } else {
      GetLabel().SetColor(*mRestoreColor);
      mRestoreColor.reset();
    }
  });
}

void TextView::SetOnLinkClickAction(LinkAction action) {
  mLinkClickAction = std::move(action);
  GetLabel().SetTouchable(bool(mLinkClickAction));
}

void TextView::OnPointerClick(const PointerEvent& event) {
  if (!mLinkClickAction) return;
  if (std::optional<TextLink> link = GetLabel().FindLink(event.position)) mLinkClickAction(*link);
}

void ColorAnimatedTextView::OnStart() {
  TextView::OnStart();
  Hsv start = Hsv::Of(GetColor());
  Tween::Number(*this, 0, 1, 1,
                [this, start](float hue) { SetColor(Hsv{hue, start.saturation, start.value}.ToColor()); })
      .Ease(Ease::LINEAR)
      .Loops(Tween::ENDLESS);
}
