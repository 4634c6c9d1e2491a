#pragma once

#include "features/account/user_manager.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "tests/features/party/match_screens.h"
#include "tests/support/friend.h"
#include "tests/support/servers_test.h"

// The game's player at the local mediator, with the accounts of two others, who come as Friends. Nobody else is in the
// rooms there.
struct RoomServersTest : ServersTest {
  using Type = MediatorSocketDataType;

  RoomServersTest() {
    KeepMatchesAway(*this);
    Try(R"({"inhabitants": false})");
    friendToken = Ask<GuestRegisterRequest>()->token;  // first, since the game takes each for its own
    otherToken = Ask<GuestRegisterRequest>()->token;
    auto registered = Ask<GuestRegisterRequest>();
    token = registered->token;
    ApiManager::GetInstance()->SetAuthorizationToken(token);
    auto data = std::make_shared<GetInitDataRequest>();
    data->countries = data->items = data->leagues = data->characters = true;
    Ask(data);
    UserManager::GetInstance()->SetMyUser(registered->user);
    Connect();
  }

  void Connect() {
    ConnectMediatorSocket(token);
    Await(Type::JOIN_MEDIATOR_RESPONSE);
  }
  template <class IsDone>
  static void AwaitThat(const char* what, IsDone isDone) {
    ASSERT_TRUE(WaitFor(isDone, Frame)) << what;
  }

  std::string token, friendToken, otherToken;
};
