#pragma once

#include <functional>

#include "core/asset.h"
#include "core/base_manager.h"

// Where assets come from. At present all of them ship with the game, so there is nothing to wait for.
class AddressableManager final : public BaseManager<AddressableManager> {
 public:
  static inline const int EVENT_DOWNLOAD_STARTED = GetNewEventId();
  static inline const int EVENT_DOWNLOAD_ASSET_BYTE_INFO_CHANGED =
      GetNewEventId();  // float percent, text of sizes
  static inline const int EVENT_DOWNLOAD_FINISHED = GetNewEventId();
  static inline const int EVENT_DOWNLOAD_FAILED = GetNewEventId();
  static inline const int EVENT_ALL_ASSETS_RELEASED = GetNewEventId();
  static inline const int EVENT_LOCAL_ADDRESSABLE_GET_READY =
      GetNewEventId();  // assets can be loaded from now on
  static inline const int EVENT_INIT_FAILED = GetNewEventId();
  static inline const int EVENT_CATALOG_UPDATE_FAILED = GetNewEventId();

  // At once. Not valid for an empty name; without an asset when there is none.
  AssetHandle GetSync(const std::string& assetName, AssetLoader loader);
  // Either action runs at this manager's next update. Assets that ship with the game are local: they never
  // wait for the download, of which downloadingAction tells.
  AssetHandle GetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                       std::function<void(const AnyAsset&)> completeAction, Action errorAction,
                       Action downloadingAction);
  void Release(const AssetHandle& handle);
  void ReleaseAll();

  bool IsDownloading() const { return false; }
  bool IsDownloaded() const { return true; }

  void OnStart() override;

 private:
  std::vector<AssetHandle> mAsyncOperationHandles;
};
