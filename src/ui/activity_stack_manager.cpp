/*
 * Keeps the stack of open activities and moves between them by loading and unloading their scenes.
 * StartActivity turns its flags into the number of entries that stay; then either Load puts a new
 * scene on top of those, or EndAbove uncovers one that is already open. Loading finishes in a
 * callback, and until then mIsAnActivityStarting turns away further starts and ends, so that the
 * number of kept entries still holds when it runs.
 */
#include "ui/activity_stack_manager.h"

#include <algorithm>

#include "core/device/exception_manager.h"
#include "core/device/project_settings.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(ActivityStackManager);

// ---- The beginning

void ActivityStackManager::OnAwake() {
  BaseManager::OnAwake();
  // Nothing here takes the scene callbacks back, so each asks a handle first and does nothing once
  // this object is gone.
  auto whileItLives = [self = Handle<ActivityStackManager>(this)](auto action) {
    return [=](Scene scene) {
      if (self) action(*self, scene);
    };
  };
  Scenes::OnLoaded(whileItLives([](ActivityStackManager& self, Scene scene) { self.OnSceneLoad(scene); }));
  Scenes::OnUnloaded(whileItLives([](ActivityStackManager& self, Scene scene) {
    L::E("ActivityStackManager OnSceneUnload: ", scene.GetName());
    SendEvent(EVENT_ACTIVITY_UNLOADED);
  }));
  sIsCreationAllowed = IsCreationAllowed;
  CheckInitialActivity();
}

void ActivityStackManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  sIsCreationAllowed = [](BaseTemplateController&) { return true; };
}

// Until the game has begun where it should, only the services come to life.
bool ActivityStackManager::IsCreationAllowed(BaseTemplateController& controller) {
  auto* known = dynamic_cast<BaseController*>(&controller);
  ControllerKind kind = known ? known->GetKind() : ControllerKind::OTHER;
  if (kind == ControllerKind::MANAGER || kind == ControllerKind::APP) return true;
  ActivityStackManager* self = GetInstance();
  if (!self || ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED) return true;
  // Asked again for each controller that gets this far, so a failed load of the initial scene is
  // tried again with the next one.
  self->CheckInitialActivity();
  return self->mIsInitialActivityOk;
}

void ActivityStackManager::CheckInitialActivity() {
  if (ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED || mIsInitialActivityOk) return;
  const ActivityType& initial = ActivityType::GetInitialActivity();
  mIsInitialActivityOk = Scenes::GetActive().GetName() == initial.sceneName;
  if (!mIsInitialActivityOk && !mIsAnActivityStarting) Load(initial, 0);
}

void ActivityStackManager::OnSceneLoad(Scene scene) {
  L::E("ActivityStackManager OnSceneLoad: ", scene.GetName());
  // Either test alone could miss a scene that Load asked for, depending on whether its callback
  // has run yet; together they keep it from being entered twice.
  bool isFirst = mStack.empty() && !mIsAnActivityStarting;  // not loaded by this class
  if (isFirst) mStack.push_back({ActivityType::GetBySceneName(scene.GetName()), scene});
}

// ---- Starting and ending

void ActivityStackManager::StartActivity(const ActivityType& activityType, int flags) {
  if (mIsAnActivityStarting) return;
  L::E("ActivityStackManager StartActivity: ", activityType.sceneName);
  size_t keptCount = mStack.size();
  if (flags & FLAG_CLEAR_STACK) {
    keptCount = 0;
  } else if (flags & FLAG_CLEAR_TOP) {
    // Searching from the top finds the newest entry of this type, and the distance to rend()
    // counts it and all below. With MAIN, GAME and MATCH_REPLAY open, GAME gives 2, so only the
    // replay ends; a type that isn't open gives 0.
    auto open = std::find_if(mStack.rbegin(), mStack.rend(),
                             [&](const Entry& entry) { return entry.type == &activityType; });
    keptCount = size_t(mStack.rend() - open);
    if (keptCount > 0) {
      EndAbove(keptCount);
      return;
    }
  } else if (flags & FLAG_FINISH_CURRENT) {
    // Takes off 1, or 0 when the stack is empty, since a size_t would wrap around.
    keptCount -= keptCount > 0;
  }
  Load(activityType, keptCount);
}

