#include "features/events/main_fragment_daily_leaderboard_layout.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/start/data_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/character.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/shown_username.h"
#include "ui/widgets/rank_row.h"

REGISTER(MainFragmentDailyLeaderboardLayout, BaseController);

static constexpr float PANEL_DURATION = 5, FADE_DURATION = 1;  // seconds

void MainFragmentDailyLeaderboardLayout::Hear(Ears& on) {
  on(DataManager::EVENT_DAILY_LEADERBOARDS_UPDATED, &MainFragmentDailyLeaderboardLayout::Refresh);
}

void MainFragmentDailyLeaderboardLayout::SetListeners() {
  BaseController::SetListeners();
  vBackground->SetClickScaleAnimationEnabled(false);
  vBackground->SetOnClickAction([this] {
    const auto& best = known.dailyLeaderboardResponse;
    if (mActivePanel.Get() == cgGoalKing.Get() && best && best->goalKingPlayer)
      SendEvent(RankRow::EVENT_USER_CLICKED, best->goalKingPlayer->id);
  });
}

void MainFragmentDailyLeaderboardLayout::PrepareUi() {
  BaseController::PrepareUi();
  if (!GetConfig().isDailyLeaderboardEnabled) return GetNode().SetActive(false);
  for (GroupFader* panel : {cgGoalKing.Get(), cgTopPlayers.Get(), cgTopClubs.Get()}) {
    panel->alpha = 0;
    panel->blocksTouches = false;  // all of it is one button
  }
  Refresh();
  InvokeRepeatingAction(PANEL_DURATION, {this, &MainFragmentDailyLeaderboardLayout::ShowNextPanel}, true);
}

void MainFragmentDailyLeaderboardLayout::OnUpdate() {
  BaseController::OnUpdate();
  float shown = 0;
  for (GroupFader* panel : {cgGoalKing.Get(), cgTopPlayers.Get(), cgTopClubs.Get()})
    if (panel->GetNode().IsActive()) shown = std::max(shown, panel->alpha);
  imgSign->SetAlpha(std::max(0.f, 1 - 2 * shown));  // never behind words
}

// ---- Who is the best

void MainFragmentDailyLeaderboardLayout::Refresh() {
  const Ref<GetDailyLeaderboardsResponse>& best = known.dailyLeaderboardResponse;
  for (GroupFader* panel : {cgGoalKing.Get(), cgTopPlayers.Get(), cgTopClubs.Get()})
    panel->GetNode().SetActive(best != nullptr);
  if (!best) return;
  ShowGoalKing(*best);

  const struct {
    Ref<Player> player;
    std::optional<int> playerTrophy;
    Ref<Club> club;
    std::optional<int> clubTrophy;
  } places[] = {{best->topPlayer1, best->topPlayer1Trophy, best->topClub1, best->topClub1Trophy},
                {best->topPlayer2, best->topPlayer2Trophy, best->topClub2, best->topClub2Trophy},
                {best->topPlayer3, best->topPlayer3Trophy, best->topClub3, best->topClub3Trophy}};
  for (int i = 0; i < 3; i++) {
    const auto& [player, playerTrophy, club, clubTrophy] = places[i];
    const std::string name = player ? GetShownUsername(player->id, player->username) : "";
    const std::string clubName = club ? EscapeAllButColors(club->name) : "";
    ShowBest("TopPlayers/Player", i + 1, player ? &name : nullptr, playerTrophy);
    ShowBest("TopClubs/Club", i + 1, club ? &clubName : nullptr, clubTrophy);
  }
}

void MainFragmentDailyLeaderboardLayout::ShowGoalKing(const GetDailyLeaderboardsResponse& best) {
  const Ref<Player>& king = best.goalKingPlayer;
  trGoalKing->SetActive(king && best.goalKingGoals);
  if (!trGoalKing->IsActive()) return;
  clGoalKing->SetCharacter(*king->GetCharacter(), false);
  tvGoalKingUsername->SetText(GetShownUsername(king->id, king->username));
  tvGoalKingGoalCount->SetString(StringKey::MAIN_FRAGMENT_DAILY_LEADERBOARD_GOAL_COUNT,
                                 ToStringFormatted(*best.goalKingGoals));
}

void MainFragmentDailyLeaderboardLayout::ShowBest(const char* panel, int place, const std::string* name,
                                                  std::optional<int> trophy) {
  Node& row = Find<Node>(panel + std::to_string(place));
  row.SetActive(name != nullptr);
  if (!name) return;
  ViewUtils::Find<TextView>(row, "Text")
      ->SetText("<color=#ffffff>" + std::to_string(place) + ".</color> " + *name);
  ViewUtils::Find<TextView>(row, "Trophy/Text")->SetText(trophy ? ToStringFormatted(*trophy) : "");
}

// ---- One after the other

void MainFragmentDailyLeaderboardLayout::ShowNextPanel() {
  GroupFader* const panels[] = {cgGoalKing.Get(), cgTopPlayers.Get(), cgTopClubs.Get()};
  mPanelIndex = (mPanelIndex + 1) % (GetConfig().isDailyLeaderboardTopClubsEnabled ? 3 : 2);
  GroupFader& next = *panels[mPanelIndex];
  if (mActivePanel) {
    Tween::Alpha(*mActivePanel, 0, FADE_DURATION);
    Tween::Alpha(next, 1, FADE_DURATION).Delay(FADE_DURATION);
  } else {
    next.alpha = 1;
  }
  mActivePanel = next;
}
