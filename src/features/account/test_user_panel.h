#pragma once

#include "core/controller/base_controller.h"
#include "ui/view.h"

class BaseActivity;
struct GetTestUsersResponse;

// For developers, before the login: a tap makes them one of the servers' test users, with that user's settings.
class TestUserPanel final : public BaseController {
 public:
  static inline const Event<> EVENT_TEST_USERS_SKIPPED;
  static inline const Event<> EVENT_LOGIN_CLICKED;

  static void Show(BaseActivity& activity);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnStart() override;
  void ShowUsers(const GetTestUsersResponse& response);

 private:
  void LoginAs(const Text& token);

  Child<Node> trListContent{this, "ListContent"}, trListItemReference{this, "TestUserListItem"};
  Child<View> btnSkip{this, "Skip"}, btnLogin{this, "Login"};
};
