#include "tests/support/local_servers.h"

#include <gtest/gtest.h>

#include "api/api_manager.h"
#include "model/config_records.h"
#include "model/mediator_socket_types.h"
#include "model/messages/chat_messages.h"
#include "model/messages/presence_messages.h"
#include "model/requests/account_requests.h"
#include "model/responses/account_responses.h"
#include "model/responses/progression_responses.h"
#include "model/responses/reward_responses.h"
#include "model/responses/startup_responses.h"
#include "model/user_records.h"
#include "net/json_socket.h"
#include "tests/support/screen_test.h"
#include "tests/support/wait.h"

namespace {

struct Visitor : BaseController {
  void OnApiResponseReceive(ApiMethodType, const Ref<ApiResponse>& apiResponse, bool isSuccess) override {
    EXPECT_TRUE(isSuccess) << GetName(apiResponse->GetApiMethod());
    response = apiResponse;
  }
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>&) override {
    message = dataType;
  }
  Ref<ApiResponse> response;
  const MediatorSocketDataType* message = nullptr;
};
REGISTER(Visitor, BaseController);

void Frame() { Loop::Frame(0.001F); }

struct LocalServersTest : LocalServers, ScreenTest {
  template <class Request>
  Ref<typename Request::Response> Ask(Ref<Request> request = std::make_shared<Request>()) {
    visitor.response = nullptr;
    BaseController::SendApiRequest(request, false, true);
    auto isAnswered = [&] { return visitor.response && visitor.response->GetRequest() == request; };
    EXPECT_TRUE(WaitFor(isAnswered, Frame));  // the game's managers ask too
    return std::dynamic_pointer_cast<typename Request::Response>(visitor.response);
  }
  void ExpectAnswer(const MediatorSocketDataType* question, const MediatorSocketDataType* answer) {
    BaseController::SendMediatorSocketData(question);
    EXPECT_TRUE(WaitFor([&] { return visitor.message == answer; }, Frame)) << question->name;
  }

  Visitor& visitor = Node::Create("Visitor").AddComponent<Visitor>();
};

TEST_F(LocalServersTest, LeadFromTheFirstRequestToTheMainScreen) {
  auto init = std::make_shared<GetInitConfigRequest>();
  init->accessToken = ProjectSettings::GetConfigApiAccessToken();
  Ref<InitConfig> addresses = Ask(init)->initConfig;
  ProjectSettings::API_URL = addresses->apiUrl + "/api/v1";
  ProjectSettings::MEDIATOR_SOCKET_URL = addresses->mediatorUrl;
  ProjectSettings::CHAT_SOCKET_URL = addresses->chatUrl;
  EXPECT_TRUE(Ask<GetConfigRequest>()->config);

  auto registered = Ask<GuestRegisterRequest>();
  BaseController::GetApiManager().SetAuthorizationToken(registered->token);
  auto refreshed = Ask<RefreshTokenRequest>();
  EXPECT_EQ(refreshed->user->id, registered->user->id);
  BaseController::GetApiManager().SetAuthorizationToken(refreshed->token);
  Ask<VerifyReceivedNewTokenRequest>();

  auto data = std::make_shared<GetInitDataRequest>();
  data->countries = data->items = data->leagues = data->characters = true;
  auto initData = Ask(data);
  EXPECT_FALSE(initData->countries.empty() || initData->items.empty() || initData->leagues.empty());
  EXPECT_EQ(initData->assetServers.size(), 1u);
  auto choice = std::make_shared<SelectCountryRequest>();
  choice->countryId = 3;
  EXPECT_EQ(Ask(choice)->countryId, 3);
  refreshed = Ask<RefreshTokenRequest>();
  EXPECT_EQ(refreshed->user->countryId, 3) << "what a player changes is kept";
  Ask<CheckSeasonRequest>();

  BaseController::ConnectMediatorSocket(refreshed->token);
  BaseController::ConnectChatSocket(refreshed->token);
  ASSERT_TRUE(WaitFor(
      [] {
        return BaseController::GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED &&
               BaseController::GetChatSocketConnectionState() == SocketConnectionState::CONNECTED;
      },
      Frame));
  JoinMediatorRequestData join;
  BaseController::SendMediatorSocketData(join);
  EXPECT_TRUE(
      WaitFor([&] { return visitor.message == MediatorSocketDataType::JOIN_MEDIATOR_RESPONSE; }, Frame));
  using Type = MediatorSocketDataType;
  ExpectAnswer(Type::GET_ZONES_REQUEST, Type::GET_ZONES_RESPONSE);
  ExpectAnswer(Type::GET_MY_ACTIVE_LOBBY_REQUEST, Type::GET_MY_ACTIVE_LOBBY_RESPONSE);
  ExpectAnswer(Type::GET_ONLINE_COUNT_REQUEST, Type::GET_ONLINE_COUNT_RESPONSE);
  ExpectAnswer(Type::GET_DAILY_LEADERBOARDS_REQUEST, Type::GET_DAILY_LEADERBOARDS_RESPONSE);
}

}  // namespace
