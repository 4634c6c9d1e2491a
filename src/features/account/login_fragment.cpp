#include "features/account/login_fragment.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "core/tools/string_key.h"
#include "engine/platform.h"
#include "features/start/gdpr_manager.h"
#include "features/start/terms_and_conditions_dialog.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/known.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

REGISTER(LoginFragment, BaseFragment);

// The buttons come back when nobody has been signed in.
void LoginFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on([this](const GuestRegisterResponse&) { trContent->SetActive(!IsLoggedIn()); });
  on([this](const LoginWithSocialResponse&) { trContent->SetActive(!IsLoggedIn()); });
  on([this](const Failed<GuestRegisterRequest>&) { trContent->SetActive(true); });
  on([this](const Failed<LoginWithSocialRequest>&) { trContent->SetActive(true); });
}

void LoginFragment::AssignObjects() {
  BaseFragment::AssignObjects();
  mIsFirstLogin = PreferenceHelper::IsFirstLogin();
}

void LoginFragment::SetListeners() {
  BaseFragment::SetListeners();
  for (const auto* button : {&btnPlayAsGuest, &btnApple, &btnGoogle, &btnFacebook, &btnGameCenter}) {
    (*button)->SetOnClickListener(this);
  }
}

void LoginFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  bool isIos = Platform::GetDevice() == Device::IOS;
  btnApple->SetVisible(isIos);
  btnGameCenter->SetVisible(isIos);
  // A desk has no accounts to sign in with.
  btnGoogle->SetVisible(Platform::IsPhone());
  btnFacebook->SetVisible(Platform::IsPhone());
  trSubtitle->SetActive(Platform::IsPhone());
  trOr->SetActive(Platform::IsPhone());
  characterLayout->SetHero(nullptr, 3, false, true);
  characterLayout->SetIdleAnimationEnable(true);
  trContent->SetActive(!mIsFirstLogin);
}

void LoginFragment::OnLayoutReady() {
  BaseFragment::OnLayoutReady();
  if (!mIsFirstLogin) return;
  auto orAsGuest = [](bool isSignedIn) {
    if (!isSignedIn) ProcessSilentGuestLogin();
  };
  switch (Platform::GetDevice()) {
    case Device::ANDROID:
      return ProcessGoogleLogin(true, orAsGuest);
    case Device::IOS:
      return ProcessAppleGameCenterLogin(true, orAsGuest);
    case Device::DESKTOP:
      return ProcessSilentGuestLogin();
  }
}

void LoginFragment::OnClick(View& view) {
  if (btnPlayAsGuest == &view) ProcessGuestLogin();
  if (btnApple == &view) ProcessAppleLogin();
  if (btnGoogle == &view) ProcessGoogleLogin(false);
  if (btnFacebook == &view) ProcessFacebookLogin();
  if (btnGameCenter == &view) ProcessAppleGameCenterLogin(false);
}

// ---- The steps of each way. Past the terms they don't need this page any more.

void LoginFragment::ShowTerms(Action next) { TermsAndConditionsDialog::Show(GetActivity(), std::move(next)); }

void LoginFragment::ProcessGoogleLogin(bool isOnlySilent, const LoginManager::Callback& callback) {
  L::E("LoginFragment.ProcessGoogleLogin");
  Action login = [=] { LoginManager::GetInstance()->LoginWithGoogle(isOnlySilent, callback); };
  ShowTerms([=] { GdprManager::GetInstance()->Check(login); });
}

void LoginFragment::ProcessAppleGameCenterLogin(bool isOnlySilent, const LoginManager::Callback& callback) {
  L::E("LoginFragment.ProcessAppleGameCenterLogin");
  Action login = [=] { LoginManager::GetInstance()->LoginWithAppleGameCenter(isOnlySilent, callback); };
  ShowTerms([=] { GdprManager::GetInstance()->Check(login); });
}

void LoginFragment::ProcessAppleLogin() {
  L::E("LoginFragment.ProcessAppleLogin");
  ShowTerms([] { GdprManager::GetInstance()->Check([] { LoginManager::GetInstance()->LoginWithApple(); }); });
}

void LoginFragment::ProcessFacebookLogin() {
  GdprManager::GetInstance()->Check([self = Handle<LoginFragment>(this)] {
    if (self) self->ShowTerms([] { LoginManager::GetInstance()->LoginWithFacebook(); });
  });
}

void LoginFragment::ProcessGuestLogin() {
  L::E("LoginFragment.ProcessGuestLogin");
  ShowTerms([] {
    AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                      GetString(StringKey::LOGIN_FRAGMENT_GUEST_LOGIN_ALERT_MESSAGE))
        .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_CANCEL))
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_CONTINUE), [] {
          GdprManager::GetInstance()->Check([] { LoginManager::GetInstance()->LoginWithGuest(false); });
        });
  });
}

void LoginFragment::ProcessSilentGuestLogin() {
  L::E("LoginFragment.ProcessGuestLogin");
  GdprManager::GetInstance()->Check([] { LoginManager::GetInstance()->LoginWithGuest(true); });
}
