/*
 * Keeps the registry of living controllers and lends each one timers, assets and prefabs. OnAwake
 * enters a controller in the list of all and in those of its owners, and OnDestroyed takes it out
 * and gives its assets back. Timers and posts wait in mDelayedActionHelper, which OnEnabled and
 * OnUpdate run, while OnResume runs the posts alone. An override that leaves out the base class's
 * version therefore cuts the controller off from these services.
 */
#include "core/controller/base_utility_controller.h"

#include "core/device/asset_manager.h"
#include "core/device/background_thread.h"
#include "core/device/main_thread.h"

ListenerList<BaseUtilityController> BaseUtilityController::sAllControllers;
ListenerList<BaseUtilityController> BaseUtilityController::sSingletonControllers;

// Also when its own OnDestroyed threw or forgot the base class: no list may keep what is freed.
BaseUtilityController::~BaseUtilityController() {
  // One that never awoke has joined no list.
  if (IsOnAwakeCalled()) LeaveRegistry();
}

void BaseUtilityController::InvokeDelayedAction(float delayTime, Action action,
                                                bool isCancelPreviousTrigger) {
  mDelayedActionHelper.InvokeDelayedAction(delayTime, std::move(action), isCancelPreviousTrigger);
}

void BaseUtilityController::InvokeActionInNextFrame(Action action, bool isCancelPreviousTrigger) {
  // A delay of 0 is due at the next pass: still in this frame if OnUpdate is yet to run, or in the
  // next one if asked for during a pass.
  InvokeDelayedAction(0, std::move(action), isCancelPreviousTrigger);
}

void BaseUtilityController::CancelDelayedAction(const Action& action) {
  mDelayedActionHelper.CancelDelayedAction(action);
}

void BaseUtilityController::InvokeRepeatingAction(float repeatTime, Action action,
                                                  bool isTriggerImmediately) {
  mDelayedActionHelper.InvokeRepeatingAction(repeatTime, std::move(action), isTriggerImmediately);
}

void BaseUtilityController::CancelRepeatingAction(const Action& action) {
  mDelayedActionHelper.CancelRepeatingAction(action);
}

void BaseUtilityController::Post(Action action, bool isCallAfterPrepareUI) {
  // IsOnStartCalled turns true before SetListeners and PrepareUi, so what these two post on an
  // active controller runs within the call.
  bool isReady = isCallAfterPrepareUI ? IsOnStartCalled() : IsOnAwakeCalled();
  if (isReady && IsActiveAndEnabled()) {
    action();
  } else {
    mDelayedActionHelper.Post(std::move(action));
  }
}

void BaseUtilityController::InvokeOnMainThread(Action action) { MainThread::Invoke(std::move(action)); }
void BaseUtilityController::InvokeOnBackgroundThread(Action action) {
  BackgroundThread::Invoke(std::move(action));
}

AnyAsset BaseUtilityController::GetAsset(const std::string& assetName, AssetLoader loader) {
  AnyAsset asset = AssetManager::GetInstance()->GetAsset(assetName, loader);
  // One entry for each successful call, not for each name: an asset that was fetched twice is
  // released twice.
  if (asset.has_value()) mLoadedAssets.push_back(assetName);
  return asset;
}

void BaseUtilityController::GetAssetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                                          std::function<void(const AnyAsset&)> completeAction,
                                          Action errorAction, Action downloadingAction) {
  auto complete = [this, assetName, completeAction = std::move(completeAction)](const AnyAsset& asset) {
    // Noted before completeAction runs, so that an UnloadAssets called in there gives this
    // reference back too.
    mLoadedAssets.push_back(assetName);
    completeAction(asset);
  };
  AssetManager::GetInstance()->GetAssetAsync(assetName, loader, isLocalAsset, *this, std::move(complete),
                                             std::move(errorAction), std::move(downloadingAction));
}

SpritePtr BaseUtilityController::GetSpriteFromAtlas(const std::string& spriteName, AtlasType atlasType) {
  if (spriteName.empty()) return nullptr;
  // Each call that gets the atlas holds one more reference to it, even if the atlas has no such
  // sprite.
  auto atlas = GetAsset<Atlas>(std::string(GetDescription(atlasType)));
  return atlas ? atlas->Get(spriteName) : nullptr;
}

