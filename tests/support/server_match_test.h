#pragma once

#include <gtest/gtest.h>

#include "match_sim/tick_conversion.h"
#include "tests/support/server_match_fixture.h"

// A match of the game server without a socket: the test ticks it, and speaks and hears for the players.
struct ServerMatchTest : testing::Test {
  void Start() { match = std::make_unique<ServerMatch>(order, config, GetSend()); }
  ServerMatch::Send GetSend() {
    return [this](const std::vector<int>& playerIds, const BaseGameSocketData& message) {
      for (int id : playerIds) sent[id].push_back(ReadGameSocketData(message.ToByteArray(nullptr), nullptr));
    };
  }

  void Wait(float seconds) {
    for (int tick = 0; tick < int(seconds * MatchWorld::FRAME_RATE); tick++) match->Tick();
  }

  // What the player has been told since the last call.
  template <class T>
  std::vector<Ref<T>> Take(int playerId) {
    std::vector<Ref<T>> taken;
    std::erase_if(sent[playerId], [&](const Ref<BaseGameSocketData>& message) {
      auto found = std::dynamic_pointer_cast<T>(message);
      if (found) taken.push_back(found);
      return found != nullptr;
    });
    return taken;
  }

  void Press(int playerId, int id, const JoystickState* joystick, KickState kick = KickState::UP,
             int claimedId = 0) {
    PlayerInputData data;
    auto input = std::make_shared<PlayerInput>();
    input->id = id;
    input->playerId = claimedId ? claimedId : playerId;
    input->SetJoystickState(joystick);
    input->SetKickState(kick);
    data.inputs = {input};
    match->Receive(playerId, data);
  }

  Config config = [] {
    Config config;
    config.snapshotInterval = 3;
    config.cspDiffInpCtrlEnb = 1;
    config.matchStartCountdownForServerMatch = 8;
    return config;
  }();
  ServerMatch::Order order = OrderMatch(MapType::STREETBALL_CLASSIC_1V1, 5);
  std::unique_ptr<ServerMatch> match;
  std::map<int, std::vector<Ref<BaseGameSocketData>>> sent;
};
