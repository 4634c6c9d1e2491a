/*
 * Carries one state from the connection to the game server up to the opening of the match. Connect
 * and Resume differ only in the state that they leave for the socket's answer: a resumed match
 * begins at once, while a new one with a report tells the mediator and waits for Begin to be
 * called. Begin shows the players and leaves OpenMatch to a timer of the manager.
 */
#include "features/rooms/match_road.h"

#include "core/controller/base_controller.h"
#include "core/device/system_utils.h"
#include "core/tools/string_key.h"
#include "features/party/party_manager.h"
#include "features/party/versus_dialog.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"

void MatchRoad::Connect(const GameServer& gameServer) {
  mState = State::CONNECTING;
  ConnectGameSocket(gameServer);
}

void MatchRoad::Resume(const GameServer& gameServer) {
  mState = State::RESUMING;
  ConnectGameSocket(gameServer);
}

template <class Room>
void MatchRoad::HandleConnected(const Ref<Room>& room, const MediatorSocketDataType* report) {
  PartyManager::sGameSocketConnectionFailCount = 0;
  // Reading the state also clears it, so each way out of here leaves NONE unless a later step sets
  // another.
  const State state = std::exchange(mState, State::NONE);
  if (!room) return;
  if (state == State::RESUMING || !report) return Begin(room);
  mState = State::WAITING;
  SendMediatorSocketData(report);
}

bool MatchRoad::HandleConnectFail(bool isInRoom, const MediatorSocketDataType* report) {
  const int LIMIT = 2;
  const State state = std::exchange(mState, State::NONE);
  if (!isInRoom) return false;
  if (state == State::RESUMING || !report) return true;
  int& failCount = PartyManager::sGameSocketConnectionFailCount;
  // The first failure makes the count 1, below the limit of 2, and is reported. The next makes it
  // 2 and ends in the alert, unless a connection in between has set it back to 0.
  if (++failCount < LIMIT) {
    SendMediatorSocketData(report);
    return false;
  }
  failCount = 0;
  DisconnectMediatorSocket();
  ProgressDialog::Hide();
  AlertDialog::Show(
      GetString(StringKey::GLOBAL_ERROR_ALERT_TITLE),
      GetString(StringKey::LOBBY_MANAGER_COULD_NOT_CONNECT_TO_GAME_SERVER_MULTIPLE_TIMES_MESSAGE), false)
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_QUIT_APP), SystemUtils::KillApp);
  return false;
}

// Once the players are shown the match opens, connected or not: its own screen knows what to do without a server.
void MatchRoad::HandleDisconnected() {
  if (mState != State::VERSUS) mState = State::NONE;
}

template <class Room>
void MatchRoad::Begin(const Ref<Room>& room) {
  mState = State::VERSUS;
  VersusDialog::Show(room);
  mManager.InvokeDelayedAction(mVersusSeconds, {this, &MatchRoad::OpenMatch}, true);
}

void MatchRoad::OpenMatch() {
  mState = State::NONE;
  BaseController::StartActivity(ActivityType::GAME);
}

void MatchRoad::Cancel() {
  mState = State::NONE;
  // The timer is found by the same object and method that Begin gave it. A versus dialog that is
  // already open stays; Leave closes it.
  mManager.CancelDelayedAction({this, &MatchRoad::OpenMatch});
}

void MatchRoad::Leave() {
  Cancel();
  if (VersusDialog::instance) VersusDialog::instance->Close();
}

// The templates are defined here and not in the header, so a further kind of room needs its own
// line below, or its manager won't link.
#define ROAD_FROM(Room)                             \
  template void MatchRoad::Begin(const Ref<Room>&); \
  template void MatchRoad::HandleConnected(const Ref<Room>&, const MediatorSocketDataType*);
ROAD_FROM(RankedLobby)
ROAD_FROM(Lobby)
ROAD_FROM(PublicRoom)
