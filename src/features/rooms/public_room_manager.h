#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "features/rooms/match_road.h"

struct BanUserFromPublicRoomRequest;
struct BaseResponse;
struct GetPublicRoomsRequestData;
struct JoinPublicRoomResponseData;
struct LeaveFromPublicRoomResponseData;
struct PlayerBanTypeChangedData;
struct PlayerJoinedToPublicRoomData;
struct PlayerLeftFromPublicRoomData;
struct PublicRoomListItem;

// The public room that the player is in (known.publicRoom): one match follows the other there, and people come and go.
// PublicRoomListener's hooks follow each change.
//
//   1. The mediator lets the player in, and names the room's game server.
//   2. Once that is reached the versus screen opens, and three seconds later the match.
//   3. The player leaves by the match's quit button, or is put out: then an alert says why.
class PublicRoomManager final : public BaseManager<PublicRoomManager>,
                                public MediatorSocketListener,
                                public GameSocketListener {
 public:
  static constexpr int START_GAME_ACTIVITY_DELAY_AFTER_VERSUS_DIALOG_SHOWN = 3;  // seconds

  void JoinToPublicRoom(const PublicRoomListItem& publicRoomListItem);
  void LeaveFromPublicRoom();

  // Asks for a list of rooms. Its answers don't say which request they belong to, but come in the order of the requests:
  // while one is told, IsAnswerTo knows it by the number that this returns.
  int RequestRooms(GetPublicRoomsRequestData& request);
  bool IsAnswerTo(int request) const { return request == mAnsweredRequest; }

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override { ForgetRoom(); }
  void OnGameSocketConnect() override;
  void OnGameSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) override;

 private:
  void HandleJoined(const JoinPublicRoomResponseData& data);
  void HandleLeft(const LeaveFromPublicRoomResponseData& data);
  void HandleClosed();
  void HandlePlayerJoined(const PlayerJoinedToPublicRoomData& data);
  void HandlePlayerLeft(const PlayerLeftFromPublicRoomData& data);
  void HandleBan(const PlayerBanTypeChangedData& data);
  void TellMediatorOfBan(const BanUserFromPublicRoomRequest& request, const BaseResponse& response);
  void Remove(int playerId, const std::string& messageForMe);
  void PutOut(void (PublicRoomListener::*hook)(), const std::string& message);
  void ForgetRoom();
  static void ReturnToMain();

  MatchRoad mRoad{*this, START_GAME_ACTIVITY_DELAY_AFTER_VERSUS_DIALOG_SHOWN};
  int mLastRequest = 0, mAnsweredRequest = 0;
};
