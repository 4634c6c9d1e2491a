#include "engine/keyboard.h"
#include "engine/label.h"
#include "engine/tween.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/hud/ping_layout.h"
#include "features/match/hud/red_card_layout.h"
#include "features/match/hud/score_board_layout.h"
#include "features/match/hud/score_layout.h"
#include "features/match/network_test_panel.h"
#include "features/samples/sample_match.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/tick_records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/sample.h"

// What lies over a running match.

namespace {

// Two minutes and 35 seconds into a match of three minutes.
Match& PutMatchBehind() {
  CreateSampleMatch(*MapType::LEAGUE_CLASSIC_3V3);
  Match& match = *GetMatch();
  match.options->time = 180;
  match.currentTime = 155;
  match.teamPoints = {{Team::RED, 1}, {Team::BLUE, 2}};
  match.SetGameState(GameState::PLAYING, Team::NONE);
  return match;
}

// The end of a match, with two yellow cards; from the fifth second on the countdown to the next.
void FillScoreBoardLayout(Node& screen) {
  Match& match = PutMatchBehind();
  auto& scoreBoard = *screen.GetComponent<ScoreBoardLayout>();
  Tween::After(scoreBoard, 0.5f, [&] {
    scoreBoard.OnGamePlayerShownCard(match.matchPlayers[0], false);
    scoreBoard.OnGamePlayerShownCard(match.matchPlayers[1], false);
  });
  Tween::After(scoreBoard, 5, [&] {
    match.Reset();
    match.startCountdown = 5;
    match.SetGameState(GameState::COUNTDOWN, Team::NONE);
    scoreBoard.CreateScoreLayouts();
  });
  Tween::After(scoreBoard, 1, [&] { match.startCountdown--; }).Delay(5).Loops(5);
}

// One goal after the other: with an assist, an own goal.
void FillScoreLayout(Node& screen) {
  Match& match = PutMatchBehind();
  auto& banner = *screen.GetComponent<ScoreLayout>();
  const auto& players = match.matchPlayers;
  banner.Show(match.AddScore(Team::BLUE, Team::RED, *players[1], players[3].get()), players[1]->player);
  Tween::After(banner, 4, [&] {
    banner.Show(match.AddScore(Team::BLUE, Team::RED, *players[2], nullptr), players[2]->player);
  });
}

void FillRedCardLayout(Node& screen) {
  Match& match = PutMatchBehind();
  for (int i : {0, 1, 2}) {
    match.matchPlayers[size_t(i)]->penalizedTime = match.currentTime - 7 * i;
    screen.GetComponent<RedCardLayout>()->OnGamePlayerPenalized(match.matchPlayers[size_t(i)]);
  }
}

void FillMatchEventText(Node& screen) {
  PutMatchBehind();
  GetPart<Label>(screen, "Text").SetText(GetString(StringKey::GAME_ACTIVITY_MATCH_IS_OVER));
}

// Good for two seconds, then slow, then bad.
void FillMatchReadouts(Node& screen) {
  PutMatchBehind();
  auto& ping = GetPart<PingLayout>(screen, "Ping");
  auto& fps = GetPart<FpsLayout>(screen, "Fps");
  ping.AddPing(32);
  const struct {
    float time;
    int ping, fps;
  } moments[] = {{2.2f, 128, 53}, {3.3f, 240, 41}};
  for (const auto& moment : moments) {
    Tween::After(ping, moment.time, [&ping, &fps, moment] {
      ping.AddPing(moment.ping);
      fps.AddFps(moment.fps);
    });
  }
}

// In full; from the second second on its figures alone.
void FillNetworkTestPanel(Node& screen) {
  PutMatchBehind();
  const auto step = [] {
    Keyboard::FeedDown({.letter = 't'});
    Keyboard::FeedUp({.letter = 't'});
  };
  Tween::After(screen, 0.1f, step);
  Tween::After(screen, 2, step);
  Tween::After(screen, 0.2f, [] {
    NetworkTestPanel::SetSnapshotBuffer(2);
    NetworkTestPanel::SetInputBuffer(4);
    NetworkTestPanel::SetInputDelay(3);
    for (int i = 0; i < 8; i++) {
      NetworkTestPanel::AddLog("Same snapshot 2", "#00FF00");
      NetworkTestPanel::AddLog("rewind: 4 | le: 3");
    }
    NetworkTestPanel::AddLog("pstSnp max: 5", "#ff0000");
    for (int i = 0; i < 480; i++) NetworkTestPanel::AddAllocatedObject(typeid(PlayerInput));
  });
}

// A public room in which nobody does anything: after 20 seconds of play they are asleep.
void ShowIdlePlayers() {
  known.publicRoom = std::make_shared<PublicRoom>();
  PutMatchBehind();
}

const Sample SAMPLES[] = {
    {"IdlePlayers", ShowIdlePlayers},     {"MatchEventTextAnimationLayout", FillMatchEventText},
    {"MatchReadouts", FillMatchReadouts}, {"NetworkTestPanel", FillNetworkTestPanel},
    {"RedCardLayout", FillRedCardLayout}, {"ScoreBoardLayout", FillScoreBoardLayout},
    {"ScoreLayout", FillScoreLayout},
};

// Each map by the name of its template, LeagueMapX5, and by that of its type, FUTSAL_EQUAL_1V1.
[[maybe_unused]] const bool ARE_MAPS_ADDED = [] {
  for (const MapType* map : MapType::ALL) {
    for (const auto& name : {map->prefabName, map->name}) {
      Sample(std::string(name), [map] { CreateSampleMatch(*map); });
    }
  }
  return true;
}();

}  // namespace
