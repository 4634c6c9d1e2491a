#include "api/api_manager.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <thread>

#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "engine/preferences.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/match/requests.h"
#include "model/security_helper.h"
#include "model/shop/requests.h"
#include "tests/support/fake_http_transport.h"

namespace {

const std::string KEY = "0123456789abcdef";

struct Notes : ApiListener {
  void OnApiRequestSend(ApiMethodType, const Ref<ApiRequest>&) override { sends++; }
  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override {
    EXPECT_EQ(methodType, apiResponse->GetApiMethod());
    responses.push_back(apiResponse);
    successes += isSuccess;
  }
  int sends = 0, successes = 0;
  std::vector<Ref<ApiResponse>> responses;
};

struct ApiManagerTest : testing::Test {
  ApiManagerTest() {
    ProjectSettings::API_ENCRYPTION_SECRET_KEY = KEY;
    ProjectSettings::API_URL = "https://game.example/api/v1";
    MainThread::InitSingleton();
    auto transport = std::make_unique<FakeHttpTransport>();
    network = transport.get();
    manager = std::make_unique<ApiManager>(std::move(transport));
    manager->AddListener(notes);
    manager->SetAuthorizationToken("ann's token");
  }
  ~ApiManagerTest() override {
    L::sIsRecordEnabled = [] { return false; };
    ProjectSettings::API_LOG_ENABLED = false;
    ProjectSettings::API_URL = "";
    Loop::Shutdown();
    Preferences::Close();
  }

  // A request with a field of its own and an answer with one.
  static Ref<CheckUsernameRequest> MakeRequest(const std::string& username = "ann") {
    auto request = std::make_shared<CheckUsernameRequest>();
    request->username = username;
    return request;
  }
  static std::string Enciphered(const std::string& text) { return SecurityHelper(KEY).Encrypt(text); }

