#include "ui/widgets/switch.h"

REGISTER(Switch, BaseTemplateController).Needs<View>();

void Switch::SetStatus(bool isOn) {
  mIsOn = isOn;
  trOn->SetActive(isOn);
  trOff->SetActive(!isOn);
}

void Switch::OnClick(View& view) {
  SetStatus(!mIsOn);
  if (mListener) mListener->OnStatusChange(*this, mIsOn);
}
