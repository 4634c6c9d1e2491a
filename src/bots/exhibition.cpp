/*
 * Plays a whole match between bots in one call, without waiting for real time, and packs it into a
 * record. Every player gets a body of equal strength with a brain that steers it, and all brains
 * are given the generator seeded by the caller. Each tick moves the world first; its events then
 * mark goals for the recorder and decide when the loop ends. The results are read from the match
 * after the last tick.
 */
#include "bots/exhibition.h"

#include "bots/bot_brain.h"
#include "match_sim/record/match_recorder.h"
#include "model/account/user_records.h"
#include "model/gzip.h"
#include "model/match/map_types.h"
#include "model/value_type.h"

namespace {

constexpr int LEVEL = 10;
constexpr int LONGEST_PLAY = 180;  // seconds, with overtime and all breaks
constexpr int CELEBRATION = 3;     // seconds
constexpr SimPower HERO{.kickStrength = 350,
                        .powerKickStrength = 600,
                        .mass = 1.6f,
                        .playerSpeed = 14,
                        .sprintSpeed = 26,
                        .sprintDuration = 20,
                        .playerSize = 1.1f};

Ref<MatchOptions> MakeOptions(const MapType& map, int seconds) {
  auto options = std::make_shared<MatchOptions>();
  options->mapSizeId = map.mapSize->id;
  options->mapModeId = map.mapMode->id;
  options->gameModeId = map.gameMode->id;
  // This is the playing time of the match itself. The length of the simulation is bounded
  // separately, by LONGEST_PLAY.
  options->time = seconds;
  options->scoreLimit = 3;
  options->isGoldenGoalEnable = true;
  return options;
}

}  // namespace

Ref<MatchRecordData> PlayExhibition(const MapType& map, const List<Ref<Player>>& players, int seconds,
                                    uint64_t seed) {
  Match match;
  match.options = MakeOptions(map, seconds);
  match.startCountdown = 1;
  match.gamePlayState = GamePlayState::RESUMED;
  match.SetGameState(GameState::COUNTDOWN, Team::NONE);
  match.Reset();
  Random dice(seed);
  MatchRun run(&map);
  for (const Ref<Player>& player : players) {
    match.matchPlayers.push_back(MatchPlayer::Of(player));
    SimPlayer& body = run.world.AddPlayer(player->id, player->team, HERO);
    body.mind = std::make_shared<BotBrain>(run.world, player->id, LEVEL, dice);
  }
  run.StartReferee(match);

  MatchRecorder recorder;
  // The counter is both the limit and the end of the celebration. At 60 ticks a second it starts
  // at 10800; the end of the match sets it to 180, and after the decrement 179 more ticks follow.
  for (int ticksLeft = LONGEST_PLAY * MatchWorld::FRAME_RATE; ticksLeft > 0; ticksLeft--) {
    run.Tick();
    // Takes the events out and leaves an empty list, so that none is handled again in the next
    // tick.
    for (const MatchEvent& event : std::exchange(run.events, {})) {
      if (event.gameState == GameState::GOAL) recorder.AddGoal();
      if (event.gameState && event.gameState->IsEndOfMatch())
        ticksLeft = CELEBRATION * MatchWorld::FRAME_RATE;
    }
    // The countdown is simulated but left out of the record.
    if (match.GetGameState() != GameState::COUNTDOWN) recorder.OnTick(run.world, match);
  }

  auto record = std::make_shared<MatchRecordData>();
  // The ranks have to be worked out before they are copied below.
  match.PrepareTeamRanks();
  record->matchOptions = match.options;
  record->scores = match.scores;
  record->teamPoints = match.teamPoints;
  record->teamRanks = match.teamRanks;
  record->playersJson = ToJson(players);
  record->snapshotsBase64 = Compress(recorder.Finish());
  return record;
}
