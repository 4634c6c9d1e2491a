/*
 * Keeps known.publicRoom in step with the mediator's messages and hands the game socket's news on
 * to the road. Joining stores the room before connecting, because the socket's hooks read it to
 * see whether the player is still in. The ways out share ForgetRoom, which clears the room and
 * stops the road; telling listeners, closing the game socket and returning to the main page are
 * left to the callers.
 */
#include "features/rooms/public_room_manager.h"

#include "core/controller/ears.h"
#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/match/game_manager.h"
#include "features/rooms/room_road.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/friends/requests.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/public_room_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"

REGISTER_MANAGER(PublicRoomManager);

// ---- What the player asks for

void PublicRoomManager::JoinToPublicRoom(const PublicRoomListItem& publicRoomListItem) {
  // The lambda copies the id, so it doesn't depend on how long the list item lives.
  RoomRoad::LeaveParty([this, id = publicRoomListItem.id] {
    RoomRoad::AwaitMediator(*this);
    JoinPublicRoomRequestData request;
    request.publicRoomId = id;
    SendMediatorSocketData(request);
  });
}

void PublicRoomManager::LeaveFromPublicRoom() {
  RoomRoad::AwaitMediator(*this);
  SendMediatorSocketData(MediatorSocketDataType::LEAVE_FROM_PUBLIC_ROOM_REQUEST);
}

int PublicRoomManager::RequestRooms(GetPublicRoomsRequestData& request) {
  SendMediatorSocketData(request);
  // The first request gets 1, and the first response raises mAnsweredRequest to 1, so
  // IsAnswerTo(1) holds until the next response is counted. This needs exactly one response for
  // each request.
  return ++mLastRequest;
}

// ---- What the mediator says

void PublicRoomManager::Hear(Ears& on) {
  using Type = MediatorSocketDataType;
  // Handlers with a data parameter are registered by that type alone; the two messages heard
  // without data have to name theirs.
  on(Type::GET_PUBLIC_ROOMS_RESPONSE, [this] { mAnsweredRequest++; });
  on(&PublicRoomManager::HandleJoined);
  on(&PublicRoomManager::HandleLeft);
  on(Type::PUBLIC_ROOM_CLOSED, &PublicRoomManager::HandleClosed);
  on(&PublicRoomManager::HandlePlayerJoined);
  on(&PublicRoomManager::HandlePlayerLeft);
  on(&PublicRoomManager::HandleBan);
  on(&PublicRoomManager::TellMediatorOfBan);
}

// What was asked before will not be answered.
void PublicRoomManager::OnMediatorSocketConnect() {
  // With five requests sent and three answered the count jumps from 3 to 5, so that the next
  // request, 6, meets the next response.
  mAnsweredRequest = mLastRequest;
  ForgetRoom();
}

// Also runs whenever the mediator's socket connects or disconnects, with or without a room. It
// tells no listener; callers whose listeners must know do that themselves.
void PublicRoomManager::ForgetRoom() {
  known.publicRoom = nullptr;
  RoomRoad::NoteAnswer(*this);
  mRoad.Leave();
}

void PublicRoomManager::HandleJoined(const JoinPublicRoomResponseData& data) {
  const Ref<PublicRoom>& room = data.publicRoom;
  // Success alone isn't enough: a response without the room, its game server or its match options
  // counts as a refusal, and known.publicRoom stays as it was.
  if (!data.isSuccess || !room || !room->gameServer || !room->matchOptions) {
    RoomRoad::StopWaiting(*this);
    return RoomRoad::ShowRefusal(data.message);
  }
  RoomRoad::NoteAnswer(*this);
  // This comes before Connect, since a null room tells the game socket's hooks that the player
  // isn't in it any more.
  known.publicRoom = room;
  room->gameServerZone = data.machineZoneName;
  mRoad.Connect(*room->gameServer);
  Tell(&PublicRoomListener::OnPublicRoomMeJoined, room);
}

void PublicRoomManager::HandlePlayerJoined(const PlayerJoinedToPublicRoomData& data) {
  // News that comes after the room was forgotten is dropped.
  if (!known.publicRoom || !data.player) return;
  known.publicRoom->AddPlayer(data.player);
  Tell(&PublicRoomListener::OnPublicRoomPlayerJoined, data.player);
  GameManager::GetInstance()->JoinPlayerIfWaiting(data.player);
}

// ---- The game server

