#include "features/leagues/main_fragment_leaderboard_layout.h"

#include "core/controller/ears.h"
#include "features/account/user_manager.h"
#include "features/leagues/leaderboard_fragment.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"

REGISTER(MainFragmentLeaderboardLayout, BaseLayout);

void MainFragmentLeaderboardLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(UserManager::EVENT_USER_DATA_CHANGED, &MainFragmentLeaderboardLayout::RefreshRank);
}

void MainFragmentLeaderboardLayout::SetListeners() {
  BaseLayout::SetListeners();
  SetOnClickAction([this] { StartFragment<LeaderboardFragment>(); });
}

void MainFragmentLeaderboardLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  RefreshRank();
}

void MainFragmentLeaderboardLayout::RefreshRank() {
  const Ref<UserLeaderboard> place = GetUser() ? GetUser()->leaderboard : nullptr;
  trRank->SetActive(place != nullptr);
  if (place) tvRank->SetText("#" + place->regionRank);
}
