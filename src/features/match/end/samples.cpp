#include <algorithm>

#include "engine/tween.h"
#include "features/match/end/auto_match_score_table_dialog.h"
#include "features/match/end/match_end_dialog.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/shop/records.h"
#include "ui/sample.h"

namespace {

void AddGoal(ScoresData& scores, const Player& scorer, const Player& helper) {
  auto score = std::make_shared<Score>();
  score->scorePlayerId = scorer.id;
  score->assistPlayerId = helper.id;
  score->scoreTeam = score->scorePlayerTeam = scorer.team;
  scores.scores.push_back(score);
}

void OpenEnd(int count, const MapMode* mapMode, std::vector<int> points) {
  auto end = std::make_shared<RankedMatchEndData>();
  end->players = MakeSamplePlayers(count, mapMode->isFFA ? count : 2);
  auto scores = std::make_shared<ScoresData>();
  scores->matchOptions = std::make_shared<MatchOptions>();
  scores->matchOptions->mapModeId = mapMode->id;
  scores->matchOptions->gameModeId = GameMode::CLASSIC->id;
  scores->scores.clear();
  for (int i = 0; i < int(points.size()); i++) {
    const Team team = Team(i + 1);
    const auto isBetter = [&](int other) { return other > points[size_t(i)]; };
    scores->teamPoints[team] = points[size_t(i)];
    scores->teamRanks[team] = 1 + int(std::ranges::count_if(points, isBetter));
    const List<Ref<Player>> players = end->GetTeamPlayers(team);
    for (int goal = 0; goal < points[size_t(i)]; goal++) {
      AddGoal(*scores, *players[size_t(goal) / 2 % players.size()], *players.back());
    }
  }
  end->rewardGem = 2, end->rewardTrophy = 28, end->rewardExperience = 120, end->rewardCoin = 60;
  end->rewardVexoPass = 15;
  end->packetSlot = std::make_shared<PackSlot>();
  StartSampleSeason();
  GetUser()->userStatistic = std::make_shared<UserStatistics>();
  GetUser()->userStatistic->totalMatch = 10;
  MatchEndDialog::Show(scores, end);
  // As if the main screen stood behind it.
  MatchEndDialog& dialog = *MatchEndDialog::instance;
  Tween::After(dialog, 1, [&dialog] { dialog.Find<Node>("ContinueButton").SetActive(true); });
}

void OpenTable(int goals) {
  FillWorldWithSamples();
  auto scores = std::make_shared<ScoresData>();
  scores->matchOptions = std::make_shared<MatchOptions>();
  scores->scores.clear();
  const auto players = MakeSamplePlayers(6, 2);
  known.publicRoom = std::make_shared<PublicRoom>();
  known.publicRoom->players = players;
  for (int i = 0; i < goals; i++) {
    AddGoal(*scores, *players[size_t(i) % 6], *players[size_t(i + 2) % 6]);
    Score& score = *scores->scores.back();
    score.time = 17 * (i + 1);
    score.scorePlayerUsername = players[size_t(i) % 6]->username;
    score.assistPlayerUsername = players[size_t(i + 2) % 6]->username;
    if (i % 3 == 1) score.assistPlayerId = -1;
    if (i == 3) score.scorePlayerId = 99, score.scorePlayerUsername = "gone_home";
    if (i == 4) score.isOwnGoal = true, score.assistPlayerId = -1, score.scoreTeam = Team::BLUE;
  }
  AutoMatchScoreTableDialog::Show(scores);
}

void HoldBooster(ItemType type) {
  auto item = std::make_shared<Item>();
  item->id = 990;
  item->type = type;
  known.items.AddUnlisted(item);
  auto booster = std::make_shared<InventoryItem>();
  booster->id = 990, booster->itemId = 990;
  GetInventory()->inventoryItems.push_back(booster);
}

const Sample SAMPLES[] = {
    {"AutoMatchScoreTableDialog", [] { OpenTable(3); }},
    {"AutoMatchScoreTableDialogLong", [] { OpenTable(9); }},
    {"AutoMatchScoreTableDialogEmpty", [] { OpenTable(0); }},
    {"MatchEndDialog", [] { OpenEnd(6, MapMode::FUTSAL, {3, 2}); }},
    {"MatchEndDialogBoosted",
     [] {
       FillWorldWithSamples();
       HoldBooster(ItemType::BOOSTER_TROPHY_2X);
       OpenEnd(6, MapMode::FUTSAL, {3, 2});
     }},
    {"MatchEndDialogLost", [] { OpenEnd(2, MapMode::FUTSAL, {0, 4}); }},
    {"MatchEndDialogDraw", [] { OpenEnd(4, MapMode::FUTSAL, {1, 1}); }},
    {"MatchEndDialog8", [] { OpenEnd(16, MapMode::FUTSAL, {12, 2}); }},
    {"MatchEndDialogAll", [] { OpenEnd(5, MapMode::JAPAN, {3, 5, 1, 0, 2}); }},
    {"MatchEndDialogAll8", [] { OpenEnd(8, MapMode::JAPAN, {3, 5, 1, 0, 2, 2, 0, 1}); }},
};

}  // namespace
