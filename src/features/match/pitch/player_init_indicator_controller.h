#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

// Bounces over my player when a match starts, so that I find myself.
class PlayerInitIndicatorController final : public BaseController, public GameListener {
 public:
  void SetPlayer(const Ref<Player>& player);
  void StartAnimation();

  void OnGameMatchStarting() override;

 private:
  Child<Node> srArrow{this, "Arrow"};
  Ref<Player> mPlayer;
};
