/*
 * Lists the servers' test users and signs the developer in as the one tapped. The list is asked
 * for when the panel starts, the answer fills it with rows, and a tap on a row swaps the
 * authorization token and sends a refresh. Skipping and the ordinary login leave by events
 * instead, and in all three cases the panel is switched off first.
 */
#include "features/account/test_user_panel.h"

#include "api/api_manager.h"
#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "engine/template.h"
#include "features/account/login_manager.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/progress_dialog.h"
#include "ui/widgets/text_view.h"

REGISTER(TestUserPanel, BaseController);

void TestUserPanel::Show(BaseActivity& activity) {
  CreatePrefab<TestUserPanel>(activity.GetPageContainer(), true);
}

void TestUserPanel::Hear(Ears& on) {
  on(&TestUserPanel::ShowUsers);
  // LoginAs puts the progress dialog up, so success and failure of its request both have to take
  // it down.
  on([](const RefreshTokenResponse&) { ProgressDialog::Hide(); });
  on([](const Failed<RefreshTokenRequest>&) { ProgressDialog::Hide(); });
}

void TestUserPanel::SetListeners() {
  BaseController::SetListeners();
  btnSkip->SetOnClickAction([this] {
    GetNode().SetActive(false);
    SendEvent(EVENT_TEST_USERS_SKIPPED);
  });
  btnLogin->SetOnClickAction([this] {
    GetNode().SetActive(false);
    LoginManager::GetInstance()->Logout();
    SendEvent(EVENT_LOGIN_CLICKED);
  });
}

void TestUserPanel::PrepareUi() {
  BaseController::PrepareUi();
  // The item in the layout serves as a pattern for ShowUsers to copy. The buttons stay hidden
  // until the list has come.
  trListItemReference->SetActive(false);
  btnSkip->SetVisible(false);
  btnLogin->SetVisible(false);
}

void TestUserPanel::OnStart() {
  BaseController::OnStart();
  SendApiRequest(std::make_shared<GetTestUsersRequest>());
}

void TestUserPanel::ShowUsers(const GetTestUsersResponse& response) {
  for (const Ref<UserToken>& userToken : response.userTokenList) {
    Node& row = Templates::Copy(*trListItemReference, trListContent.Get());
    row.SetActive(true);
    row.FindChild("Text")->GetComponent<TextView>()->SetText(userToken->user->username);
    // The token is captured by value, because the tap comes long after this call and its response
    // are over.
    row.GetComponent<View>()->SetOnClickAction([this, token = userToken->token] { LoginAs(token); });
  }
  btnSkip->SetVisible(true);
  btnLogin->SetVisible(true);
}

// Like a start with a token that this device has kept. Its own stays until the chosen user is signed in.
void TestUserPanel::LoginAs(const Text& token) {
  // The order counts: the account in use is ended with the token kept on the device, then the
  // chosen token takes over, and the refresh goes out last so that it is made for the new user.
  LoginManager::GetInstance()->EndAccount(PreferenceHelper::GetAuthToken());
  ApiManager::GetInstance()->SetAuthorizationToken(token);
  ApiManager::GetInstance()->SetLanguageISOCode("tr");
  ProgressDialog::Show();
  GetNode().SetActive(false);
  SendApiRequest(std::make_shared<RefreshTokenRequest>());
}