void PublicRoomManager::OnGameSocketConnect() {
  if (known.publicRoom) ProgressDialog::Hide();
  // Without a report the road doesn't wait for the mediator, but goes straight on to the versus
  // dialog.
  mRoad.HandleConnected(known.publicRoom, nullptr);
}

void PublicRoomManager::OnGameSocketConnectFail(const GameSocketDisconnectInfo&) {
  // Without a report this is true whenever the player is still in a room, so a single failure is
  // enough to end the stay.
  if (!mRoad.HandleConnectFail(known.publicRoom != nullptr, nullptr)) return;
  ProgressDialog::Hide();
  SendMediatorSocketData(MediatorSocketDataType::PUBLIC_ROOM_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER);
  ForgetRoom();
  Tell(&PublicRoomListener::OnPublicRoomMeLeft);
  AlertDialog::Show(GetString(StringKey::GLOBAL_ERROR_ALERT_TITLE),
                    GetString(StringKey::PUBLIC_ROOM_MANAGER_COULD_NOT_CONNECT_TO_GAME_SERVER_MESSAGE));
}

// ---- The ways out

void PublicRoomManager::HandleLeft(const LeaveFromPublicRoomResponseData& data) {
  // Waiting ends even when leaving is refused; the player then stays in the room.
  RoomRoad::StopWaiting(*this);
  if (!data.isSuccess) return;
  // The room is forgotten before the game socket closes, so a hook that finds the socket closed
  // finds no room either.
  ForgetRoom();
  Tell(&PublicRoomListener::OnPublicRoomMeLeft);
  DisconnectGameSocket();
  ReturnToMain();
}

void PublicRoomManager::HandleClosed() {
  if (known.publicRoom)
    PutOut(&PublicRoomListener::OnPublicRoomClosed,
           GetString(StringKey::PUBLIC_ROOM_MANAGER_ROOM_IS_CLOSED_MESSAGE));
}

// The server puts out only players who have done nothing for long.
void PublicRoomManager::HandlePlayerLeft(const PlayerLeftFromPublicRoomData& data) {
  Remove(data.playerId, GetString(StringKey::PUBLIC_ROOM_MANAGER_AFK_KICK_MESSAGE));
}

void PublicRoomManager::HandleBan(const PlayerBanTypeChangedData& data) {
  Remove(data.userId,
         GetString(StringKey::PUBLIC_ROOM_MANAGER_YOU_HAVE_BEEN_BANNED_MESSAGE, data.operationUsername));
}

void PublicRoomManager::Remove(int playerId, const std::string& messageForMe) {
  // Null covers both no room and a player who isn't in it; either way nothing is left to do.
  const Ref<Player> player = known.publicRoom ? known.publicRoom->GetPlayerById(playerId) : nullptr;
  if (!player) return;
  if (player->IsMe()) return PutOut(&PublicRoomListener::OnPublicRoomMeLeft, messageForMe);
  // The Ref held here outlasts the removal, so the listeners still get the player.
  known.publicRoom->RemovePlayer(*player);
  Tell(&PublicRoomListener::OnPublicRoomPlayerLeft, player);
}

// The hook is a parameter so that the closing of the room and the removal of one player can share
// these steps. ReturnToMain hangs on the alert's button here, while HandleLeft calls it at once.
void PublicRoomManager::PutOut(void (PublicRoomListener::*hook)(), const std::string& message) {
  ProgressDialog::Hide();
  ForgetRoom();
  DisconnectGameSocket();
  Tell(hook);
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING), message, false)
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK), ReturnToMain);
}

void PublicRoomManager::ReturnToMain() {
  // Before the versus time is over the match hasn't been opened, so there is no page to leave and
  // no ad.
  if (IsCurrentActivity(ActivityType::GAME))
    RoomRoad::ReturnToMainAfterAd(GetConfig().isAdEnabledForPublic, AdTag::LEAVE_PUBLIC);
}

// ---- Moderators ban by the backend, which the room doesn't hear

void PublicRoomManager::TellMediatorOfBan(const BanUserFromPublicRoomRequest& request, const BaseResponse&) {
  ChangePlayerBanTypeData data;
  data.userId = request.targetUserId;
  data.operationUserId = GetMyPlayerId();
  // The flag is passed on as it was asked, so lifting a ban takes this same way.
  data.isBanned = request.isBanned;
  SendMediatorSocketData(data);
}
