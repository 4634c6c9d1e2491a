/*
 * Keeps a colour wheel and a text field in step. Turning the wheel tells the listener and rewrites
 * the digits; typing valid digits turns the wheel. Show sets both to a colour, which is kept so
 * that cancelling can hand it back.
 */
#include "ui/widgets/color_picker_view.h"

#include "core/tools/string_extension.h"
#include "core/tools/ui_utils.h"
#include "core/tools/validation_utils.h"

REGISTER(ColorPickerView, View).Needs<ColorWheel>();

void ColorPickerView::SetListeners() {
  View::SetListeners();
  ifColor->SetValueChangeListener(this);
  mWheel->SetOnChanged([this](const Color& color) { OnWheelChanged(color); });
  // Both buttons must be there: with one alone, neither gets a click listener.
  if (!IsHandlingButtons()) return;
  btnSave->SetOnClickListener(this);
  btnCancel->SetOnClickListener(this);
}

void ColorPickerView::PrepareUi() {
  View::PrepareUi();
  // Room for "#" and six digits.
  ifColor->SetCharacterLimit(7);
}

void ColorPickerView::Show(const Color& color) {
  mInitialColor = color;
  // The callback is off while the colour is set, so that showing the picker doesn't pass through
  // OnWheelChanged and report a change nobody made.
  mWheel->SetOnChanged({});
  mWheel->SetColor(color);
  mWheel->SetOnChanged([this](const Color& changed) { OnWheelChanged(changed); });
  ShowDigits(color);
  SetVisible(true);
  if (!IsHandlingButtons() && mListener) mListener->OnColorChanged(color);
}

void ColorPickerView::OnWheelChanged(const Color& color) {
  if (mListener) mListener->OnColorChanged(color);
  ShowDigits(color);
}

void ColorPickerView::ShowDigits(const Color& color) {
  ifColor->SetText("#" + UIUtils::ColorToHex(color));
  ifColor->MoveCaretToEnd();
  ifColor->SetTextColor(color);
}

// Typed digits turn the wheel as soon as they are a colour.
void ColorPickerView::OnInputValueChange(InputField& inputField, const std::string& text) {
  // Text that ShowDigits puts in while the field has no focus must not turn the wheel back.
  if (!ifColor->IsFocused()) return;
  std::string digits = ValidationUtils::ValidateColorHex(Trim(text));
  if (!digits.empty()) mWheel->SetColor(UIUtils::HexToColor(digits));
  if (ifColor->GetText().starts_with('#')) return;
  std::string typed = ifColor->GetText();
  // Puts a single "#" in front, wherever one was typed: "12#34" becomes "#1234".
  std::erase(typed, '#');
  ifColor->SetText("#" + typed);
  ifColor->MoveCaretToEnd();
}

void ColorPickerView::OnClick(View& view) {
  if (btnSave.Get() == &view) {
    if (mListener) mListener->OnColorSaved(mWheel->GetColor());
    Hide();
  } else {
    Hide();
    // The listener has heard of each turn of the wheel by now, so it gets the initial colour to go
    // back to.
    if (mListener) mListener->OnColorCanceled(mInitialColor);
  }
}