  Notes notes;
  FakeHttpTransport* network;
  std::unique_ptr<ApiManager> manager;
};

TEST_F(ApiManagerTest, ARequestTravelsWithHeadersAndCipher) {
  manager->SetLanguageISOCode("tr");
  manager->Send(MakeRequest());
  ASSERT_EQ(network->mCalls.size(), 1u);
  const auto& call = network->mCalls[0];
  EXPECT_EQ(call.url, "https://game.example/api/v1/user/checkUsername");
  EXPECT_EQ(call.method, HttpMethodType::POST);
  EXPECT_EQ(call.headers, (std::map<std::string, std::string>{{"platform", "editor"},
                                                              {"authorization", "ann's token"},
                                                              {"Accept-Language", "tr"},
                                                              {"Content-Type", "text/plain"}}));
  EXPECT_EQ(SecurityHelper(KEY).Decrypt(call.body), R"({"username":"ann"})");
  EXPECT_EQ(call.connectTimeout, 10000);
  EXPECT_EQ(call.timeout, 60000);
  EXPECT_EQ(notes.sends, 1);

  network->Answer(0, 200, '"' + Enciphered(R"({"success":true,"message":"free"})") + '"');
  ASSERT_EQ(notes.successes, 1);
  EXPECT_EQ(notes.responses[0]->GetApiMessage(), "free");
  EXPECT_EQ(notes.responses[0]->GetRequest<CheckUsernameRequest>()->username, "ann");
  EXPECT_EQ(notes.responses[0]->GetStatusCode(), 200);
}

TEST_F(ApiManagerTest, GatewaysMayWrapAnAnswer) {
  const std::string text = Enciphered(R"({"success":true})");
  const std::string wrapped[] = {text, text + "\n", '"' + text + '"', '"' + text + "\"\r\n"};
  for (size_t i = 0; i < std::size(wrapped); i++) {
    manager->Send(MakeRequest());
    network->Answer(i, 200, wrapped[i]);
    EXPECT_EQ(notes.successes, int(i + 1)) << wrapped[i];
  }
}

TEST_F(ApiManagerTest, FailuresTellTheirKind) {
  const std::string failed = Enciphered(R"({"success":false,"message":"no"})");
  struct {
    int statusCode;
    std::string body;
    ApiErrorType errorType;
    int reportedStatusCode;
  } cases[] = {
      {200, failed, ApiErrorType::UNKNOWN, 200},
      {500, failed, ApiErrorType::SERVER, 500},
      {500, "Internal Server Error", ApiErrorType::SERVER, 500},
      {502, "<html>Bad gateway</html>", ApiErrorType::BAD_GATEWAY, 502},
      {401, "", ApiErrorType::AUTH_FAILURE, 401},
      {403, failed, ApiErrorType::AUTH_FAILURE, 403},
      {404, failed, ApiErrorType::UNKNOWN, 404},
      {200, "", ApiErrorType::PARSE, 0},
      {200, "\"", ApiErrorType::PARSE, 0},
      {200, SecurityHelper("another key 1234").Encrypt("{\"success\":true}"), ApiErrorType::PARSE, 0},
      {200, Enciphered("{\"success\":tr"), ApiErrorType::PARSE, 0},
      {500, Enciphered("null"), ApiErrorType::PARSE, 0},
  };
  for (size_t i = 0; i < std::size(cases); i++) {
    manager->Send(MakeRequest());
    network->Answer(i, cases[i].statusCode, cases[i].body);
    ASSERT_EQ(notes.responses.size(), i + 1);
    EXPECT_EQ(notes.responses[i]->GetApiErrorType(), cases[i].errorType) << "case " << i;
    EXPECT_EQ(notes.responses[i]->GetStatusCode(), cases[i].reportedStatusCode) << "case " << i;
    EXPECT_TRUE(notes.responses[i]->IsError());
    EXPECT_NE(std::dynamic_pointer_cast<CheckUsernameResponse>(notes.responses[i]), nullptr);
  }
  EXPECT_EQ(notes.successes, 0);
}

TEST_F(ApiManagerTest, WithoutAnAnswerARequestIsSentAgainOnceInItsLife) {
  auto request = MakeRequest();
  manager->Send(request);
  network->Fail(0, HttpRequestState::CONNECTION_TIMED_OUT);
  EXPECT_EQ(notes.sends, 2);
  EXPECT_TRUE(notes.responses.empty());
  network->Fail(1, HttpRequestState::TIMED_OUT);
  ASSERT_EQ(notes.responses.size(), 1u);
  EXPECT_EQ(notes.responses[0]->GetApiErrorType(), ApiErrorType::TIMEOUT);
  EXPECT_EQ(notes.responses[0]->GetStatusCode(), 0);
  EXPECT_EQ(notes.responses[0]->GetSdkErrorMessage(), "no network");

  manager->Send(request);
  network->Fail(2, HttpRequestState::ERROR);
  EXPECT_EQ(network->mCalls.size(), 3u);
  EXPECT_EQ(notes.responses.back()->GetApiErrorType(), ApiErrorType::NO_CONNECTION);
}

TEST_F(ApiManagerTest, APurchaseIsSentAgainOnlyIfItCannotHaveArrived) {
  const struct {
    HttpRequestState state;
    size_t calls;
  } cases[] = {{HttpRequestState::CONNECTION_TIMED_OUT, 2},
               {HttpRequestState::TIMED_OUT, 1},
               {HttpRequestState::ERROR, 1}};
  for (const auto& [state, calls] : cases) {
    const size_t before = network->mCalls.size();
    manager->Send(std::make_shared<BuyRequest>());
    network->Fail(before, state);
    EXPECT_EQ(network->mCalls.size() - before, calls) << int(state);
  }
}

// The game's last word doesn't hold it up.
TEST_F(ApiManagerTest, AFarewellIsSentOnceAndNotWaitedForForLong) {
  const auto begin = std::chrono::steady_clock::now();
  manager->SendFarewell(AddVexoAnalyticsEventRequest(), std::chrono::milliseconds(20));
  EXPECT_GE(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(20)) << "nobody has answered";
  network->Fail(0, HttpRequestState::ERROR);
  EXPECT_EQ(network->mCalls.size(), 1u);
  EXPECT_TRUE(notes.responses.empty());

  manager->Send(std::make_shared<AddVexoAnalyticsEventRequest>());
  network->Fail(1, HttpRequestState::TIMED_OUT);
  EXPECT_EQ(network->mCalls.size(), 2u) << "reports are sent once";
}

// The answer fails on the transport's thread, while the main thread may be changing the address.
TEST_F(ApiManagerTest, ASecondAttemptGoesToTheAddressOfItsMoment) {
  manager->Send(MakeRequest());
  std::thread([&] { network->Fail(0, HttpRequestState::ERROR); }).join();
  ProjectSettings::API_URL = "https://moved.example";
  Loop::Frame(0);
  ASSERT_EQ(network->mCalls.size(), 2u);
  EXPECT_EQ(network->mCalls[1].url, "https://moved.example/user/checkUsername");
}

// Each attempt belongs to whoever is signed in by then.
TEST_F(ApiManagerTest, ASecondAttemptCarriesTheTokenOfItsMoment) {
  manager->Send(MakeRequest());
  manager->SetAuthorizationToken(Text());
  network->Fail(0, HttpRequestState::ERROR);
  EXPECT_FALSE(network->mCalls[1].headers.contains("authorization"));
}

TEST_F(ApiManagerTest, ACancelledRequestIsNeverHeardOfAgain) {
  auto first = MakeRequest();
  manager->Send(first);
  manager->Send(MakeRequest());
  manager->Send(std::make_shared<GetCountriesRequest>());
  manager->Cancel(first);
  EXPECT_TRUE(network->mCalls[0].isAborted);
  network->Fail(0, HttpRequestState::ERROR);  // the transport was about to tell: no second attempt
  manager->Cancel(ApiMethodType::CHECK_USERNAME);
  network->Answer(1, 200, Enciphered("{\"success\":true}"));
  EXPECT_EQ(network->mCalls.size(), 3u);
  EXPECT_TRUE(notes.responses.empty());
  network->Answer(2, 200, Enciphered("{\"success\":true}"));
  EXPECT_EQ(notes.successes, 1);

  manager->Send(first);  // it may be sent again
  EXPECT_EQ(network->mCalls.size(), 4u);

  // Between the worker's hand-over and the next frame, too.
  std::thread([&] { network->Answer(3, 200, Enciphered("{\"success\":true}")); }).join();
  manager->CancelAll();
  Loop::Frame(0);
  EXPECT_EQ(notes.successes, 1);
}

TEST_F(ApiManagerTest, ARequestCanReplaceThoseOfItsKind) {
  manager->Send(MakeRequest());
  auto request = MakeRequest();
  request->SetAutoCancelPreviousRequest(true);
  manager->Send(request);
  EXPECT_TRUE(network->mCalls[0].isAborted);
  EXPECT_FALSE(network->mCalls[1].isAborted);
}

TEST_F(ApiManagerTest, AddressesAreComposed) {
  struct Searching : CheckUsernameRequest {
    std::string GetPath() const override { return path; }
    ParameterType GetParameterType() const override { return ParameterType::QUERY_STRING; }
    std::string path = "find/{tag}";
  } request;
  request.AddPathParameter("{tag}", "a/b?c");
  request.username = "ann & bob";
  ProjectSettings::API_URL = "https://game.example/api/v1/";
  EXPECT_EQ(GetUrl(request), "https://game.example/api/v1/find/a%2Fb%3Fc?username=ann%20%26%20bob");
  request.path = "http://other.example/x";
  EXPECT_EQ(GetUrl(request), "http://other.example/x?username=ann%20%26%20bob");

  ProjectSettings::API_URL = "";
  manager->Send(MakeRequest());
  EXPECT_TRUE(network->mCalls.empty());
  EXPECT_EQ(notes.sends, 1);
  ASSERT_EQ(notes.responses.size(), 1u);
  EXPECT_EQ(notes.responses[0]->GetApiErrorType(), ApiErrorType::WRONG_URL);
  EXPECT_EQ(notes.responses[0]->GetSdkErrorMessage(), "No URL provided for the request.");
}

TEST_F(ApiManagerTest, TheCacheAnswersTheSameRequestOfTheSameUser) {
  auto Ask = [&](ApiCacheType cacheType, const std::string& username) {
    auto request = MakeRequest(username);
    request->SetCacheType(cacheType);
    manager->Send(request);
    return network->mCalls.size();
  };
  ASSERT_EQ(Ask(ApiCacheType::BRING_IMMEDIATELY, "ann"), 1u);
  network->Answer(0, 200, Enciphered(R"({"success":true,"message":"free"})"));
  EXPECT_EQ(Ask(ApiCacheType::BRING_IMMEDIATELY, "ann"), 1u);
  EXPECT_EQ(notes.successes, 2);
  EXPECT_EQ(notes.responses[1]->GetApiMessage(), "free");
  EXPECT_EQ(Ask(ApiCacheType::BRING_IMMEDIATELY, "bob"), 2u);

  EXPECT_EQ(Ask(ApiCacheType::BRING_IF_ERROR, "ann"), 3u);
  network->Fail(2, HttpRequestState::TIMED_OUT);
  network->Fail(3, HttpRequestState::TIMED_OUT);
  EXPECT_EQ(notes.successes, 3);

  manager->SetAuthorizationToken(Text());
  EXPECT_EQ(Ask(ApiCacheType::BRING_IMMEDIATELY, "ann"), 5u);
}

TEST_F(ApiManagerTest, WithoutItsSwitchNothingIsRecorded) {
  L::sIsRecordEnabled = [] { return true; };
  const std::string before = L::GetLogRecord();
  manager->Send(MakeRequest());
  network->Answer(0, 200, Enciphered(R"({"success":true})"));
  manager->Cancel(ApiMethodType::CHECK_USERNAME);
  EXPECT_EQ(L::GetLogRecord(), before);
}

TEST_F(ApiManagerTest, SecretsStayOutOfTheLog) {
  L::sIsRecordEnabled = [] { return true; };
  ProjectSettings::API_LOG_ENABLED = true;
  auto login = std::make_shared<GetInitConfigRequest>();
  login->accessToken = "sesame";
  manager->Send(login);
  network->Answer(0, 200, Enciphered(R"({"success":true,"token":"new sesame"})"));
  manager->Send(MakeRequest());
  network->Answer(1, 200, Enciphered(R"({"success":true,"token":"half ses)"));
  std::string record = L::GetLogRecord();
  EXPECT_NE(record.find("Request sending CHECK_USERNAME"), record.npos);
  for (const char* secret : {"sesame", "ann's token", "half ses"})
    EXPECT_EQ(record.find(secret), record.npos) << record;
}

}  // namespace
