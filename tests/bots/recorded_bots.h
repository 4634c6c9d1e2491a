/*
 * Plays a match of bots and records it as it goes. The caller repeats TickAndRecord until it
 * returns false and then takes the record from Finish. The events are kept in told and the
 * snapshots counted, so that both can be set against the record.
 */
#pragma once

#include "match_sim/record/match_recorder.h"
#include "match_sim/record/recorded_match.h"
#include "model/gzip.h"
#include "model/value_type.h"
#include "tests/bots/bot_match.h"

// A match of bots that is written down from its kick-off to some seconds after its end.
struct RecordedBots : BotMatch {
  explicit RecordedBots(const Setup& setup) : BotMatch(setup) {
    // Finish writes out the inner players alone, so they need the id and team of the match player.
    for (const Ref<MatchPlayer>& player : match.matchPlayers) {
      player->player->id = player->id;
      player->player->team = player->team;
      player->player->username = "bot " + std::to_string(player->id);
    }
  }

  // False when it is over.
  bool TickAndRecord() {
    Tick();
    // Empties the list, so that no event is handled twice.
    for (const MatchEvent& event : std::exchange(events, {})) {
      if (event.gameState == GameState::GOAL) recorder.AddGoal();
      told.push_back(event);
    }
    // Countdown ticks leave no snapshot, and count grows only along with one.
    if (match.GetGameState() != GameState::COUNTDOWN) recorder.OnTick(world, match), count++;
    // The ticks after the end are counted only once the match is finished, for 2 seconds.
    return !match.IsFinished() || ++ticksAfterEnd < 2 * MatchWorld::FRAME_RATE;
  }

  Ref<MatchRecordData> Finish() {
    auto data = std::make_shared<MatchRecordData>();
    data->version = 4;
    data->matchOptions = match.options;
    data->scores = match.scores;
    // Must come before the points and ranks are read.
    match.PrepareTeamRanks();
    data->teamPoints = match.teamPoints;
    data->teamRanks = match.teamRanks;
    List<Ref<Player>> players;
    for (const Ref<MatchPlayer>& player : match.matchPlayers) players.push_back(player->player);
    data->playersJson = ToJson(players);
    data->snapshotsBase64 = Compress(recorder.Finish());
    return data;
  }

  MatchRecorder recorder;
  std::vector<MatchEvent> told;
  size_t count = 0;  // snapshots
  int ticksAfterEnd = 0;
};
