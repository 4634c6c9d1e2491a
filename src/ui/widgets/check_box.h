#pragma once

#include "ui/view.h"

// A box with a tick or without. A tap flips it.
class CheckBox final : public BaseTemplateController, public View::OnClickListener {
 public:
  class Listener {
   public:
    virtual void OnCheckboxCheckedChange(CheckBox& checkBox, bool isChecked) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  bool isChecked = true;  // as the layout says at first

  void SetChecked(bool isChecked);  // without a word to the listener
  bool IsChecked() const { return isChecked; }
  void SetEnable(bool isEnable) { btnCheckBox->SetEnable(isEnable); }

  void AssignObjects() override;
  void OnClick(View& view) override;

 private:
  Child<Node> goCheckIcon{this, "Box/CheckIcon"};
  Child<View> btnCheckBox{this, ""};
  Listener* mListener = nullptr;
};
