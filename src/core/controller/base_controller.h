#pragma once

#include "core/controller/base_utility_controller.h"
#include "core/controller/event.h"

class ApiManager;
class ApiRequest;
class ApiResponse;
struct BaseChatSocketData;
struct BaseGameSocketData;
struct BaseMediatorSocketData;
struct ChatSocketDataType;
struct GameServer;
struct MediatorSocketDataType;
enum class ApiMethodType : int;
enum class SocketConnectionState : int;

class Ears;
template <class Request>
struct Failed;

// What can listen: managers, screens, and parts of them that follow what happens. Activities, fragments and dialogs
// also announce what they go through, see LifecycleListener.
class BaseController : public BaseUtilityController {
 public:
  BaseController();
  ~BaseController() override;

  // Says what it listens to from its creation to its end: see ears.h.
  virtual void Hear(Ears& on) {}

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
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;

 private:
  std::unique_ptr<Ears> mEars;  // null when it listens to nothing
};
