/*
 * Joins the chat connection of JsonSocket to typed messages and listeners. An outgoing message
 * gets the type id of its class, becomes JSON and goes to SendJson. Incoming JSON becomes a record
 * where it arrives, and the main thread then tells it to the listeners. Going to the background
 * schedules a disconnect, which the return to the foreground cancels.
 */
#include "net/chat_socket_manager.h"

#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "core/device/background_thread.h"
#include "core/device/project_settings.h"
#include "model/chat_socket_types.h"
#include "model/value_type.h"

REGISTER_MANAGER(ChatSocketManager);

const std::string& ChatSocketManager::GetUrl() const { return ProjectSettings::CHAT_SOCKET_URL; }

void ChatSocketManager::Send(const ChatSocketDataType* dataType) {
  if (GetConnectionState() != ChatSocketConnectionState::CONNECTED) return;
  // With no body to send, a bare base record carries the type id alone.
  BaseChatSocketData data;
  data.type = dataType->typeId;
  std::string json = ToJson(data);
  Log(".Send: " + (dataType->dataName + (", data: " + json)));
  SendJson(json);
}

void ChatSocketManager::Send(BaseChatSocketData& data) {
  if (GetConnectionState() != ChatSocketConnectionState::CONNECTED) return;
  const ChatSocketDataType* dataType = data.GetDataType();
  // Written into the caller's own object, so whatever type it held before is replaced.
  data.type = dataType->typeId;
  std::string json = ToJson(data);
  Log(".Send, type: " + (dataType->classType->name + (", data: " + json)));
  SendJson(json);
}

void ChatSocketManager::OnReceive(const std::string& json) {
  // Parsed on the calling thread; only the telling waits for the main thread. The captured Ref
  // keeps the record alive until then. Text that gives no record is dropped without a log line.
  Ref<BaseChatSocketData> data = ReadChatSocketData(json);
  if (!data) return;
  const ChatSocketDataType* dataType = data->GetDataType();
  Log(".OnDataReceive, type: " + (dataType->classType->name + (", data: " + json)));
  InvokeForThisConnection([=] { TellMessage(dataType, data); });
}

void ChatSocketManager::OnSocketConnect() {
  Log(".OnConnect: " + GetTransportName());
  Tell(&ChatSocketListener::OnChatSocketConnect);
}

void ChatSocketManager::OnSocketConnectFail(const std::string&) {
  Tell(&ChatSocketListener::OnChatSocketConnectFail);
}

// Listeners aren't told whether we closed the connection or lost it, as the flag is dropped here.
void ChatSocketManager::OnSocketDisconnect(bool) { Tell(&ChatSocketListener::OnChatSocketDisconnect); }

void ChatSocketManager::OnApplicationBackground() {
  BaseManager::OnApplicationBackground();
  BackgroundThread::InvokeDelayed(DISCONNECT_FOR_BACKGROUND_TIMEOUT,
                                  {this, &ChatSocketManager::DisconnectForBackground});
}

// A phone that slept hasn't disconnected in time, and the server has given up the connection meanwhile.
void ChatSocketManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  // The same object and method as in OnApplicationBackground, so that the cancel finds the action
  // that waits.
  const Action disconnect(this, &ChatSocketManager::DisconnectForBackground);
  if (BackgroundThread::CancelInvokeDelayed(disconnect)) BackgroundThread::Invoke(disconnect);
}

void ChatSocketManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  Disconnect();
}

void ChatSocketManager::LogConnecting() { Log(".Connect, transport type: " + GetTransportName()); }

void ChatSocketManager::Log(const std::string& text) {
  if (ProjectSettings::CHAT_SOCKET_LOG_ENABLED) L::E("ChatSocketManager", text);
}