void ActivityStackManager::Load(const ActivityType& type, size_t keptCount) {
  mIsAnActivityStarting = true;
  bool isPausing = keptCount == mStack.size() && mCurrentActivity;
  if (isPausing) {
    mCurrentActivity->OnPause();
    mCurrentActivity->GetFragmentStackManager().CallOnPause();
  }
  auto done = [=, this, &type](Scene scene) {
    mIsAnActivityStarting = false;
    if (!scene.IsValid()) {
      ExceptionManager::SendException("ActivityStackManager can't load " + std::string(type.sceneName));
      ShowTop();
      return;
    }
    std::vector<Entry> ended(mStack.begin() + keptCount, mStack.end());
    mStack.resize(keptCount);
    if (!mStack.empty()) mStack.back().scene.SetActive(false);
    mStack.push_back({&type, scene});
    for (const Entry& entry : ended) {
      if (entry.scene.IsValid()) Scenes::Unload(entry.scene);
    }
  };
  Scenes::Load(std::string(type.sceneName), type.loadSceneMode, done);
}

// Needs a keptCount of at least 1, since the entry at keptCount - 1 is the one to resume; both
// callers see to that.
void ActivityStackManager::EndAbove(size_t keptCount) {
  if (keptCount == mStack.size()) return;
  const Entry& top = mStack[keptCount - 1];
  // A scene loaded in single mode has replaced it: it begins anew.
  if (!top.scene.IsValid() && top.type) return Load(*top.type, keptCount - 1);

  std::vector<Entry> ended(mStack.begin() + keptCount, mStack.end());
  mStack.resize(keptCount);
  Action show = [this] {
    if (!mIsAnActivityStarting) ShowTop();
  };
  for (const Entry& entry : ended) {
    // Only the first unload carries `show`, so the activity below resumes once, however many
    // scenes end.
    if (entry.scene.IsValid()) Scenes::Unload(entry.scene, std::exchange(show, {}));
  }
  show();  // when nothing had to be unloaded
}

bool ActivityStackManager::FinishCurrentActivity() {
  if (mStack.size() < 2) return false;
  // While a start is pending nothing ends, yet the answer stays true, as there is an activity
  // below.
  if (!mIsAnActivityStarting) EndAbove(mStack.size() - 1);
  return true;
}

void ActivityStackManager::ShowTop() {
  if (mStack.empty()) return;
  Scene scene = mStack.back().scene;
  scene.SetActive(true);
  for (Node* root : scene.GetRoots()) {
    Node* node = root->GetName() == "Root" ? root->FindChild("Activity") : nullptr;
    auto* activity = node ? node->GetComponent<BaseActivity>() : nullptr;
    if (!activity) continue;
    // A failed load brings the same activity back, and then no change is announced.
    if (mCurrentActivity != activity) SetCurrentActivity(*activity);
    activity->OnResume();
    activity->GetFragmentStackManager().CallOnResume();
    return;
  }
}

// ---- Asking

BaseActivity* ActivityStackManager::GetCurrentActivity() const { return mCurrentActivity.Get(); }

void ActivityStackManager::SetCurrentActivity(BaseActivity& activity) {
  mCurrentActivity = activity;
  SendEvent(EVENT_CURRENT_ACTIVITY_CHANGED, &activity);
}

std::vector<const ActivityType*> ActivityStackManager::GetActivityTypeStack() const {
  std::vector<const ActivityType*> types;
  for (const Entry& entry : mStack) types.push_back(entry.type);
  return types;
}
