/*
 * Opens the versus and match end dialogs on made-up matches, so that they can be seen without a
 * server. ShowSampleDialog looks the name up in a table, sets up a season and leagues, and runs
 * the entry, which builds players, options and perhaps scores before it calls the dialog's own
 * Show. The season and leagues go into the shared records, known and the signed-in user, and stay
 * there afterwards.
 */
#include "app/dialog_samples.h"

#include <map>

#include "app/sample_parts.h"
#include "features/match/end/match_end_dialog.h"
#include "features/party/versus_dialog.h"
#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"

namespace {

Ref<MatchOptions> MakeOptions(const MapMode* mapMode) {
  auto options = std::make_shared<MatchOptions>();
  options->mapModeId = mapMode->id;
  options->gameModeId = GameMode::CLASSIC->id;
  return options;
}

// I am the first, and play for RED.
List<Ref<Player>> MakePlayers(int count, bool isFFA) {
  List<Ref<Player>> players;
  players.clear();
  for (int i = 0; i < count; i++) {
    const Ref<Player> player = MakeSamplePlayer(i + 1);
    // Teams count from 1. In a free-for-all each player has a team of their own; otherwise they
    // alternate, so of six players 1, 3 and 5 are in team 1, and 2, 4 and 6 in team 2.
    player->team = Team(isFFA ? i + 1 : i % 2 + 1);
    players.push_back(player);
  }
  return players;
}

void OpenVersus(int count, const MapMode* mapMode) {
  auto room = std::make_shared<RankedLobby>();
  room->matchOptions = MakeOptions(mapMode);
  room->players = MakePlayers(count, mapMode->isFFA);
  room->gameServerZone = "Europe";
  VersusDialog::Show(room);
}

void AddGoal(ScoresData& scores, const Player& scorer, const Player& helper) {
  auto score = std::make_shared<Score>();
  score->scorePlayerId = scorer.id;
  score->assistPlayerId = helper.id;
  // The goal counts for the scorer's own team, so no sample has an own goal.
  score->scoreTeam = score->scorePlayerTeam = scorer.team;
  scores.scores.push_back(score);
}

// The points are listed by team, the first for team 1. A team with points must have a player,
// since the goals are shared out by a remainder of the team's size: in a free-for-all, count must
// reach the last team that scored.
void OpenEnd(int count, const MapMode* mapMode, std::vector<int> points) {
  auto end = std::make_shared<RankedMatchEndData>();
  end->players = MakePlayers(count, mapMode->isFFA);
  auto scores = std::make_shared<ScoresData>();
  scores->matchOptions = MakeOptions(mapMode);
  scores->scores.clear();
  for (int i = 0; i < int(points.size()); i++) {
    const Team team = Team(i + 1);
    const auto isBetter = [&](int other) { return other > points[size_t(i)]; };
    scores->teamPoints[team] = points[size_t(i)];
    // The rank is one more than the number of teams with more points, so equals share a rank.
    // Points 3, 5, 1, 0, 2 give ranks 2, 1, 4, 5, 3, and a draw of 1 to 1 gives both teams rank 1.
    scores->teamRanks[team] = 1 + int(std::ranges::count_if(points, isBetter));
    const List<Ref<Player>> players = end->GetTeamPlayers(team);
    for (int goal = 0; goal < points[size_t(i)]; goal++) {
      // Scorers take turns and the next in the team assists: with three players and three goals, 0
      // is helped by 1, 1 by 2 and 2 by 0. A player alone in a team is named as their own helper.
      AddGoal(*scores, *players[size_t(goal) % players.size()], *players[size_t(goal + 1) % players.size()]);
    }
  }
  MatchEndDialog::Show(scores, end);
  // As if the main screen stood behind it.
  MatchEndDialog& dialog = *MatchEndDialog::instance;
  Tween::After(dialog, 1, [&dialog] { dialog.Find<Node>("ContinueButton").SetActive(true); });
}

// The number passed is of all players, while the digit in a name of a team match is of one side:
// VersusDialog8 has 16. Each entry is a function, so the map modes are read when a sample opens
// and not while the program is still setting up its globals.
const std::map<std::string, void (*)()> SAMPLES = {
    {"VersusDialog", [] { OpenVersus(6, MapMode::FUTSAL); }},
    {"VersusDialog1", [] { OpenVersus(2, MapMode::FUTSAL); }},
    {"VersusDialog2", [] { OpenVersus(4, MapMode::FUTSAL); }},
    {"VersusDialog6", [] { OpenVersus(12, MapMode::FUTSAL); }},
    {"VersusDialog8", [] { OpenVersus(16, MapMode::FUTSAL); }},
    {"VersusDialogAll", [] { OpenVersus(5, MapMode::JAPAN); }},
    {"MatchEndDialog",
     [] {
       OpenEnd(6, MapMode::FUTSAL, {3, 2});
     }},
    {"MatchEndDialogLost",
     [] {
       OpenEnd(2, MapMode::FUTSAL, {0, 4});
     }},
    {"MatchEndDialogDraw",
     [] {
       OpenEnd(4, MapMode::FUTSAL, {1, 1});
     }},
    {"MatchEndDialog8",
     [] {
       OpenEnd(16, MapMode::FUTSAL, {12, 2});
     }},
    {"MatchEndDialogAll",
     [] {
       OpenEnd(5, MapMode::JAPAN, {3, 5, 1, 0, 2});
     }},
    {"MatchEndDialogAll8",
     [] {
       OpenEnd(8, MapMode::JAPAN, {3, 5, 1, 0, 2, 2, 0, 1});
     }},
};

// The league that a player's id says, in a season that runs.
void StartSampleSeason() {
  // A user must be signed in already, since GetUser is followed without a check. Both records
  // share one season object.
  known.season = std::make_shared<Season>();
  GetUser()->userSeason = std::make_shared<UserSeason>();
  GetUser()->userSeason->season = known.season;
  List<Ref<League>> leagues;
  for (const LeagueType* type : LeagueType::ALL) {
    leagues.push_back(std::make_shared<League>());
    leagues.back()->id = type->id;
  }
  known.leagues.Set(leagues);
}

}  // namespace

bool ShowSampleDialog(const std::string& name) {
  auto sample = SAMPLES.find(name);
  if (sample == SAMPLES.end()) return false;
  // Comes after the lookup, so that an unknown name changes nothing, and before the dialog is
  // built, so that it finds the season.
  StartSampleSeason();
  sample->second();
  return true;
}
