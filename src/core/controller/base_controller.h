#pragma once

#include <concepts>

#include "core/controller/api_listener.h"
#include "core/controller/base_utility_controller.h"
#include "core/controller/event_manager.h"
#include "core/controller/listeners.h"

class ApiManager;
struct BaseGameSocketData;
enum class SocketConnectionState : int;

// What a controller's class listens to, as bits. A class hears what it overrides a hook of.
namespace Hearing {
enum : uint32_t {
  LIFECYCLE = 1,
  PUSH = 2,
  API = 4,
  EVENTS = 8,
  CHAT_SOCKET = 16,
  MEDIATOR_SOCKET = 32,
  GAME_SOCKET = 64,
  LOBBY = 128,
  PARTY = 256,
  PUBLIC_ROOM = 512,
  GAME = 1024,
};
}

// The end of the chain that every activity, fragment, layer, dialog, view, manager and match object derives
// from: it makes each of them a listener of all that can happen (see listeners.h), from its creation to its
// end. A manager that is created later than the controller is joined when the controller starts.
class BaseController : public BaseUtilityController,
                       public ApiListener,
                       public EventListener,
                       public ChatSocketListener,
                       public MediatorSocketListener,
                       public GameSocketListener,
                       public LobbyListener,
                       public PartyListener,
                       public PublicRoomListener,
                       public GameListener {
 public:
  ~BaseController() override;

  bool Hears(uint32_t what) const { return GetClass().GetOverrides().others & what; }

  // Views say no: they hear neither answers nor events, even when a subclass has the hooks.
  virtual bool IsApiListenerRegistrationEnabled() const { return true; }
  virtual bool IsEventListenerRegistrationEnabled() const { return true; }

  static void SendEvent(int e, EventData datas = {}) {
    EventManager::GetInstance().SendEvent(e, std::move(datas));
  }

  static int GetNewEventId() { return EventManager::GetNewEventId(); }

  // ---- The servers (net/controller_sockets.cpp, app/base_app.cpp). Answers and messages come to the hooks of listeners.h.
  // A request shows the progress overlay while it runs, and goes out again from the error alert, as it is told.
  static void SendApiRequest(const Ref<ApiRequest>& request, bool isShowProgressAllowed, bool isRetryable);
  static void CancelApiRequest(const Ref<ApiRequest>& request);
  static void CancelApiRequest(ApiMethodType methodType);
  static void CancelAllApiRequests();
  static void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse);
  static ApiManager& GetApiManager();

  static void ConnectChatSocket(const std::string& token);
  static void DisconnectChatSocket();
  static void SendChatSocketData(const ChatSocketDataType* dataType);
  static void SendChatSocketData(BaseChatSocketData& data);
  static SocketConnectionState GetChatSocketConnectionState();

  // Without a connection the message is lost, and a player who is signed in is told of it.
  static void SendMediatorSocketData(const MediatorSocketDataType* dataType);
  static void SendMediatorSocketData(BaseMediatorSocketData& data);
  static void ConnectMediatorSocket(const std::string& token);
  static void DisconnectMediatorSocket();
  static SocketConnectionState GetMediatorSocketConnectionState();

  static void ConnectGameSocket(const GameServer& gameServer);
  static void DisconnectGameSocket();
  static void SendGameSocketData(const BaseGameSocketData& data, int count = 1);  // `count` times
  static int GetPing();                                                           // to the game server, in ms

  void OnAwake() override;
  void OnStart() override;
  void OnDestroyed() override;

 private:
  void JoinManagers();
  void LeaveManagers();
};

#define IS_HOOK_OVERRIDDEN(name, ...) || IS_OVERRIDDEN<&T::name, Declaring>
template <class T>
requires std::derived_from<T, BaseController> uint32_t OtherOverrides(const T*) {
  uint32_t heard = 0;
#define HEAR(bit, Interface, HOOKS)                                       \
  {                                                                       \
    using Declaring = Interface;                                          \
    if constexpr (false HOOKS(IS_HOOK_OVERRIDDEN)) heard |= Hearing::bit; \
  }
  HEAR(LIFECYCLE, LifecycleListener, LIFECYCLE_HOOKS)
  HEAR(PUSH, PushNotificationListener, PUSH_HOOKS)
  HEAR(API, ApiListener, API_HOOKS)
  HEAR(EVENTS, EventListener, EVENT_HOOKS)
  HEAR(CHAT_SOCKET, ChatSocketListener, CHAT_SOCKET_HOOKS)
  HEAR(MEDIATOR_SOCKET, MediatorSocketListener, MEDIATOR_SOCKET_HOOKS)
  HEAR(GAME_SOCKET, GameSocketListener, GAME_SOCKET_HOOKS)
  HEAR(LOBBY, LobbyListener, LOBBY_HOOKS)
  HEAR(PARTY, PartyListener, PARTY_HOOKS)
  HEAR(PUBLIC_ROOM, PublicRoomListener, PUBLIC_ROOM_HOOKS)
  HEAR(GAME, GameListener, GAME_HOOKS)
#undef HEAR
  return heard;
}
#undef IS_HOOK_OVERRIDDEN
