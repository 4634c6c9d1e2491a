#pragma once

#include "engine/image.h"
#include "engine/text_input.h"
#include "ui/view.h"

// Several lines that the player writes, in a frame: the style "text-area". What is typed stands as it is.
class TextArea final : public View, public View::OnClickListener {
 public:
  class SubmitListener {
   public:
    virtual void OnInputSubmit(TextArea& textArea, const std::string& text) = 0;  // with the return key
  };
  class ValueChangeListener {
   public:
    virtual void OnInputValueChange(TextArea& textArea, const std::string& text) = 0;
  };
  void SetSubmitListener(SubmitListener* listener) { mSubmitListener = listener; }
  void SetValueChangeListener(ValueChangeListener* listener) { mValueChangeListener = listener; }

  bool clearable = true;

  void SetText(const std::string& text) { inputField->SetText(text); }
  std::string GetText() const;
  void SetEnabled(bool isEnabled);  // gives it the focus, or takes it
  bool IsEnabled() const { return !trDisableLayer || !trDisableLayer->IsActive(); }
  bool IsFocused() const { return inputField->IsFocused(); }

  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnClick(View& view) override;

 private:
  void OnValueChanged(const std::string& value);
  void ShowClearButton();

  Child<TextInput> inputField{this, ""};
  OptionalChild<View> btnClear{this, "ClearButton"};
  OptionalChild<Node> trDisableLayer{this, "DisableLayer"};
  OptionalChild<Node> trFocus{this, "Focus"};  // seen while it is written into

  SubmitListener* mSubmitListener = nullptr;
  ValueChangeListener* mValueChangeListener = nullptr;
};
