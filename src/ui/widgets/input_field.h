#pragma once

#include "engine/image.h"
#include "engine/text_input.h"
#include "ui/view.h"
#include "ui/widgets/input_filter.h"

// A line that the player writes. The style "input-field" brings its parts.
//
// How typing goes:
//   1. The change is looked at in the next update, once, however many keys came in the frame.
//   2. What the filter doesn't want disappears. The listener hears of the text if that has changed.
class InputField final : public View, public View::OnClickListener {
 public:
  class SubmitListener {
   public:
    virtual void OnInputSubmit(InputField& inputField, const std::string& text) = 0;  // with the return key
  };
  class ValueChangeListener {
   public:
    virtual void OnInputValueChange(InputField& inputField, const std::string& text) = 0;
  };
  void SetSubmitListener(SubmitListener* listener) { mSubmitListener = listener; }
  void SetValueChangeListener(ValueChangeListener* listener) { mValueChangeListener = listener; }

  // ---- For layouts and code
  bool focusOnEnabled = true;  // whether enabling it opens the keyboard
  bool clearable = true;
  bool textValidationEnabled = true;  // whether the filter is on
  void SetEmojiEnabled(bool isEnabled) { mFilter.isEmojiEnabled = isEnabled; }
  void SetRegex(const std::string& regex) { mFilter.SetPattern(regex); }  // for each character by itself

  void SetText(const std::string& text, bool isTriggerListener = false);
  std::string GetText(bool isTrim = true) const;
  void SetCharacterLimit(int units) { inputField->SetLimit(units); }  // UTF-16
  bool IsFocused() const { return inputField->IsFocused(); }
  void SetFocused(bool isFocused) { inputField->SetFocused(isFocused); }
  void MoveCaretToEnd() { inputField->MoveCaretToEnd(); }
  void SetTextColor(const Color& color);
  void SetEnable(bool isEnable) override;

  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnClick(View& view) override;
  void CopyFrom(const Component& other) override;

 private:
  void OnValueChange(const std::string& newValue);
  void OnTextChange();
  void ShowClearButton();

  Child<TextInput> inputField{this, "View"};
  OptionalChild<View> btnClear{this, "View/ClearButton"};
  OptionalChild<Node> trDisableLayer{this, "DisableLayer"};
  OptionalChild<Node> trFocus{this, "Focus"};  // seen while it is written into

  SubmitListener* mSubmitListener = nullptr;
  ValueChangeListener* mValueChangeListener = nullptr;
  InputFilter mFilter;
  std::string mLastValue, mLastText;  // as it was typed, and as it was accepted
  bool mIsSilent = false;
};
