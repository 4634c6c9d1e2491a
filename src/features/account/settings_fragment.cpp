#include "features/account/settings_fragment.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/localization_manager.h"
#include "core/device/project_settings.h"
#include "core/device/resolution_manager.h"
#include "core/device/system_utils.h"
#include "core/tools/string_key.h"
#include "engine/clock.h"
#include "engine/platform.h"
#include "features/account/change_language_dialog.h"
#include "features/account/change_username_dialog.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/account/user_settings_manager.h"
#include "features/ads/ad_manager.h"
#include "features/notices/push_notification_manager.h"
#include "model/account/requests.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/app_types.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(SettingsFragment, BaseFragment);

const std::vector<std::string> SettingsFragment::FPS_OPTIONS = {"30", "60", "90", "120", "144"};

void SettingsFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(LoginManager::EVENT_SOCIAL_ACCOUNT_CONNECTED, &SettingsFragment::RefreshAccount);
  on(UserManager::EVENT_USER_DATA_CHANGED, &SettingsFragment::RefreshAccount);
}

void SettingsFragment::SetListeners() {
  BaseFragment::SetListeners();
  for (const auto* view :
       {&btnApple, &btnGoogle, &btnFacebook, &btnGameCenter, &btnDelete, &btnDeleteLinked, &btnLogout,
        &btnUsername, &btnLanguage, &btnPrivacy, &btnTerms, &btnAdDebugConsole}) {
    (*view)->SetOnClickListener(this);
  }
  for (const auto* view : {&swInputDelay, &swVibrations, &swGameEffects, &swNotifications})
    (*view)->SetListener(this);
  for (const auto* view : {&slMusic, &slSoundEffects}) (*view)->SetListener(this);
  for (const auto* view : {&svFps, &svResolution}) (*view)->SetSelectionChangeListener(this);
}

void SettingsFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  mAppSettings = GetAppSettings();
  const AppSettings& settings = *mAppSettings;
  mCurrentSavedAppSettings = Clone(settings);
  swInputDelay->SetStatus(settings.inputDelay);
  swVibrations->SetStatus(settings.vibration);
  swGameEffects->SetStatus(settings.gameEffect);
  swNotifications->SetStatus(settings.pushNotification &&
                             PushNotificationManager::GetInstance()->IsPermissionGranted());
  slMusic->SetValue(settings.musicVolume, false);
  slSoundEffects->SetValue(settings.soundEffectsVolume, false);

  svFps->SetItems(FPS_OPTIONS, -1);
  svFps->SetSelectedValue(std::to_string(settings.fps), false);
  const auto& resolutions = ResolutionType::ALL;
  const auto resolution = std::ranges::find(resolutions, settings.GetResolution());
  svResolution->SetItems(ResolutionType::GetAllDisplayNames(), int(resolution - resolutions.begin()));
  trResolution->SetActive(Platform::IsPhone());  // on a desk the window decides

  tvLanguage->SetText(GetString(StringKey::SETTINGS_FRAGMENT_LANGUAGE) + " (" +
                      LocalizationManager::GetSelectedLanguageDisplayName() + ")");

  const bool isIos = Platform::GetDevice() == Device::IOS;
  btnApple->SetVisible(isIos);
  btnGameCenter->SetVisible(isIos);
  // A desk has neither accounts of its own nor notifications.
  trAccounts->SetActive(Platform::IsPhone());
  trAddAccount->SetActive(Platform::IsPhone());
  trAddAccountDescription->SetActive(Platform::IsPhone());
  trNotifications->SetActive(Platform::IsPhone());
  trDebugConsoles->SetActive(ProjectSettings::AD_DEBUGGER_ENABLED);
  RefreshAccount();
}

// ---- The account

void SettingsFragment::RefreshAccount() {
  const User* user = GetUser();
  if (!user) return;  // signed out: the page is about to go
  const SocialLoginType type = LoginManager::GetLoginType(user->providerName);
  trLogin->SetActive(type == SocialLoginType::NONE);
  trLoggedIn->SetActive(type != SocialLoginType::NONE);
  tvUsername->SetText(user->username);
  tvLinkedUsername->SetText(user->username);
  trApple->SetActive(type == SocialLoginType::APPLE);
  trGoogle->SetActive(type == SocialLoginType::GOOGLE);
  trFacebook->SetActive(type == SocialLoginType::FACEBOOK);
  trGameCenter->SetActive(type == SocialLoginType::GAME_CENTER);
}

void SettingsFragment::AskToSignOut() {
  AlertDialog::Show(GetString(StringKey::SETTINGS_FRAGMENT_LOGOUT_ALERT_TITLE),
                    GetString(StringKey::SETTINGS_FRAGMENT_LOGOUT_ALERT_MESSAGE))
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_YES), [] {
        auto request = std::make_shared<LogoutRequest>();
        request->pushToken = PushNotificationManager::GetInstance()->GetPushToken();
        SendApiRequest(request, Progress::SHOWN);
      });
}

