#pragma once

#include "ui/view.h"

// On or off: one of its children "On" and "Off" is seen. A tap flips it.
class Switch final : public BaseTemplateController, public View::OnClickListener {
 public:
  class StatusChangeListener {
   public:
    virtual void OnStatusChange(Switch& view, bool isOn) = 0;
  };
  void SetListener(StatusChangeListener* listener) { mListener = listener; }

  void SetStatus(bool isOn);  // without a word to the listener
  bool IsOn() const { return mIsOn; }

  void SetListeners() override { btnSwitch->SetOnClickListener(this); }
  void OnClick(View& view) override;
  void CopyFrom(const Component& other) override { mIsOn = static_cast<const Switch&>(other).mIsOn; }

 private:
  Child<Node> trOn{this, "On"}, trOff{this, "Off"};
  Child<View> btnSwitch{this, ""};

  StatusChangeListener* mListener = nullptr;
  bool mIsOn = true;
};
