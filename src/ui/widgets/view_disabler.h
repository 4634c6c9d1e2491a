#pragma once

#include "engine/component.h"

// While it is enabled, all pictures of its node and below are grey, and no light sweeps over them.
class ViewDisabler final : public Component {
 public:
  void Enabled() override { SetGrey(true); }
  void Disabled() override { SetGrey(false); }

 private:
  void SetGrey(bool isGrey);
};
