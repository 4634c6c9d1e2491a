#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "common/random.h"
#include "match_sim/input_buffer.h"
#include "match_sim/input_history.h"
#include "match_sim/match_run.h"

struct BaseGameSocketData;
struct Config;
struct PlayerInputData;
struct UpdatePlayerPowerData;

// One match as the game server decides it, without a socket or a clock. Whoever drives it
//   1. says who may take part (Order), and that a player's connection is there (Join) or lost (Leave);
//   2. calls Tick 60 times a second, and hands over the messages that a joined player sends (Receive);
//   3. delivers what it sends, as the message's type asks for;
//   4. ends it some time after IsFinished: until then people see each other celebrate.
//
// The match waits with its countdown until everybody is there, or has had their time. Bots are there from the start.
// Who leaves is taken off the pitch, and may come back at any time. Substitutes, and who is on no side, only watch.
class ServerMatch {
 public:
  struct Order {
    Ref<MatchOptions> options;
    // With id, team, power and `player`, whose flag says who is a bot.
    std::vector<Ref<MatchPlayer>> players;
    uint64_t seed = 1;     // of the bots' dice
    bool isTrial = false;  // obeys the messages of the developers' panels
  };
  // The players are those who have joined. A message lasts for the call.
  using Send = std::function<void(const std::vector<int>& playerIds, const BaseGameSocketData& message)>;

  static constexpr int LONGEST_WAIT = 20;  // seconds for the others, after the first has joined

  ServerMatch(const Order& order, const Config& config, Send send);

  // Who may take part changes while the match runs, too.
  void Invite(const Ref<MatchPlayer>& player);
  void Exclude(int playerId);
  void Join(int playerId);  // once for each connection
  void Leave(int playerId);
  // What a player may not send, or doesn't fit the moment, is dropped.
  void Receive(int playerId, const BaseGameSocketData& message);
  void Tick();

  bool HasJoined(int playerId) const { return mConnected.contains(playerId); }
  bool IsFinished() const { return mMatch->IsFinished(); }
  const Match& GetMatch() const { return *mMatch; }
  MatchRun& GetRun() { return mRun; }
  float GetTimeScale() const { return mTimeScale; }  // as a developer wants it: 2 is twice as fast

 private:
  // What lasts as long as a connection: who comes back counts inputs from 1 again.
  struct Connection {
    InputBuffer inputs;
    std::map<const void*, int> lastShown;  // the frame, by the type of what players show each other
  };

  Ref<MatchPlayer> FindInvited(int playerId) const;
  void AddToPitch(const Ref<MatchPlayer>& player);
  void CheckStart();
  void UseInput(SimPlayer& player, InputBuffer& inputs);
  int GetCountdown() const;
  void TellBots();
  void TellDecision(const MatchEvent& event);
  void SendRegularly();

  void HandleInputs(int playerId, Connection& connection, const PlayerInputData& data);
  void HandleTrial(const BaseGameSocketData& message);
  void UpdatePower(const UpdatePlayerPowerData& data);
  template <class Data>
  bool Show(int playerId, Connection& connection, const BaseGameSocketData& message);

  void SendToAll(const BaseGameSocketData& message) const { SendToOthers(-1, message); }
  void SendToOthers(int playerId, const BaseGameSocketData& message) const;

  Order mOrder;
  const Ref<PlayerPower> mEqualPower;  // everybody's; null when their heroes count
  const Send mSend;
  const int mSnapshotInterval;  // ticks
  const int mStartCountdown;    // seconds
  const bool mKeepsPresses;
  Ref<Match> mMatch;
  Random mDice;
  MatchRun mRun;
  std::map<int, Connection> mConnected;    // by player
  std::map<int, InputHistory> mBotInputs;  // by player
  std::optional<int> mFirstJoinFrame, mStartFrame;
  int mToldTime = 0;  // seconds of the match
  float mTimeScale = 1;
};
