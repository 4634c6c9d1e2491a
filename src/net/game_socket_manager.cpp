/*
 * Runs the UDP connection to a game server and shares its state between the main thread and the
 * transport's. The transport's callbacks set the atomic state at once, then hand the news for the
 * listeners to the main thread under the current connection number. Connect and Disconnect move
 * that number on, which makes older news void. PINGs are answered right where they arrive, and a
 * check every second closes a connection that has gone without them too long.
 */
#include "net/game_socket_manager.h"

#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "model/game_socket_types.h"
#include "model/match/messages.h"

REGISTER_MANAGER(GameSocketManager);

namespace {

void Log(const std::string& text) {
  L::E(ProjectSettings::GAME_SOCKET_LOG_ENABLED, "GameSocketManager.", text);
}

void LogMessage(const char* what, const BaseGameSocketData& data) {
  const GameSocketDataType* dataType = data.GetDataType();
  // Tested before ToJson, so that a message that isn't logged costs no JSON.
  if (!ProjectSettings::GAME_SOCKET_LOG_ENABLED || !dataType->isLoggable) return;
  L::E("GameSocket: ", what, ": ", dataType->dataName, " ", ToJson(data));
}

}  // namespace

GameSocketManager::GameSocketManager()
    : mSecurityHelper(ProjectSettings::API_ENCRYPTION_SECRET_KEY), mUdpTransportManager(*this) {}

void GameSocketManager::OnStart() {
  BaseManager::OnStart();
  InvokeRepeatingAction(1, {this, &GameSocketManager::WriteStatistics});
}

void GameSocketManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  Disconnect();
}

void GameSocketManager::Connect(const std::string& ip, int port) {
  Log("Connect: " + ip + ":" + std::to_string(port));
  // Read before Disconnect, which sets the state to DISCONNECTED.
  bool isReplacing = mConnectionState != GameSocketConnectionState::DISCONNECTED;
  Disconnect();
  // ConnectAgain passes these very members, so `ip` may be this string itself; assigning it to
  // itself changes nothing. When ConnectAgain runs, the state is DISCONNECTED, and the call goes
  // through to the transport.
  mLastConnectionIp = ip;
  mLastConnectionPort = port;
  if (isReplacing) return InvokeDelayedAction(1, {this, &GameSocketManager::ConnectAgain});
  mUdpTransportManager.Stop();  // one that has ended may have left something on its way
  // Disconnect returns early after a connection that ended by itself, so the number must move here
  // too. If connection 4 failed and its news still waits, the number is now 5 and the news is
  // dropped. Number and state are set before the transport starts, as its callbacks may come at
  // once.
  mConnection++;
  mConnectionState = GameSocketConnectionState::CONNECTING;
  mUdpTransportManager.Connect(ip, port);
}

void GameSocketManager::Disconnect() {
  // Comes before the early return, because a connection that waits for its second has the state
  // DISCONNECTED.
  CancelDelayedAction({this, &GameSocketManager::ConnectAgain});
  if (mConnectionState == GameSocketConnectionState::DISCONNECTED) return;
  Log("Disconnect");
  Log("StopSocket");
  mUdpTransportManager.Stop();
  // Moved after the stop, so that what the transport handed over until then is dropped as well.
  mConnection++;
  mConnectionState = GameSocketConnectionState::DISCONNECTED;
  CancelRepeatingAction({this, &GameSocketManager::CheckLastPingReceiveTime});
}

void GameSocketManager::Send(const BaseGameSocketData& data, int count) {
  // Logged before the state is tested, so the log also shows messages that are then lost.
  LogMessage("Send", data);
  if (!IsConnected()) return;
  const GameSocketDataType* dataType = data.GetDataType();
  std::string frame =
      data.ToByteArray(ProjectSettings::GAME_SOCKET_ENCRYPTION_ENABLED ? &mSecurityHelper : nullptr);
  for (int i = 0; i < count; i++) {
    mNetStatisticsManager.AddSentData(dataType, int(frame.size()), 1);
    mUdpTransportManager.Send(frame, dataType->deliveryMethod);
  }
}

// ---- On the transport's thread

// What was handed over before the connection was replaced or closed is dropped.
void GameSocketManager::InvokeForThisConnection(Action action) {
  MainThread::Invoke([this, connection = mConnection.load(), action = std::move(action)] {
    if (connection == mConnection) action();
  });
}

void GameSocketManager::OnSocketConnect() {
  Log("OnSocketConnect");
  // Set here and not in the action below, so that Send works before the main thread gets to it.
  mConnectionState = GameSocketConnectionState::CONNECTED;
  InvokeForThisConnection([this] {
    mLastPingReceiveTime = Clock::GetTime();
    Tell(&GameSocketListener::OnGameSocketConnect);
    // A listener may have called Disconnect just now, and the check must not start for a closed
    // connection.
    if (IsConnected()) InvokeRepeatingAction(1, {this, &GameSocketManager::CheckLastPingReceiveTime});
  });
}

void GameSocketManager::OnSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) {
  Log("OnSocketConnectFail");
  mConnectionState = GameSocketConnectionState::DISCONNECTED;
  InvokeForThisConnection([=] { Tell(&GameSocketListener::OnGameSocketConnectFail, disconnectInfo); });
}

void GameSocketManager::OnSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) {
  Log("OnSocketDisconnect");
  mConnectionState = GameSocketConnectionState::DISCONNECTED;
  InvokeForThisConnection([this, disconnectInfo] {
    CancelRepeatingAction({this, &GameSocketManager::CheckLastPingReceiveTime});
    Tell(&GameSocketListener::OnGameSocketDisconnect, disconnectInfo);
  });
}

// The statistics count the bytes as they came, before decryption. A PING goes to no listener and
// isn't logged. In the background it is counted but neither noted nor answered.
void GameSocketManager::OnSocketDataReceive(std::string_view data) {
  Ref<BaseGameSocketData> message =
      ReadGameSocketData(data, ProjectSettings::GAME_SOCKET_ENCRYPTION_ENABLED ? &mSecurityHelper : nullptr);
  if (!message) return;
  const GameSocketDataType* dataType = message->GetDataType();
  mNetStatisticsManager.AddReceivedData(dataType, int(data.size()));
  if (dataType != GameSocketDataType::PING) {
    LogMessage("OnDataReceive:", *message);
    InvokeForThisConnection([=] { TellMessage(dataType, message); });
  } else if (!IsApplicationInBackground()) {
    // The time is a plain double, so it is written in a main thread action, and it is the time
    // when that action runs.
    InvokeForThisConnection([this] { mLastPingReceiveTime = Clock::GetTime(); });
    Pong pong;
    pong.sequence = static_cast<const Ping&>(*message).sequence;
    Send(pong);
  }
}

void GameSocketManager::CheckLastPingReceiveTime() {
  // Exactly 60 seconds still pass: after a PING at 100 the connection stays at 160 and is closed
  // at 161.
  if (Clock::GetTime() - mLastPingReceiveTime <= MAX_PING_PONG_TIME_TO_STOP) return;
  Log("CheckLastPingReceiveTime: Max ping pong time exceeded");
  Disconnect();
}
