#pragma once

#include "model/values.h"

class BaseController;
struct GameServer;
struct MediatorSocketDataType;

// The road from a room to the first picture of its match. The manager of each kind of room owns one, and hands on to it
// what the game's socket says.
class MatchRoad {
 public:
  enum class State {
    NONE,
    CONNECTING,  // to the game server that the mediator has named
    WAITING,     // until the others are connected too, and the mediator says so
    RESUMING,    // connecting to a match that runs: nobody is waited for
    VERSUS,      // the players are shown; then the match opens behind them, and the road is at its end
  };

  MatchRoad(BaseController& manager, float versusSeconds)
      : mManager(manager), mVersusSeconds(versusSeconds) {}

  State GetState() const { return mState; }

  void Connect(const GameServer& gameServer);
  void Resume(const GameServer& gameServer);
  template <class Room>  // one that VersusDialog can show
  void Begin(const Ref<Room>& room);
  void Cancel();  // the match, but who is in its room stays there
  void Leave();   // nothing that was to come still comes

  // The room is null for who isn't in it any more. The report tells the mediator, who waits for everybody; without one
  // nobody is waited for.
  template <class Room>
  void HandleConnected(const Ref<Room>& room, const MediatorSocketDataType* report);
  // True when nobody waits, so that the manager says what follows. Otherwise the mediator is told; but who has that for
  // the second time in a row has a network that doesn't let them play, and can only end the game.
  bool HandleConnectFail(bool isInRoom, const MediatorSocketDataType* report);
  void HandleDisconnected();

 private:
  void OpenMatch();

  BaseController& mManager;  // its timers are the road's
  const float mVersusSeconds;
  State mState = State::NONE;
};
