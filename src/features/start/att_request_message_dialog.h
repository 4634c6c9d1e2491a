#pragma once

#include "ui/base_dialog.h"

// Explains why the system is about to ask whether the game may track the player. However it closes, the question
// follows.
class ATTRequestMessageDialog final : public BaseDialog {
 public:
  static inline const Event<> EVENT_CONTINUE;

  static void Show(ControllerOwner* activity);

  void SetListeners() override;
  void OnHide() override;

 private:
  Child<View> btnPositive{this, "PositiveButton"};
};
