#pragma once

#include "ui/base_activity.h"

// Where the player is between matches. A lobby that was left without a word opens again by the mediator's answer.
class MainActivity final : public BaseActivity {
 public:
  void OnStart() override;
};
