#include "core/controller/ears.h"

#include <gtest/gtest.h>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "core/device/main_thread.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/chat/messages.h"
#include "model/chat_socket_types.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"

namespace {

std::string sHeard;
std::string Taken() { return std::exchange(sHeard, ""); }
void Note(const std::string& what) { sHeard += (sHeard.empty() ? "" : " ") + what; }

const Event<> EVENT_BELL;
const Event<int, std::string> EVENT_SCORE;

struct EarsTest : testing::Test {
  EarsTest() { MainThread::InitSingleton(); }
  ~EarsTest() override {
    Loop::Shutdown();
    Taken();
  }
  template <class T>
  static T& Make(const char* name = "ear") {
    return Node::Create(name).AddComponent<T>();
  }
  template <class Request>
  static void Answer(bool isSuccess, const List<const void*>& senders = {}) {
    auto request = std::make_shared<Request>();
    auto response = std::make_shared<typename Request::Response>();
    request->SetSenders(senders);
    response->SetRequest(request);
    response->success = isSuccess;
    TellAnswer(response);
  }
  template <class Row, class Message>
  static void Say(MessageRow<Row, Message> row) {
    TellMessage(row.type, std::make_shared<Message>());
  }
};

// ---- Events

struct Fan : BaseController {
  void Hear(Ears& on) override {
    on(EVENT_SCORE, &Fan::HandleScore);
    on(EVENT_SCORE, &Fan::Cheer);
  }
  void HandleScore(int score, const std::string& team) { Note(team + std::to_string(score)); }
  void Cheer() { Note("hurray"); }
};

TEST_F(EarsTest, AHandlerTakesWhatAnEventCarriesOrNothing) {
  Fan& fan = Make<Fan>();
  SendEvent(EVENT_BELL);
  SendEvent(EVENT_SCORE, 2, "red");
  EXPECT_EQ(Taken(), "red2 hurray");
  fan.Destroy();
  Loop::Frame(0);
  SendEvent(EVENT_SCORE, 3, "red");
  EXPECT_EQ(Taken(), "");
}

// ---- Answers

struct Client : BaseController {
  void Hear(Ears& on) override {
    on([](const GuestRegisterRequest&) { Note("asked"); });
    on([](const GuestRegisterResponse&) { Note("registered"); });
    on([](const Failed<GuestRegisterRequest>&) { Note("refused"); });
    // Many requests are answered in the same words.
    on([](const LogoutRequest&, const BaseResponse&) { Note("logged out"); });
    on([](const ApiResponse& response) { Note("+"); });
    on([](const Failed<ApiRequest>&) { Note("-"); });
  }
};

TEST_F(EarsTest, ParametersSayWhichAnswerIsMeant) {
  Client& client = Make<Client>();
  TellRequest(std::make_shared<GuestRegisterRequest>());
  Answer<GuestRegisterRequest>(true);
  Answer<GuestRegisterRequest>(false);
  EXPECT_EQ(Taken(), "asked registered + refused -");
  Answer<LogoutRequest>(true);
  Answer<VerifyReceivedNewTokenRequest>(true);
  EXPECT_EQ(Taken(), "logged out + +");
  Answer<LogoutRequest>(true, {&Make<Fan>()});
  EXPECT_EQ(Taken(), "") << "it was for somebody else";
  Answer<LogoutRequest>(true, {&client});
  EXPECT_EQ(Taken(), "logged out +");
}

struct Seeker : BaseController {
  void Hear(Ears& on) override {
    on(mine, [](const GuestRegisterResponse&) { Note("mine"); });
    on(mine, [](const Failed<GuestRegisterRequest>&) { Note("mine failed"); });
  }
  Ref<GuestRegisterRequest> mine;
};

TEST_F(EarsTest, OfTwoRequestsUnderWayOnlyMineCounts) {
  Seeker& seeker = Make<Seeker>();
  const Ref<GuestRegisterRequest> requests[] = {std::make_shared<GuestRegisterRequest>(),
                                                std::make_shared<GuestRegisterRequest>()};
  auto answer = [&](int index, bool isSuccess) {
    auto response = std::make_shared<GuestRegisterResponse>();
    response->SetRequest(requests[index]);
    response->success = isSuccess;
    TellAnswer(response);
    return Taken();
  };
  EXPECT_EQ(answer(0, true), "") << "nothing was asked";
  seeker.mine = requests[1];
  EXPECT_EQ(answer(0, false), "");
  EXPECT_EQ(answer(1, false), "mine failed");
  EXPECT_EQ(answer(0, true), "");
  EXPECT_EQ(answer(1, true), "mine");
}

// ---- Messages

struct Member : BaseController {
  void Hear(Ears& on) override {
    on(&Member::HandleLeft);
    on(MediatorSocketDataType::PARTY_MATCH_MAKING_STARTED, [] { Note("started"); });
    on(ChatSocketDataType::PARTY_CHAT_MESSAGE_RECEIVED, &Member::HandleChat);
    on([](const Ref<ChatMessageReceivedData>&) { Note("talk"); });
  }
  void HandleLeft(const PlayerLeftFromPartyData&) { Note("left"); }
  void HandleChat(const ChatMessageReceivedData&) { Note("party talk"); }
};

TEST_F(EarsTest, ARowIsNamedWhereTheClassIsntEnough) {
  Make<Member>();
  Say(MediatorSocketDataType::PLAYER_LEFT_FROM_PARTY);
  Say(MediatorSocketDataType::PARTY_MATCH_MAKING_STARTED);
  Say(MediatorSocketDataType::PARTY_MATCH_MAKING_CANCELED);
  EXPECT_EQ(Taken(), "left started");
  Say(ChatSocketDataType::PARTY_CHAT_MESSAGE_RECEIVED);
  Say(ChatSocketDataType::CLUB_CHAT_MESSAGE_RECEIVED);
  EXPECT_EQ(Taken(), "party talk talk talk");
}

// ---- Who hears, and when

struct Guest : BaseController, LobbyListener {
  void Hear(Ears& on) override { on(EVENT_BELL, &Guest::HandleBell); }
  void HandleBell() { Note(GetNode().GetName()); }
  void OnLobbyMeLeft() override { Note(GetNode().GetName() + " left"); }
};
struct Host : BaseManager<Host> {
  void Hear(Ears& on) override {
    on(EVENT_BELL, [] { Note("host"); });
  }
};
struct Application : Guest {
  ControllerKind GetKind() const override { return ControllerKind::APP; }
};

TEST_F(EarsTest, TheApplicationHearsFirstThenManagersThenTheOthersAsTheyCame) {
  Make<Guest>("a");
  Make<Guest>("b");
  Host::InitSingleton();
  Make<Application>("app");
  SendEvent(EVENT_BELL);
  EXPECT_EQ(Taken(), "app host a b");
  Tell(&LobbyListener::OnLobbyMeLeft);
  EXPECT_EQ(Taken(), "app left a left b left") << "hooks need no more than their interface";
}

struct Troublemaker : Guest {
  void Hear(Ears& on) override {
    on(EVENT_BELL, [] {
      Make("late");
      SendEvent(EVENT_SCORE, 1, "inner");
      throw std::runtime_error("no luck");
    });
  }
  static void Make(const char* name) { Node::Create(name).AddComponent<Guest>(); }
};

TEST_F(EarsTest, ARoundIsForThoseWhoWereThereAndAFaultStaysWithItsListener) {
  Make<Troublemaker>();
  Make<Guest>("a");
  Make<Fan>();
  Log::SetPrinted(false);
  SendEvent(EVENT_BELL);
  Log::SetPrinted(true);
  EXPECT_EQ(Taken(), "inner1 hurray a");
}

// ---- What doesn't compile

template <class News, class... Carried>
concept CAN_SEND = requires(const News& event, Carried... carried) { SendEvent(event, carried...); };
static_assert(CAN_SEND<Event<int, std::string>, int, const char*>);
static_assert(!CAN_SEND<Event<int, std::string>, const char*, int>);
static_assert(!CAN_SEND<Event<int, std::string>, int>);

}  // namespace
