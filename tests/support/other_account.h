#pragma once

#include <gtest/gtest.h>

#include "api/api_manager.h"
#include "core/controller/ears.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "net/servers.h"
#include "tests/support/wait.h"

// Another player's account at the backend, which the test speaks for. The game hears nothing of it.
class OtherAccount final : public BaseController {
 public:
  static OtherAccount& Of(const std::string& token) {
    auto& account = Node::Create("OtherAccount").AddComponent<OtherAccount>();
    account.GetNode().SurviveSceneChanges();
    account.mToken = token;
    return account;
  }

  // Null when it was refused.
  template <class Request>
  Ref<typename Request::Response> Ask(const Ref<Request>& request) {
    ApiManager& api = *ApiManager::GetInstance();
    const Text mine = api.GetAuthorizationToken();
    api.SetAuthorizationToken(mToken);
    request->SetSenders({dynamic_cast<const void*>(this)});
    mIsAnswered = false;
    mRequest = request;
    SendApiRequest(request);
    EXPECT_TRUE(WaitFor([&] { return mIsAnswered; }, [] { Loop::Frame(0.001f); }));
    api.SetAuthorizationToken(mine);
    return std::dynamic_pointer_cast<typename Request::Response>(mAnswer);
  }

  void Hear(Ears& on) override {
    on([this](const Ref<ApiResponse>& answer) {  // the game's own come here, too
      if (answer->GetRequest() == mRequest) mAnswer = answer, mIsAnswered = true;
    });
    on([this](const Failed<ApiRequest>& failed) {
      if (&failed.request == mRequest.get()) mAnswer = nullptr, mIsAnswered = true;
    });
  }

 private:
  std::string mToken;
  Ref<ApiRequest> mRequest;
  Ref<ApiResponse> mAnswer;
  bool mIsAnswered = false;
};
