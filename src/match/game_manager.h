#pragma once

#include <vector>

#include "core/base_manager.h"
#include "model/match_types.h"

struct Room;

// The running match, the room that it belongs to, and the clock of its ticks. Every controller asks and hears
// it through the short ways of BaseController.
class GameManager final : public BaseManager<GameManager> {
 public:
  // ---- The rooms that exist now
  RoomType GetRoomType() const;
  Ref<Player> GetMyPlayer() const;
  Ref<Player> GetPlayerById(int playerId) const;  // in a room of the kind that was last joined
  std::vector<Ref<Player>> GetPlayers() const;
  std::vector<Ref<Player>> GetTeamPlayers(Team team) const;  // of a party all, since it has no teams
  Team GetMyTeam() const;
  bool IsMeAdmin() const;
  bool IsMeReferee() const;
  bool IsMeAdminOrReferee() const { return IsMeAdmin() || IsMeReferee(); }
  bool IsMatchAvailable() const;
  bool IsPlayingInGameServer() const;
  bool IsPlayingInLocal() const;  // against bots, on this device

  // ---- The match
  void SetMatch(const Ref<Match>& match);  // null ends it; counts steps from 0
  Ref<Match> GetMatch() const { return mMatch; }
  // Game server and mediator tell of a new player in either order: who has come to the room takes the place that
  // the match keeps for them.
  void JoinPlayerIfWaiting(const Ref<Player>& player);
  Ref<MatchPlayer> GetMyMatchPlayer() const { return mMyMatchPlayer; }
  Ref<MatchOptions> GetMatchOptions() const;
  const GameState* GetGameState() const;
  Team GetGameStateTeam() const;
  GamePlayState GetGamePlayState() const;
  const MapSize* GetMapSize() const;
  const MapMode* GetMapMode() const;
  const GameMode* GetGameMode() const;

  // ---- Its physics
  // The real steps since the match began; ticks that are run again don't count.
  int GetFrame() const { return mFrame; }
  int GetPhysicsFrameRate() const { return mPhysicsFrameRate; }
  // Steps a second. Each still moves the match on by 1/60 s.
  void SetPhysicsFrameRate(int value);
  // Ends a tick, after the players, the ball and the areas.
  void SimulatePhysic();
  // Seconds that this frame is past the last tick: how far to move on what is drawn. 0 while nothing moves.
  float GetTimeSinceTick() const;

  void OnStart() override;
  void OnFixedUpdate() override;
  void OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) override;
  void OnLobbyCreated(const Ref<Lobby>& lobby) override;
  void OnLobbyMeJoined(const Ref<Lobby>& lobby) override;
  void OnPartyCreated(const Ref<Party>& party) override;
  void OnPartyMeJoined(const Ref<Party>& party) override;

 private:
  Ref<Room> FindRoom() const;

  ListenerSource<GameListener> mListeners;
  Ref<Match> mMatch;
  Ref<MatchPlayer> mMyMatchPlayer;
  RoomType mLastRoomType = RoomType::NONE;
  int mPhysicsFrameRate = 0;
  int mFrame = 0;
  int mSimulatedFrame = -1;  // the one with the last tick
};
