#pragma once

#include <fstream>
#include <map>

#include "features/match/end/match_end_dialog.h"
#include "features/party/main_fragment_party_layout.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "tests/support/started_game.h"
#include "ui/base_dialog.h"
#include "ui/progress_dialog.h"

// Matches that bring what a test wants, against the local servers.
struct PresentsPlayTest : StartedGame {
  PresentsPlayTest() {
    Begin();
    ChooseFirstCountry();
    Await("the main screen", IsOnMainScreen);
  }
  ~PresentsPlayTest() override { End(); }

  // To the moment in which the first dialog opens.
  void PlayFor(const std::string& presents, const std::string& matchRewards = "") {
    std::ofstream(folder / "trial.json")
        << R"({"searchTime": 100, "matchRewards": {)" << matchRewards << R"(}, "presents": [)" << presents
        << R"(], "matchOptions": {"time": 1, "extraTime": 0, "isGoldenGoalEnable": false}})";
    auto* party = Get<MainFragmentPartyLayout>();
    Await("the button", [=] { return party->Find<Node>("PlayButton").IsActiveInHierarchy(); });
    Wait(1);
    Tap(party->Find<Node>("PlayButton"));
    auto isThere = [] {
      auto* end = Get<MatchEndDialog>();
      return end && end->Find<Node>("ContinueButton").IsActiveInHierarchy();
    };
    Await("the end screen", isThere);
    Wait(1);
    Tap(Get<MatchEndDialog>()->Find<Node>("ContinueButton"));
    Await("the first dialog", [] { return !Get<MatchEndDialog>() && Get<BaseDialog>(); });
  }
  // What a player would do who has seen enough, until nothing is left. The names of what was shown.
  static std::string TapThrough() {
    std::string shown;
    while (BaseDialog* dialog = Get<BaseDialog>()) {
      const Handle<BaseDialog> thisOne(dialog);
      if (!Get<ProgressDialog>()) shown += dialog->GetClass().GetName() + " ";
      Await("the end of " + shown, [&] {
        if (!thisOne) return true;
        const Node& whole = thisOne->GetNode();
        auto findButton = [&](const char* name) {
          const Node* button = whole.FindBelow(name);
          return button && button->IsActiveInHierarchy() ? button : nullptr;
        };
        const Node* claim = findButton("ClaimButton");
        const Node* button = claim ? claim : findButton("Skip");
        Tap(button ? *button : whole);  // where there is none, a tap anywhere brings the next thing
        return false;
      });
    }
    return shown;
  }

  // By the entries' ids, since a refetched inventory has an order of its own.
  static std::map<int, std::string> GetPossessions() {
    const Inventory& mine = *GetInventory();
    std::map<int, std::string> all = {
        {0, std::to_string(mine.gem) + " " + std::to_string(mine.coin) + " " + std::to_string(mine.cash)}};
    for (const Ref<InventoryItem>& entry : mine.inventoryItems) all[entry->id] = ToJson(*entry);
    return all;
  }
  void Restart() {
    End();
    Begin();
    Await("the main screen", IsOnMainScreen);
  }
};
