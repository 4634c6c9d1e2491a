#pragma once

#include "features/match/end/match_end_dialog.h"
#include "features/party/main_fragment_party_layout.h"
#include "model/known.h"
#include "model/match/records.h"
#include "tests/support/started_game.h"
#include "ui/alert_dialog.h"

// The same game, with its first country chosen, where the Play button is.
struct GameOnMainScreen : StartedGame {
  GameOnMainScreen() {
    Begin();
    ChooseFirstCountry();
    Await("the main screen", IsOnMainScreen);
  }
  ~GameOnMainScreen() override { End(); }

  static Node& GetMainButton(const char* name) { return Get<MainFragmentPartyLayout>()->Find<Node>(name); }
  static void TapOnMainScreen(const char* name) {
    Await(name, [=] { return IsOnMainScreen() && GetMainButton(name).IsActiveInHierarchy(); });
    Wait(1);
    Tap(GetMainButton(name));
  }
  template <class Screen>
  static void Press(const std::string& name) {
    Await(name, [&] {
      auto* screen = Get<Screen>();
      auto* node = screen ? screen->template FindOptional<Node>(name) : nullptr;
      return node && node->IsActiveInHierarchy();
    });
    Wait(0.6f);
    Tap(Get<Screen>()->template Find<Node>(name));
    Wait(0.3f);
  }
  // In the dialog that asks.
  static void SayYes() { Press<AlertDialog>("PositiveButton"); }
  // Somebody else, on another device.
  void Become(const TemporaryFolder& other) {
    End();
    Begin(other);
  }

  static bool IsInMatch() { return BaseController::IsCurrentActivity(ActivityType::GAME) && GetMatch(); }
  static bool IsMatchFinished() { return GetMatch() && GetMatch()->IsFinished(); }
  static bool IsContinueButtonThere() {
    auto* end = Get<MatchEndDialog>();
    return end && end->Find<Node>("ContinueButton").IsActiveInHierarchy();
  }
};
