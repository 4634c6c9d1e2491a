#include "ui/widgets/text_area.h"

#include "core/tools/string_extension.h"
#include "engine/platform.h"

REGISTER(TextArea, View).Needs<Image>().Needs<TextInput>().Set("clearable", &TextArea::clearable);

void TextArea::SetListeners() {
  View::SetListeners();
  inputField->SetOnChanged([this](const std::string& value) { OnValueChanged(value); });
  inputField->SetOnSubmitted([this](const std::string& value) {
    if (mSubmitListener) return mSubmitListener->OnInputSubmit(*this, value);
    if (Platform::IsPhone()) inputField->SetFocused(false);  // its keyboard may have no other key for that
  });
  if (btnClear) btnClear->SetOnClickListener(this);
}

void TextArea::PrepareUi() {
  View::PrepareUi();
  ShowClearButton();
}

void TextArea::OnUpdate() {
  View::OnUpdate();
  if (trFocus) trFocus->SetActive(IsFocused());
}

std::string TextArea::GetText() const { return Trim(inputField->GetText()); }

void TextArea::OnClick(View& view) { inputField->SetText(""); }

void TextArea::OnValueChanged(const std::string& value) {
  ShowClearButton();
  if (mValueChangeListener) mValueChangeListener->OnInputValueChange(*this, value);
}

void TextArea::ShowClearButton() {
  if (btnClear) btnClear->SetVisible(clearable && !inputField->GetText().empty());
}

void TextArea::SetEnabled(bool isEnabled) {
  if (trDisableLayer) trDisableLayer->SetActive(!isEnabled);
  inputField->SetFocused(isEnabled);
}
