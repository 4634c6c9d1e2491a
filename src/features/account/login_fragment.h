#pragma once

#include "features/account/login_manager.h"
#include "ui/base_fragment.h"
#include "ui/widgets/character_layout.h"

// Where a player without an account on this device chooses how to sign in: the terms come first, then the
// question for consent, then the sign-in itself. Each step starts the next one.
//
// On the very first start nothing is asked that needn't be: a phone tries the account of its platform silently,
// and whoever has none gets a guest's. The buttons appear only when that fails.
class LoginFragment final : public BaseFragment, public View::OnClickListener {
 public:
  bool IsRootFragment() const override { return true; }
  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnClick(View& view) override;

 private:
  void ShowTerms(Action next);
  void ProcessGoogleLogin(bool isOnlySilent, const LoginManager::Callback& callback = {});
  void ProcessAppleGameCenterLogin(bool isOnlySilent, const LoginManager::Callback& callback = {});
  void ProcessAppleLogin();
  void ProcessFacebookLogin();
  void ProcessGuestLogin();
  static void ProcessSilentGuestLogin();

  Child<Node> trContent{this, "Content"};
  Child<View> btnPlayAsGuest{this, "PlayAsGuestButton"};
  Child<View> btnApple{this, "AppleButton"};
  Child<View> btnGoogle{this, "GoogleButton"};
  Child<View> btnFacebook{this, "FacebookButton"};
  Child<View> btnGameCenter{this, "GameCenterButton"};
  Child<Node> trSubtitle{this, "Subtitle"};
  Child<Node> trOr{this, "Or"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};

  bool mIsFirstLogin = false;
};