void BaseUtilityController::GetSpriteFromAtlasAsync(const std::string& spriteName, AtlasType atlasType,
                                                    bool isLocalAsset,
                                                    std::function<void(SpritePtr)> completeAction,
                                                    Action errorAction, Action downloadingAction) {
  if (spriteName.empty()) return errorAction();
  auto complete = [spriteName,
                   completeAction = std::move(completeAction)](const std::shared_ptr<Atlas>& atlas) {
    completeAction(atlas ? atlas->Get(spriteName) : nullptr);
  };
  GetAssetAsync<Atlas>(std::string(GetDescription(atlasType)), isLocalAsset, complete, std::move(errorAction),
                       std::move(downloadingAction));
}

// A little later, so that the screen that takes over may ask for the same things before they are let go.
void BaseUtilityController::UnloadAssets() {
  if (mLoadedAssets.empty()) return;
  // The exchange empties the list at once, so a second call before the next frame releases nothing
  // twice. The names move into the action, which doesn't touch the controller, as that may be gone
  // by then.
  MainThread::InvokeInNextFrame([names = std::exchange(mLoadedAssets, {})] {
    for (const std::string& name : names) AssetManager::GetInstance()->RemoveAssetRef(name);
  });
}

Node* BaseUtilityController::CreatePrefab(const std::string& prefabName, Node* parent,
                                          bool isCanvasRequired) {
  return AssetManager::GetInstance()->CreatePrefab(prefabName, parent, isCanvasRequired);
}

void BaseUtilityController::ThrowMissingPrefab(const std::string& prefabName, Node* node) {
  // A node without the wanted component is of no use to the caller, who never gets to see it, so
  // it is removed before the throw.
  if (node) node->Destroy();
  throw LayoutError(node ? "the template " + prefabName + " lacks its component"
                         : "there is no template " + prefabName);
}

void BaseUtilityController::ThrowMissing(std::string_view name, const std::string& type) const {
  throw LayoutError("there is no " + type + " at \"" + std::string(name) + "\" below " + GetNode().GetPath());
}

// Enters the controller in its activity's list, or in that of the singletons if there is no
// activity, and also in the list of the nearest fragment above it. The application object joins
// neither.
void BaseUtilityController::FindOwners() {
  if (GetKind() == ControllerKind::APP) return;
  if (GetKind() == ControllerKind::ACTIVITY) {
    // An activity is its own owner and so stands in its own list. The cast goes sideways, from one
    // base class to another.
    mActivity = dynamic_cast<ControllerOwner*>(this);
  } else if (Node* activity = GetNode().GetRoot().FindChild("Activity")) {
    mActivity = activity->GetComponent<ControllerOwner>();
  }
  (mActivity ? mActivity->mSubControllers : sSingletonControllers).Add(*this);
  if (GetKind() == ControllerKind::ACTIVITY || GetKind() == ControllerKind::FRAGMENT) return;
  // Starts at the parent and stops at the first fragment: for a view in fragment A that lies
  // within fragment B, only A is the owner. Activities on the way are passed over.
  for (Node* node = GetNode().GetParent(); node && !mFragment; node = node->GetParent()) {
    auto* owner = node->GetComponent<ControllerOwner>();
    // A ControllerOwner must also be a BaseUtilityController, or else this cast throws
    // std::bad_cast.
    if (owner && dynamic_cast<BaseUtilityController&>(*owner).GetKind() == ControllerKind::FRAGMENT) {
      mFragment = owner;
    }
  }
  if (mFragment) mFragment->mSubControllers.Add(*this);
}

void BaseUtilityController::OnAwake() {
  sAllControllers.Add(*this);
  FindOwners();
}

// What was posted before the start isn't left to the next frame: nobody sees the view without it.
void BaseUtilityController::OnResume() {
  // If it is inactive the posts stay queued, and OnEnabled runs them with whatever else is due.
  if (IsActiveAndEnabled()) mDelayedActionHelper.ExecutePosts();
}
void BaseUtilityController::OnEnabled() { mDelayedActionHelper.Execute(); }
void BaseUtilityController::OnUpdate() { mDelayedActionHelper.Execute(); }

void BaseUtilityController::OnDestroyed() {
  LeaveRegistry();
  UnloadAssets();
}

// Runs twice in an ordinary life, from OnDestroyed and from the destructor, and also asks lists
// that the controller never joined. Removing one that isn't listed must therefore stay harmless.
void BaseUtilityController::LeaveRegistry() {
  sAllControllers.Remove(*this);
  sSingletonControllers.Remove(*this);
  if (mActivity) mActivity->mSubControllers.Remove(*this);
  if (mFragment) mFragment->mSubControllers.Remove(*this);
}
