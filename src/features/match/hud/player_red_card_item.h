#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/label.h"

// A player who is sent off, and for how long. It stays until they may play again, or leave.
class PlayerRedCardItem final : public BaseController, public GameListener {
 public:
  static constexpr int SENDING_OFF_TIME = 30;  // seconds of the match

  static PlayerRedCardItem& Create(Node& parent, const Ref<MatchPlayer>& matchPlayer);

  void OnStart() override;
  void OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;

 private:
  void RefreshTime();

  Child<Label> tvUsername{this, "UsernameText"};
  Child<Label> tvRemainingTime{this, "RemainingTimeText"};
  Ref<MatchPlayer> mMatchPlayer;
};
