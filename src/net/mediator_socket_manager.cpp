/*
 * Carries typed messages between the game and the JSON connection of JsonSocket. Outgoing data is
 * stamped with its type, turned into JSON and handed to SendJson; incoming JSON is read on the
 * network's thread and told to the listeners on the main thread. The connection's own hooks are
 * passed on as MediatorSocketListener events. A change of network or a long stay in the background
 * ends the connection through DisconnectForBackground, which the listeners hear as a lost one.
 */
#include "net/mediator_socket_manager.h"

#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "core/device/background_thread.h"
#include "core/device/project_settings.h"
#include "engine/platform.h"
#include "model/mediator_socket_types.h"

REGISTER_MANAGER(MediatorSocketManager);

const std::string& MediatorSocketManager::GetUrl() const { return ProjectSettings::MEDIATOR_SOCKET_URL; }

void MediatorSocketManager::Send(const MediatorSocketDataType* dataType) {
  BaseMediatorSocketData data;
  data.type = dataType->typeId;
  Send(data);
}

void MediatorSocketManager::Send(BaseMediatorSocketData& data) {
  // Dropped without a word, before any JSON is made; whoever wants to know asks for the state
  // first, as SendToMediator does.
  if (GetConnectionState() != MediatorSocketConnectionState::CONNECTED) return;
  const MediatorSocketDataType* dataType = data.GetDataType();
  data.type = dataType->typeId;
  std::string json = ToJson(data);
  Log(".Send: " + (dataType->dataName + (", data: " + json)));
  SendJson(json);
}

void MediatorSocketManager::OnReceive(const std::string& json) {
  Ref<BaseMediatorSocketData> data = ReadMediatorSocketData(json);
  if (!data) return;
  const MediatorSocketDataType* dataType = data->GetDataType();
  Log(".OnDataReceive: " + (dataType->dataName + (", data: " + json)));
  // The copied Ref keeps the data alive until the main thread gets to it.
  InvokeForThisConnection([=] { TellMessage(dataType, data); });
}

void MediatorSocketManager::OnSocketConnect() {
  Log(".OnConnect, transport type: " + GetTransportName());
  // CheckReachability compares with this later, so it has to be the network that this connection
  // was made over.
  mLastNetworkReachability = Platform::GetConnection();
  InvokeRepeatingAction(5, {this, &MediatorSocketManager::CheckReachability});
  Tell(&MediatorSocketListener::OnMediatorSocketConnect);
}

void MediatorSocketManager::OnSocketConnectFail(const std::string& error) {
  Tell(&MediatorSocketListener::OnMediatorSocketConnectFail, error);
}

void MediatorSocketManager::OnSocketDisconnect(bool isManuelDisconnect) {
  Tell(&MediatorSocketListener::OnMediatorSocketDisconnect, isManuelDisconnect);
}

// A connection made over another network is as good as lost, though it may take minutes to show.
void MediatorSocketManager::CheckReachability() {
  Connection reachability = Platform::GetConnection();
  if (GetConnectionState() != MediatorSocketConnectionState::CONNECTED ||
      reachability == mLastNetworkReachability)
    return;
  // Noted before the disconnect, so that the next check finds no change and asks for no second
  // one.
  mLastNetworkReachability = reachability;
  DisconnectForBackground();
}

void MediatorSocketManager::OnApplicationBackground() {
  BaseManager::OnApplicationBackground();
  BackgroundThread::InvokeDelayed(DISCONNECT_FOR_BACKGROUND_TIMEOUT,
                                  {this, &MediatorSocketManager::DisconnectForBackground});
}

// A phone that slept hasn't disconnected in time, and the server has given up the connection meanwhile.
void MediatorSocketManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  const Action disconnect(this, &MediatorSocketManager::DisconnectForBackground);
  // An Action of the same object and method stands for the one that OnApplicationBackground set
  // going. The disconnect runs here only when the cancel returns true.
  if (BackgroundThread::CancelInvokeDelayed(disconnect)) BackgroundThread::Invoke(disconnect);
}

void MediatorSocketManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  Disconnect();
}

void MediatorSocketManager::LogConnecting() {
  Log(".Connect URL: " + GetUrl() + ", transport type: " + GetTransportName());
}

void MediatorSocketManager::Log(const std::string& text) {
  L::E(ProjectSettings::MEDIATOR_SOCKET_LOG_ENABLED, "MediatorSocketManager", text);
}
