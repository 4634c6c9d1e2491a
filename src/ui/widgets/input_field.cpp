/*
 * Wraps a text input with a filter, a clear button and listeners. A reported change passes
 * OnValueChange, which drops silent and repeated ones, and is handled later in OnTextChange, where
 * the filter is applied and the listener told. mLastValue holds back repeated reports, while
 * mLastText is what the next text is compared with.
 */
#include "ui/widgets/input_field.h"

#include "core/tools/string_extension.h"
#include "engine/characters.h"
#include "engine/platform.h"

REGISTER(InputField, View)
    .Set("focus-on-enabled", &InputField::focusOnEnabled)
    .Set("clearable", &InputField::clearable)
    .Set("validated", &InputField::textValidationEnabled)
    .Set("emoji", &InputField::SetEmojiEnabled)
    .Set("regex", &InputField::SetRegex);

void InputField::CopyFrom(const Component& other) {
  View::CopyFrom(other);
  // The filter, with its pattern and emoji setting, is a plain member and no layout attribute, so
  // it is copied here by hand.
  mFilter = static_cast<const InputField&>(other).mFilter;
}

void InputField::SetListeners() {
  View::SetListeners();
  inputField->SetOnChanged([this](const std::string& value) { OnValueChange(value); });
  inputField->SetOnSubmitted([this](const std::string& value) {
    if (mSubmitListener) return mSubmitListener->OnInputSubmit(*this, value);
    if (Platform::IsPhone()) inputField->SetFocused(false);  // its keyboard may have no other key for that
  });
  if (btnClear) btnClear->SetOnClickListener(this);
}

void InputField::PrepareUi() {
  View::PrepareUi();
  ShowClearButton();
}

void InputField::OnUpdate() {
  View::OnUpdate();
  if (trFocus) trFocus->SetActive(IsFocused());
}

// ---- The text

void InputField::SetText(const std::string& text, bool isTriggerListener) {
  // While this is set, OnValueChange ignores what the inner field reports.
  mIsSilent = !isTriggerListener;
  inputField->SetText(text);
  mIsSilent = false;
  // A silent text counts as known, so a later report of the same text is dropped, and the next
  // change is measured against it.
  if (!isTriggerListener) mLastValue = mLastText = GetText(false);
  ShowClearButton();
}

std::string InputField::GetText(bool isTrim) const {
  return isTrim ? Trim(inputField->GetText()) : inputField->GetText();
}

// Goes to the inner field directly, because this class's own SetText is silent by default and the
// listener would miss the clearing.
void InputField::OnClick(View& view) { inputField->SetText(""); }

void InputField::OnValueChange(const std::string& newValue) {
  if (mIsSilent || newValue == mLastValue) return;
  mLastValue = newValue;
  InvokeDelayedAction(0, {this, &InputField::OnTextChange}, true);
}

void InputField::OnTextChange() {
  // The former text is copied first, since the SetText below overwrites mLastText.
  std::string text = GetText(false), before = mLastText;
  bool isSame = text == before;  // something came and went within the frame
  if (!isSame && textValidationEnabled) {
    if (std::string kept = mFilter.Apply(text); kept != text) {
      // The caret counts code points, and is read before the text is replaced. With emoji off and
      // the caret at the end of "a😀b", 3 code points lie before it; filtered they are "ab", so it
      // goes to 2.
      std::u32string beforeCaret = ToUtf32(text).substr(0, size_t(inputField->GetEditor().GetCaret()));
      SetText(text = kept);
      inputField->MoveCaret(int(ToUtf32(mFilter.Apply(ToUtf8(beforeCaret))).size()));
    }
  }
  mLastText = mLastValue = text;
  ShowClearButton();
  // If the filter took out all that was typed, the text is the former one again and the listener
  // hears nothing.
  if (mValueChangeListener && (isSame || text != before))
    mValueChangeListener->OnInputValueChange(*this, text);
}

// ---- What is seen

void InputField::ShowClearButton() {
  if (btnClear) btnClear->SetVisible(clearable && !GetText(false).empty());
}

void InputField::SetTextColor(const Color& color) {
  inputField->GetNode().GetComponent<Label>()->SetColor(color);
}

void InputField::SetEnable(bool isEnable) {
  View::SetEnable(isEnable);
  if (trDisableLayer) trDisableLayer->SetActive(!isEnable);
  // Disabling takes the focus away in any case; enabling gives it only where focusOnEnabled asks
  // for it.
  if (!isEnable || focusOnEnabled) inputField->SetFocused(isEnable);
}