void SettingsFragment::AskToDeleteAccount() {
  auto ask = [](const char* question, const Action& yes) {
    AlertDialog::Show(GetString(StringKey::SETTINGS_FRAGMENT_DELETE_ACCOUNT_ALERT_TITLE), GetString(question))
        .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO))
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_YES), yes);
  };
  ask(StringKey::SETTINGS_FRAGMENT_DELETE_ACCOUNT_ALERT_MESSAGE, [ask] {
    ask(StringKey::SETTINGS_FRAGMENT_DELETE_ACCOUNT_APPROVEMENT_ALERT_MESSAGE,
        [] { SendApiRequest(std::make_shared<DeleteMyAccountRequest>()); });
  });
}

void SettingsFragment::OnClick(View& view) {
  Save();  // while the account is the one that they belong to
  LoginManager& login = *LoginManager::GetInstance();
  if (btnApple == &view) login.LoginWithApple();
  if (btnGoogle == &view) login.LoginWithGoogle(false);
  if (btnFacebook == &view) login.LoginWithFacebook();
  if (btnGameCenter == &view) login.LoginWithAppleGameCenter(false);
  if (btnLogout == &view) AskToSignOut();
  if (btnDelete == &view || btnDeleteLinked == &view) AskToDeleteAccount();
  if (btnLanguage == &view) ChangeLanguageDialog::Show(*GetActivity());
  if (btnUsername == &view) ChangeUsernameDialog::Show(*GetActivity(), false, true);
  if (btnPrivacy == &view) SystemUtils::OpenURL(ProjectSettings::PRIVACY_POLICY_URL);
  if (btnTerms == &view) SystemUtils::OpenURL(ProjectSettings::TERMS_AND_CONDITIONS_URL);
  if (btnAdDebugConsole == &view) AdManager::GetInstance()->ShowDebugConsole();
}

// ---- The options

void SettingsFragment::OnStatusChange(Switch& view, bool isOn) {
  AppSettings& settings = *GetAppSettings();
  if (swVibrations == &view) settings.vibration = isOn;
  if (swGameEffects == &view) settings.gameEffect = isOn;
  if (swNotifications == &view) SetNotifications(isOn);
  if (swInputDelay == &view) {
    settings.inputDelay = isOn;
    Toast::Show(GetString(isOn ? StringKey::SETTINGS_FRAGMENT_INPUT_DELAY_ON_MESSAGE
                               : StringKey::SETTINGS_FRAGMENT_INPUT_DELAY_OFF_MESSAGE));
  }
}

// Without the system's permission they stay off.
void SettingsFragment::SetNotifications(bool isOn) {
  PushNotificationManager& manager = *PushNotificationManager::GetInstance();
  const bool isPermissionMissing = isOn && !manager.IsPermissionGranted();
  GetAppSettings()->pushNotification = isOn && !isPermissionMissing;
  if (!isPermissionMissing) return;
  swNotifications->SetStatus(false);
  manager.RequestPermission([self = Handle<SettingsFragment>(this)](bool isGranted) {
    if (!isGranted) return;
    GetAppSettings()->pushNotification = true;
    if (self) self->swNotifications->SetStatus(true);
  });
}

void SettingsFragment::OnSliderValueChange(SliderView& view, float value) {
  if (slMusic == &view) {
    GetAppSettings()->musicVolume = value;
    AudioManager::SetMusicVolume(value);
  } else {
    GetAppSettings()->soundEffectsVolume = value;
    AudioManager::SetFXVolume(value);
  }
}

void SettingsFragment::OnSelectionChange(SelectionView& view, int index) {
  AppSettings& settings = *GetAppSettings();
  if (svFps == &view) {
    settings.fps = std::stoi(FPS_OPTIONS[size_t(index)]);
    Clock::SetTargetFrameRate(settings.fps);
    if (settings.fps > 60) Toast::Show(GetString(StringKey::SETTINGS_FRAGMENT_FPS_WARNING_MESSAGE));
  } else {
    const ResolutionType* type = ResolutionType::ALL[size_t(index)];
    settings.SetResolution(type);
    ResolutionManager::GetInstance()->SetResolutionType(type);
  }
}

void SettingsFragment::OnPause() {
  BaseFragment::OnPause();
  Save();
}

// The phone may end the game at any time from now on.
void SettingsFragment::OnApplicationBackground() {
  BaseFragment::OnApplicationBackground();
  Save();
}

void SettingsFragment::Save() {
  // By now somebody else may be signed in, or nobody.
  if (!known.userSettings || known.userSettings->appSettings != mAppSettings) return;
  if (!EqualsJson(*GetAppSettings(), *mCurrentSavedAppSettings)) {
    UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
  }
  const bool isOn = GetAppSettings()->pushNotification;
  if (isOn != mCurrentSavedAppSettings->pushNotification) {
    auto request = std::make_shared<SetPushNotificationStatusRequest>();
    request->isEnabled = isOn;
    SendApiRequest(request);
  }
  mCurrentSavedAppSettings = Clone(*GetAppSettings());
}
