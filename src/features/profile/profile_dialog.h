#pragma once

#include "ui/base_dialog.h"

class ProfileFragment;
struct Player;

// A profile over a match or its end, where no page can be opened.
class ProfileDialog final : public BaseDialog {
 public:
  static void Show(int userId, const Ref<Player>& botPlayer);

  void SetListeners() override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  int mUserId = 0;
  Ref<Player> mBotPlayer;
};
