#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/input_field.h"

class BaseActivity;

// Takes a code. An accepted one closes the dialog, and its presents are shown; another can be corrected.
class GiftCodeDialog final : public BaseDialog, public InputField::ValueChangeListener {
 public:
  static constexpr int MIN_INPUT_LENGTH = 3, MAX_INPUT_LENGTH = 20;  // characters

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;

 private:
  void Redeem();
  void SetOpen(bool isOpen);

  Child<InputField> ifCode{this, "InputField"};
  Child<DefaultButton> btnRedeem{this, "RedeemButton"};
  Child<Node> imgInvalid{this, "InputField/View/Invalid"};
};
