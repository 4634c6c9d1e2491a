#pragma once

#include "api/api_manager.h"
#include "engine/keyboard.h"
#include "tests/support/game_on_main_screen.h"
#include "tests/support/rival.h"

// The game, the servers, and another person whom it can meet there.
struct GameWithRival : GameOnMainScreen {
  // The first account goes to the rival, and the game begins anew on my device.
  void BringRival() {
    const std::string token = ApiManager::GetInstance()->GetAuthorizationToken();
    const int id = GetMyPlayerId();
    End();
    Begin(myDevice);
    ChooseFirstCountry();
    Await("the main screen", IsOnMainScreen);
    rival.emplace(token, id);
  }

  template <class IsThere>
  void AwaitInMatch(const std::string& what, IsThere&& isThere) {
    Await(what, [&] {
      rival->Step();
      return isThere();
    });
  }
  // I get out of the rival's way.
  void AwaitWhistle() {
    rival->isAttacking = true;
    Keyboard::FeedDown({.key = Key::UP});
    AwaitInMatch("the goal that decides", IsMatchFinished);
    Keyboard::FeedUp({.key = Key::UP});
    rival->isAttacking = false;
  }

  TemporaryFolder myDevice;
  std::optional<Rival> rival;
};
