/*
 * Loads assets through the loader it is given and keeps a handle to each until it is released.
 * GetAsync loads just as early as GetSync does and puts off only the report to the next frame.
 */
#include "core/addressable_manager.h"

#include "engine/log.h"

REGISTER_MANAGER(AddressableManager);

void AddressableManager::OnStart() {
  BaseManager::OnStart();
  SendEvent(EVENT_LOCAL_ADDRESSABLE_GET_READY);
}

AssetHandle AddressableManager::GetSync(const std::string& assetName, AssetLoader loader) {
  AssetHandle handle;
  if (assetName.empty()) return handle;
  handle.mLoad = std::make_shared<AssetHandle::Load>();
  Guarded("AddressableManager.GetSync", [&] { handle.mLoad->asset = loader(assetName); });
  mAsyncOperationHandles.push_back(handle);
  return handle;
}

AssetHandle AddressableManager::GetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                                         std::function<void(const AnyAsset&)> completeAction,
                                         Action errorAction, Action downloadingAction) {
  AssetHandle handle = GetSync(assetName, loader);
  if (!handle.IsValid()) {
    // For an empty name this runs before GetAsync returns, not in the next frame.
    errorAction();
    return handle;
  }
  // Holds the asset itself, not the handle, so a Release in between doesn't change which action
  // runs.
  InvokeActionInNextFrame([asset = handle.GetAsset(), completeAction, errorAction] {
    if (asset.has_value()) {
      completeAction(asset);
    } else {
      errorAction();
    }
  });
  return handle;
}

void AddressableManager::Release(const AssetHandle& handle) {
  if (!handle.IsValid()) return;
  *handle.mLoad = {{}, false};
  std::erase_if(mAsyncOperationHandles, [](const AssetHandle& held) { return !held.IsValid(); });
}

void AddressableManager::ReleaseAll() {
  L::E("AddressableManager.ReleaseAll: ", mAsyncOperationHandles.size());
  // The list is emptied first, since Release erases from it and would otherwise disturb this loop.
  for (const AssetHandle& handle : std::exchange(mAsyncOperationHandles, {})) Release(handle);
  SendEvent(EVENT_ALL_ASSETS_RELEASED);
}
