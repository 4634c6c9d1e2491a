#pragma once

#include <map>

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "tests/support/game_on_main_screen.h"
#include "ui/base_dialog.h"
#include "ui/progress_dialog.h"

// Matches that bring what a test wants, against the local servers.
struct PresentsPlayTest : GameOnMainScreen {
  // To the moment in which the first dialog opens.
  void PlayFor(const std::string& presents, const std::string& matchRewards = "") {
    Try(R"({"searchTime": 100, "matchRewards": {)" + matchRewards + R"(}, "presents": [)" + presents +
        R"(], "matchOptions": {"time": 1, "extraTime": 0, "isGoldenGoalEnable": false}})");
    TapOnMainScreen("PlayButton");
    Await("the end screen", IsContinueButtonThere);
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
