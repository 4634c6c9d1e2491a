#pragma once

#include "game_server/server_match.h"

struct MapType;

// The match of a public room: one after the other, for whoever is there.
//   1. Sides are dealt out, on a pitch as large as the number of players asks for, and the countdown runs.
//   2. It starts. Who comes later takes a place on the smaller side; without sides, one that is free.
//   3. After the whistle the goals are shown for a moment. Then it goes on with 1.
// Less than two players wait. Who does nothing for long is reported.
class PublicMatch final : public ServerMatch {
 public:
  using Report = std::function<void(const char* event, int playerId)>;  // events of GameServerReport

  static constexpr int PAUSE = 10;         // seconds after the whistle
  static constexpr int LONGEST_IDLE = 30;  // seconds of play

  // The first match has been going on for `playedTime` seconds.
  PublicMatch(const Order& order, const Config& config, Send send, int playedTime, Report report);

  void Tick() override;
  bool IsFinished() const override { return false; }

 private:
  void ChooseSide(MatchPlayer& player) override;
  void CheckStart() override;
  int GetCountdown() const override;
  bool IsEnough() const { return mMatch->matchPlayers.size() > 1; }
  const MapType* FindMap() const;
  void Deal();
  void StartCountdown();
  void StartMatch();
  void FinishMatch();
  void CheckIdlers();

  const Report mReport;
  const int mCountdown;  // seconds
  int mPlayedTime;
  bool mIsRunning = false;
  int mNextFrame = 0;             // when the countdown, or the pause, is over
  std::map<int, int> mIdleTicks;  // by player
};
