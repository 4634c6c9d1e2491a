/*
 * Keeps the flag and the tick in step: both the layout's first value and a tap go through
 * SetChecked, and after a tap the listener gets the new state.
 */
#include "ui/widgets/check_box.h"

REGISTER(CheckBox, BaseTemplateController).Needs<View>().Set("checked", &CheckBox::isChecked);

void CheckBox::AssignObjects() {
  btnCheckBox->SetOnClickListener(this);
  SetChecked(isChecked);
}

void CheckBox::SetChecked(bool isChecked) {
  this->isChecked = isChecked;
  goCheckIcon->SetActive(isChecked);
}

void CheckBox::OnClick(View& view) {
  SetChecked(!isChecked);
  if (mListener) mListener->OnCheckboxCheckedChange(*this, isChecked);
}
