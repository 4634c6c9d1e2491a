#pragma once

#include "features/rooms/lobby/lobby_player_popup.h"

struct MatchPlayer;

// What admin and referees can do about somebody in a match. No screen offers it yet, nor a button the two messages.
class RefereePopup final : public LobbyPlayerPopup {
 public:
  static void Show(const Ref<MatchPlayer>& matchPlayer, ViewTarget target, Node& parent);

  void SendSetPlayerAsSubstituteData();
  void SendSetPlayerAsFieldedData();
};
