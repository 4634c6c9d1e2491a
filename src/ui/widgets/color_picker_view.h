#pragma once

#include "engine/color_wheel.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/input_field.h"

// A colour wheel with the colour's digits, and maybe buttons to save or cancel. The style "color-picker" brings
// its parts.
class ColorPickerView final : public View,
                              public View::OnClickListener,
                              public InputField::ValueChangeListener {
 public:
  class Listener {
   public:
    virtual void OnColorChanged(const Color& color) = 0;
    virtual void OnColorSaved(const Color& color) = 0;
    virtual void OnColorCanceled(const Color& initialColor) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  // The colour to begin with. One without buttons tells the listener of it at once.
  void Show(const Color& color);
  void Hide() { SetVisible(false); }

  void SetListeners() override;
  void PrepareUi() override;
  void OnClick(View& view) override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;
  // It lies over other things: a press on it is none on them.
  void OnPointerDown(const PointerEvent& event) override {}
  void OnPointerUp(const PointerEvent& event) override {}

 private:
  void OnWheelChanged(const Color& color);
  void ShowDigits(const Color& color);

  bool IsHandlingButtons() const { return btnSave && btnCancel; }

  Child<ColorWheel> mWheel{this, ""};
  Child<InputField> ifColor{this, "ColorInput"};
  OptionalChild<DefaultButton> btnSave{this, "SaveButton"}, btnCancel{this, "CancelButton"};

  Listener* mListener = nullptr;
  Color mInitialColor;
};
