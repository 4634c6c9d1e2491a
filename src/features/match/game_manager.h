#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "match_sim/referee/match_clock.h"
#include "model/match/types.h"

struct MatchEvent;
struct Room;

// The running match, the room that it belongs to, and the clock of its ticks. Every controller asks and hears
// it through the short ways of BaseController.
//
// A match, wherever it is played:
//   1. The match screen joins it: JoinToGameServer, or CreateLocalMatch for one against bots on this device.
//   2. It changes its state as the game server says (game_manager_messages.cpp) or the referee on this device
//      (OnRefereeDecision); both end in the same calls to all listeners (game_manager_course.cpp).
//   3. It is over when its scores are there, and closed when the mediator has told what it brought. The end
//      screen opens then, and the main screen behind it.
//   4. It is forgotten when the main screen asks the mediator for the player's rooms, when its room fails, or when
//      the game begins anew.
class GameManager final : public BaseManager<GameManager> {
 public:
  static constexpr int GAME_SOCKET_DISCONNECT_ALERT_DELAY = 3;  // seconds

  // ---- The rooms that exist now
  Ref<Player> GetPlayerById(int playerId) const;  // in a room of the kind that was last joined
  bool IsMatchAvailable() const;

  // ---- The match
  // What the last match brought, until the next one is joined.
  Ref<LobbyMatchEndData> GetLobbyMatchEndData() const { return mLobbyMatchEndData; }
  Ref<RankedMatchEndData> GetRankedMatchEndData() const { return mRankedMatchEndData; }

  void JoinToGameServer();
  void CreateLocalMatch();
  void SetMatch(const Ref<Match>& match);  // null forgets it; counts steps from 0, and tells nobody
  // Game server and mediator tell of a new player in either order: who has come to the room takes the place that
  // the match keeps for them.
  void JoinPlayerIfWaiting(const Ref<Player>& player);

  void ChangeGameState(const GameState* gameState, Team relatedTeam);
  void Goal(const Ref<Score>& score);
  // Tells of it, once the referee has brought the match into its new state.
  void OnRefereeDecision(const MatchEvent& event);

  // The referee's wishes, which the game server grants.
  void ChangeGamePlayState(GamePlayState gamePlayState);
  void ChangePlayerTeam(const Player& player, Team team);

  // ---- Its physics
  // The real steps since the match began; ticks that are run again don't count.
  int GetFrame() const { return mFrame; }
  int GetPhysicsFrameRate() const { return mPhysicsFrameRate; }
  // Steps a second. Each still moves the match on by 1/60 s.
  void SetPhysicsFrameRate(int value);
  // Ready-made records for that many ticks.
  void SetPoolingSize(int poolingSize);

  void OnStart() override;
  void OnFixedUpdate() override;
  void OnUpdate() override;
  void OnAControllerAwake(BaseController& baseController) override;
  void OnEventReceive(int e, const EventData& datas) override;
  void OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) override;
  void OnLobbyCreated(const Ref<Lobby>& lobby) override;
  void OnLobbyMeJoined(const Ref<Lobby>& lobby) override;
  void OnPartyCreated(const Ref<Party>& party) override;
  void OnPartyMeJoined(const Ref<Party>& party) override;
  void OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnGameSocketDataReceive(const GameSocketDataType* dataType, const Ref<Record>& baseData) override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override;
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;

 private:
  template <class... Parameters, class... Arguments>
  void Tell(void (GameListener::*hook)(Parameters...), const Arguments&... arguments) {
    mListeners.ForEach([&](GameListener& listener) { (listener.*hook)(arguments...); });
  }

  // ---- What the servers say
  void LeaveForgottenRoom();
  void HandleJoinResponse(const Ref<Match>& match);
  void HandleCourseMessage(const Ref<Record>& message);
  void HandleRosterMessage(const Record& message);
  void HandlePlayerJoined(const Ref<MatchPlayer>& matchPlayer);
  void WatchGameServer();
  void OnGameServerLost();
  void ShowGameServerLost();

  // ---- Its course
  void SetGameState(const GameState* gameState, Team relatedTeam);
  void TellGameState(const GameState* previous, const GameState* gameState, Team relatedTeam);
  void TellGoal(const GameState* previous, const Ref<Score>& score);
  void FinishMatch(const MatchEvent& event);
  void SetTime(int seconds);
  void StampClock();
  void UpdateTime();
  void StartCountdown(int seconds);
  void DecreaseCountdown();
  void OnMatchOver(const GameState* previous, const Ref<ScoresData>& scoresData, Team winnerTeam);
  void ShowMatchIsOver();
  void ForgetMatchEnd();
  void CheckMatchEnd();
  void ShowMatchEnd(const Ref<ScoresData>& scoresData);
  void ReturnToMainScreen();
  void OnMatchFailed(bool isCanceled);

  ListenerSource<GameListener> mListeners;
  MatchClock mClock;
  Ref<ScoresData> mScoresData;
  Ref<LobbyMatchEndData> mLobbyMatchEndData;
  Ref<RankedMatchEndData> mRankedMatchEndData;
  bool mIsScoresDataReceived = false, mIsMatchEndDataReceived = false;
  RoomType mLastRoomType = RoomType::NONE;
  bool mIsGameServerThere = false;
  int mPhysicsFrameRate = 0;
  int mFrame = 0;
};
