#include "app/app.h"

#include "app/model_hooks.h"
#include "app/singleton_table.h"
#include "core/project_settings.h"
#include "engine/assets.h"
#include "engine/platform.h"
#include "engine/preferences.h"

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
  ConnectModel();
  CreateSingletons();
  if (Platform::IsPhone()) Platform::KeepScreenOn();
}
