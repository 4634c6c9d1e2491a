#include "app/app.h"

#include "app/ground_hooks.h"
#include "app/singleton_table.h"
#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "engine/assets.h"
#include "engine/platform.h"
#include "engine/preferences.h"
#include "features/account/login_manager.h"
#include "model/known.h"
#include "model/response.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(App, BaseController);

Handle<App> App::instance;

void App::Launch(bool isForPicture) {
  ProjectSettings::Load(Assets::GetPath("settings/local.conf"));
  if (!isForPicture) Preferences::Open(Platform::GetDataFolder() + "preferences");
  Node::Create("App").AddComponent<App>();
}

void App::OnAwake() {
  BaseApp::OnAwake();
  if (instance && instance != this) {
    Destroy();
    return;
  }
  instance = this;
  GetNode().SurviveSceneChanges();
  if (Node* initialObjects = GetNode().FindChild("InitialObjects")) initialObjects->SetActive(true);
  known = {};
  ConnectGround();
  CreateSingletons();
  if (Platform::IsPhone()) Platform::KeepScreenOn();
}

void App::Hear(Ears& on) {
  BaseApp::Hear(on);
  auto tell = [] { Toast::Show(GetString(StringKey::ADDRESSABLE_MANAGER_DOWNLOAD_FAILED_MESSAGE)); };
  on(AddressableManager::EVENT_DOWNLOAD_FAILED, tell);
  on(AddressableManager::EVENT_CATALOG_UPDATE_FAILED, tell);
}

void App::ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse) {
  if (mApiErrorAlertDialog && !mApiErrorAlertDialog->IsDestroyed()) return;
  const ApiRequest& request = *apiResponse->GetRequest();
  BaseActivity* activity = GetCurrentActivity();
  bool isOnSplash = activity && activity->GetActivityType() == ActivityType::SPLASH;
  AlertDialog& alert =
      AlertDialog::Show(GetString(StringKey::GLOBAL_ERROR_ALERT_TITLE), apiResponse->GetErrorMessage(),
                        request.IsCancelableOnError() && !isOnSplash);
  mApiErrorAlertDialog = &alert;
  ApiErrorType error = apiResponse->GetApiErrorType();
  bool isFinal = error == ApiErrorType::SERVER || error == ApiErrorType::BAD_REQUEST ||
                 error == ApiErrorType::NOT_ALLOWED;
  // Each button makes room for the next alert first: what it does may fail at once.
  if (error == ApiErrorType::AUTH_FAILURE) {
    alert.SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_RESTART), [] {
      instance->mApiErrorAlertDialog = nullptr;
      LoginManager::GetInstance()->isRefusalTold = true;
      DisconnectMediatorSocket();
      DisconnectChatSocket();
      RestartApp();
    });
  } else if (request.IsRetryable() && !isFinal) {
    alert.SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_RETRY), [] {
      instance->mApiErrorAlertDialog = nullptr;
      instance->SendFailedRequests();
    });
  } else if (isOnSplash) {
    alert.SetMessage(GetString(StringKey::API_ERROR_MESSAGE_UNKNOWN));
    alert.SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_QUIT_APP), [] { SystemUtils::KillApp(); });
  } else {
    alert.SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK),
                            [] { instance->mApiErrorAlertDialog = nullptr; });
  }
}
