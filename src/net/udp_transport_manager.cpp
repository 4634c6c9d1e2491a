/*
 * Keeps at most one connection to the game server and turns the calls of its UdpHost into those of
 * the socket listener. Connect first stops the former connection, then starts a new one, through a
 * local relay if the test panel is enabled. The lock guards only the pointer to the host; mRelay
 * has none, so Connect, Stop and SetLine must not overlap.
 */
#include "net/udp_transport_manager.h"

#include "core/device/logger.h"
#include "core/device/project_settings.h"
#include "engine/log.h"
#include "net/net_utils.h"

void UdpTransportManager::Connect(const std::string& serverAddress, int serverPort) {
  Stop();
  // A server behind our own public address stands in our own network, which can't be reached from outside.
  bool isOurs = !NetUtils::publicIp.empty() && serverAddress == NetUtils::publicIp;
  std::string address = isOurs ? NetUtils::GetLocalIp() : serverAddress;
  Log("Connect, ip: " + address + ", port: " + std::to_string(serverPort));
  // Set before the host exists, because its thread may report a failure, such as an unknown host
  // name, before UdpHost::Connect has even returned.
  mIsConnecting = true;
  try {
    UdpHost::Settings settings;
    settings.key = ProjectSettings::GetGameSocketSecretKey();
    if (ProjectSettings::NETWORK_TEST_PANEL_ENABLED) {
      // The relay takes over the real address and the host gets the relay's port on this machine.
      // A default Line adds no delay and loses nothing until SetLine changes it.
      mRelay = std::make_unique<UdpRelay>(address, serverPort, UdpRelay::Line());
      address = "127.0.0.1";
      serverPort = mRelay->GetPort();
    }
    auto netManager = UdpHost::Connect(address, serverPort, std::move(settings), *this);
    std::lock_guard lock(mLock);
    mNetManager = std::move(netManager);
  } catch (const std::exception& exception) {
    Log(std::string("failed to start: ") + exception.what());
    // Reached when the relay can't resolve the address or a socket is missing. The listener is
    // called on the caller's thread here, with NONE as the reason.
    mListener.OnSocketConnectFail({});
  }
}

void UdpTransportManager::Send(const std::string& data, DeliveryMethod deliveryMethod) {
  std::lock_guard lock(mLock);
  // Without a host the data is dropped, not kept for the next connection.
  if (mNetManager) mNetManager->SendToServer(data, deliveryMethod);
}

int UdpTransportManager::GetSilence() {
  std::lock_guard lock(mLock);
  return mNetManager ? mNetManager->GetSilence() : 0;
}

void UdpTransportManager::Stop() {
  std::unique_ptr<UdpHost> netManager;  // ends outside the lock, which its thread may be waiting for
  {
    std::lock_guard lock(mLock);
    netManager.swap(mNetManager);
  }
  if (netManager) Log("Stop");
  // Waits for the host's thread, so no callback of the old connection comes after this. For the
  // same reason Stop, and Connect with it, can't be called from one of those callbacks.
  netManager.reset();
  mRelay.reset();  // after it has passed on the good-bye
}

void UdpTransportManager::SetLine(const UdpRelay::Line& line) {
  if (mRelay) mRelay->SetLine(line);
}

void UdpTransportManager::OnPeerConnected(UdpHost::Peer peer) {
  Log("OnPeerConnected: " + std::to_string(peer));
  // Cleared before the listener hears of it; from now on an end counts as a lost connection.
  mIsConnecting = false;
  mListener.OnSocketConnect();
}

void UdpTransportManager::OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo& disconnectInfo) {
  Log("OnPeerDisconnected: reason: " + std::to_string(int(disconnectInfo.reason)) +
      ", socketErrorCode:" + std::to_string(disconnectInfo.socketErrorCode));
  // A REJECTED before the server's welcome is thus a failed attempt, a TIMEOUT after it a
  // disconnect.
  mIsConnecting ? mListener.OnSocketConnectFail(disconnectInfo)
                : mListener.OnSocketDisconnect(disconnectInfo);
}

void UdpTransportManager::OnReceive(UdpHost::Peer, std::string_view message) {
  Guarded("a message of the game server", [&] { mListener.OnSocketDataReceive(message); });
}

void UdpTransportManager::OnLatencyUpdated(UdpHost::Peer, int milliseconds) { mLastPing = milliseconds; }

void UdpTransportManager::Log(const std::string& text) {
  if (ProjectSettings::GAME_SOCKET_LOG_ENABLED) L::E("UdpTransportManager: ", text);
}
