/*
 * Carries JSON over a Socket.IO client for a derived class, which gives the address and handles
 * the events. Connection events go to the main thread under the current connection number and are
 * dropped if it has changed by then. Messages go to OnReceive on the calling thread. The lock
 * guards the client pointer, since sending and closing may happen on different threads.
 */
#include "net/json_socket.h"

#include "api/http_utils.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/log.h"

JsonSocket::JsonSocket(int connectTimeout)
    : mConnectTimeout(connectTimeout), mSecurityHelper(ProjectSettings::API_ENCRYPTION_SECRET_KEY) {}

void JsonSocket::Connect(const std::string& token) {
  LogConnecting();
  // The result is ignored: listeners hear nothing of a connection that is replaced.
  CloseClient();
  mToken = token;
  mConnectionState = SocketConnectionState::CONNECTING;
  SocketIoClient::Settings settings;
  settings.url = GetUrl();
  settings.query = "token=" + HttpUtils::PercentEncode(token);
  settings.transport = mTransport;
  settings.connectTimeout = mConnectTimeout;
  // Held while the client is made, so that a SendJson on another thread waits until mClient is
  // set.
  std::lock_guard lock(mLock);
  mClient = SocketIoClient::Connect(std::move(settings), *this);
}

// First it falls silent, then the number moves on: what it had handed to the main thread by then carries the old one.
bool JsonSocket::CloseClient() {
  // Taken out under the lock but destroyed after it, so that a callback waiting for the lock can
  // still finish.
  std::unique_ptr<SocketIoClient> client;
  {
    std::lock_guard lock(mLock);
    client.swap(mClient);
  }
  bool isOpen = client != nullptr;
  client.reset();
  mConnection++;
  return isOpen;
}

void JsonSocket::Disconnect() {
  if (mConnectionState == SocketConnectionState::DISCONNECTED) return;
  Log(".Disconnect");
  // Set before the listeners are told, so that one who asks for the state gets the new one.
  mConnectionState = SocketConnectionState::DISCONNECTED;
  if (CloseClient()) OnSocketDisconnect(true);
}

void JsonSocket::DisconnectForBackground() {
  Log(".DisconnectForBackground");
  mConnectionState = SocketConnectionState::DISCONNECTED;
  if (!CloseClient()) return;
  // Handed over after CloseClient, so it carries the new number and isn't dropped by our own
  // close. If that made it 8, a Connect before the action runs makes it 9, and the old disconnect
  // is never told.
  InvokeForThisConnection([this] { OnSocketDisconnect(false); });
}

void JsonSocket::SendJson(const std::string& json) {
  std::string text = ProjectSettings::MEDIATOR_ENCRYPTION_ENABLED ? mSecurityHelper.Encrypt(json) : json;
  std::lock_guard lock(mLock);
  if (mClient) mClient->Send(text);
}

void JsonSocket::InvokeForThisConnection(Action action) {
  MainThread::Invoke([this, connection = mConnection.load(), action = std::move(action)] {
    if (connection == mConnection) action();
  });
}

void JsonSocket::OnConnect() {
  InvokeForThisConnection([this] {
    mConnectionState = SocketConnectionState::CONNECTED;
    OnSocketConnect();
  });
}

void JsonSocket::OnConnectFail(const std::string& error) {
  Log(".OnError: " + error);
  InvokeForThisConnection([this, error] { HandleConnectFail(error); });
}

void JsonSocket::HandleConnectFail(const std::string& error) {
  Log(".OnConnectFailEventReceive");
  CloseClient();
  mConnectionState = SocketConnectionState::DISCONNECTED;
  // Tried once only: the transport is then POLLING, so a second failure goes on to
  // OnSocketConnectFail. Later connections start with polling too, as Connect takes mTransport as
  // it stands.
  if (mTransport == SocketIoTransport::WEBSOCKET && error.find("Transport unknown") != error.npos) {
    Log(": Retrying by polling");
    mTransport = SocketIoTransport::POLLING;
    return Connect(mToken);
  }
  OnSocketConnectFail(error);
}

void JsonSocket::OnDisconnect(const std::string&) {
  Log(".OnDisconnect");
  // Closed in the action and not right here, because the client is still in the midst of this call
  // and CloseClient destroys it.
  InvokeForThisConnection([this] {
    CloseClient();
    mConnectionState = SocketConnectionState::DISCONNECTED;
    OnSocketDisconnect(false);
  });
}

void JsonSocket::OnMessage(std::string_view text) {
  Guarded("a message", [&] {
    std::string json =
        ProjectSettings::MEDIATOR_ENCRYPTION_ENABLED ? mSecurityHelper.Decrypt(text) : std::string(text);
    // An empty text, received so or left by Decrypt, goes no further.
    if (!json.empty()) OnReceive(json);
  });
}

std::string JsonSocket::GetTransportName() const {
  return mTransport == SocketIoTransport::POLLING ? "Polling" : "WebSocket";
}
