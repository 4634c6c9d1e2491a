#pragma once

#include <functional>
#include <map>
#include <memory>

#include "match_sim/prediction/prediction.h"
#include "tests/support/server_match_fixture.h"

// A match of people on lines that are as bad as wished: the game server, and for each player what their game knows
// and predicts. All of it lives in one process and in virtual time, so that the same seed gives the same match.
class LineMatch {
 public:
  struct Line {
    float delay = 0, jitter = 0;  // ms one way; each datagram takes between delay - jitter and delay + jitter
    float loss = 0;               // share
    // Like radio: every STOP_INTERVAL all that is on its way is held back for so long (ms), and then comes at once.
    float stop = 0;
  };
  static constexpr double STOP_INTERVAL = 15000;
  struct Setup {
    const MapType* map = MapType::STREETBALL_CLASSIC_2V2;
    Line line;
    uint64_t seed = 1;
    Config config = GetConfig();
    int time = 1 << 20;  // seconds
  };
  static Config GetConfig();

  struct Client {
    Client(int id, const Setup& setup);
    SimPlayer* GetMe() { return run.world.FindPlayer(id); }

    int id;
    MatchRun run;
    Prediction prediction;
    SimInput controls;  // what the player presses now
    int step = 0;
    std::map<MatchEvent::Type, int> events;  // as they were shown
    std::map<int, SimPlayer> bench;          // and who is sent off
    bool isSentOff = false;                  // and still presses
  };

  explicit LineMatch(const Setup& setup);

  void Run(float seconds);

  Line line;           // may change at any time
  bool isCut = false;  // nothing gets through
  ServerMatch server;
  std::vector<std::unique_ptr<Client>> clients;
  // Before each tick of a client, for its controls, and after it. Without a player's own, they chase the ball.
  std::function<void(Client&)> onControls, onTicked;
  std::function<void(Client&, const std::function<void()>& tick)> runTick = [](Client&, const auto& tick) {
    tick();
  };

  static void ChaseBall(Client& client);
  std::function<void()> onServerTicked = [] {};
  // What a game does with the server's word.
  static void Receive(Client& client, const BaseGameSocketData& message);

 private:
  using Time = double;  // ms

  void At(Time time, std::function<void()> action) { mAgenda.emplace(time, std::move(action)); }
  void Carry(const BaseGameSocketData& message, Time& lastReliable,
             std::function<void(const std::string&)> receive);
  void TickServer();
  void TickClient(Client& client);

  const Setup mSetup;
  Random mDice;
  Time mNow = 0;
  std::multimap<Time, std::function<void()>> mAgenda;
  std::map<int, Time> mLastReliable;  // that is on its way, by player
};
