/*
 * Plays a new guest's first session against the local servers, from the first request to the
 * questions of the main screen. Each stage needs what an earlier one returned: registering gives a
 * token, ApiManager carries it for the requests that follow, and refreshing gives the token for
 * both sockets.
 */
#include "api/api_manager.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/leagues/responses.h"
#include "model/mediator_socket_types.h"
#include "model/rewards/responses.h"
#include "model/start/responses.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "tests/support/servers_test.h"

namespace {

struct LocalServersTest : ServersTest {
  // Sends a row without content and waits for the row of the answer, so the questions run one
  // after another.
  void ExpectAnswer(const MediatorSocketDataType* question, const MediatorSocketDataType* answer) {
    SendMediatorSocketData(question);
    Await(answer);
  }
};

TEST_F(LocalServersTest, LeadFromTheFirstRequestToTheMainScreen) {
  EXPECT_TRUE(Ask<GetConfigRequest>()->config);

  auto registered = Ask<GuestRegisterRequest>();
  // The refresh below must find the same player through this token.
  ApiManager::GetInstance()->SetAuthorizationToken(registered->token);
  auto refreshed = Ask<RefreshTokenRequest>();
  EXPECT_EQ(refreshed->user->id, registered->user->id);
  ApiManager::GetInstance()->SetAuthorizationToken(refreshed->token);
  Ask<VerifyReceivedNewTokenRequest>();

  auto data = std::make_shared<GetInitDataRequest>();
  // These lists are off by default and have to be asked for.
  data->countries = data->items = data->leagues = data->characters = true;
  auto initData = Ask(data);
  EXPECT_FALSE(initData->countries.empty() || initData->items.empty() || initData->leagues.empty());
  EXPECT_EQ(initData->assetServers.size(), 1u);
  auto choice = std::make_shared<SelectCountryRequest>();
  choice->countryId = 3;
  EXPECT_EQ(Ask(choice)->countryId, 3);
  // A second refresh reads the user again, so country 3 must have been stored and not just echoed.
  // Its token goes to the sockets, while ApiManager keeps the previous one.
  refreshed = Ask<RefreshTokenRequest>();
  EXPECT_EQ(refreshed->user->countryId, 3) << "what a player changes is kept";
  Ask<CheckSeasonRequest>();

  ConnectMediatorSocket(refreshed->token);
  ConnectChatSocket(refreshed->token);
  ASSERT_TRUE(WaitFor(
      [] {
        return GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED &&
               GetChatSocketConnectionState() == SocketConnectionState::CONNECTED;
      },
      Frame));
  // Joining comes first and is answered before the other questions go out.
  JoinMediatorRequestData join;
  SendMediatorSocketData(join);
  Await(MediatorSocketDataType::JOIN_MEDIATOR_RESPONSE);
  using Type = MediatorSocketDataType;
  ExpectAnswer(Type::GET_ZONES_REQUEST, Type::GET_ZONES_RESPONSE);
  ExpectAnswer(Type::GET_MY_ACTIVE_LOBBY_REQUEST, Type::GET_MY_ACTIVE_LOBBY_RESPONSE);
  ExpectAnswer(Type::GET_ONLINE_COUNT_REQUEST, Type::GET_ONLINE_COUNT_RESPONSE);
  ExpectAnswer(Type::GET_DAILY_LEADERBOARDS_REQUEST, Type::GET_DAILY_LEADERBOARDS_RESPONSE);
}

}  // namespace
