#pragma once

#include "api/api_manager.h"
#include "core/controller/ears.h"
#include "model/account/requests.h"
#include "model/mediator_socket_types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "tests/support/local_servers.h"
#include "tests/support/screen_test.h"
#include "tests/support/wait.h"

// Hears what the servers say.
struct Visitor : BaseController {
  void Hear(Ears& on) override {
    on([this](const Ref<ApiResponse>& answer) { responses.push_back(answer); });
    on([](const Failed<ApiRequest>& failed) {
      ADD_FAILURE() << "refused: " << GetName(failed.request.GetApiMethod());
    });
    on([this](const Ref<BaseMediatorSocketData>& message) { messages[message->GetDataType()] = message; });
  }
  std::vector<Ref<ApiResponse>> responses;
  std::map<const MediatorSocketDataType*, Ref<BaseMediatorSocketData>> messages;  // the newest of each type
};

// The game with all its managers and the local servers, whose addresses it has asked for.
struct ServersTest : LocalServers, ScreenTest {
  ServersTest() {
    visitor.GetNode().SurviveSceneChanges();
    auto init = std::make_shared<GetInitConfigRequest>();
    init->accessToken = ProjectSettings::GetConfigApiAccessToken();
    Ref<InitConfig> urls = Ask(init)->initConfig;
    ProjectSettings::API_URL = urls->apiUrl + "/api/v1";
    ProjectSettings::MEDIATOR_SOCKET_URL = urls->mediatorUrl;
    ProjectSettings::CHAT_SOCKET_URL = urls->chatUrl;
  }

  static void Frame() { Loop::Frame(0.001F); }

  template <class Request>
  Ref<typename Request::Response> Ask(Ref<Request> request = std::make_shared<Request>()) {
    SendRetryableApiRequest(request);
    Ref<ApiResponse> answer;
    auto isAnswered = [&] {  // the game's managers ask too
      for (const Ref<ApiResponse>& response : std::exchange(visitor.responses, {}))
        if (response->GetRequest() == request) answer = response;
      return answer != nullptr;
    };
    EXPECT_TRUE(WaitFor(isAnswered, Frame));
    return std::dynamic_pointer_cast<typename Request::Response>(answer);
  }

  // The newest message of its type since the last call.
  template <class Data = BaseMediatorSocketData>
  Ref<Data> Await(const MediatorSocketDataType* type) {
    if (!WaitFor([&] { return visitor.messages.contains(type); }, Frame))
      throw std::runtime_error(std::string("no ") + type->name);
    return std::static_pointer_cast<Data>(visitor.messages.extract(type).mapped());
  }

  Visitor& visitor = Node::Create("Visitor").AddComponent<Visitor>();
};
