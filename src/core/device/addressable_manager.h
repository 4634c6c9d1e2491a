#pragma once

#include <functional>
#include <memory>

#include "core/controller/base_manager.h"
#include "core/device/asset.h"

struct AssetServer;
struct GetInitDataRequest;
struct GetInitDataResponse;
class RemoteContent;

// Where assets come from. What ships with the game is there at once; the rest comes from an asset server, one
// of those that the data of the start names:
//   1. The server of the last successful download is taken again. Without one all are pinged, and one of the
//   fast ones is chosen.
//   2. Its catalogue is loaded. What has been loaded so far is released, so that all is read anew.
//   3. What the device lacks is downloaded. Loads that need it wait until then.
//   4. A server that fails is blocked and the next one has its turn. When there is none left, what waits fails.
class AddressableManager final : public BaseManager<AddressableManager> {
 public:
  static inline const Event<> EVENT_DOWNLOAD_STARTED;
  // In every frame of a download: percent, and a text of sizes.
  static inline const Event<float, std::string> EVENT_DOWNLOAD_ASSET_BYTE_INFO_CHANGED;
  static inline const Event<> EVENT_DOWNLOAD_FINISHED;
  static inline const Event<> EVENT_DOWNLOAD_FAILED;
  static inline const Event<> EVENT_ALL_ASSETS_RELEASED;
  static inline const Event<> EVENT_LOCAL_ADDRESSABLE_GET_READY;  // assets can be loaded
  static inline const Event<> EVENT_INIT_FAILED;                  // there is no server to ask
  static inline const Event<> EVENT_CATALOG_UPDATE_FAILED;

  static inline std::string ASSET_SERVER_URL;  // of the selected server; empty while there is none

  // At once. Not valid for an empty name; without an asset when there is none.
  AssetHandle GetSync(const std::string& assetName, AssetLoader loader);
  // Completes or fails at this manager's next update. What is neither local nor shipped waits for the end of
  // the download first, of which downloadingAction tells at once.
  void GetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                std::function<void(const AssetHandle&)> completeAction, Action errorAction,
                Action downloadingAction);
  void Release(const AssetHandle& handle);
  void ReleaseAll();

  // What the answer to the season's check sets off. Without any server nobody waits for a download from then on.
  void StartRemoteAddressable();
  bool IsInitializing() const { return mIsInitializing; }
  bool IsDownloading() const { return mIsDownloading; }
  bool IsDownloaded() const { return mIsDownloaded; }

  // Fills in the servers' pings, then calls `done`. Who pings fills this in.
  static inline void (*sMeasurePings)(const List<Ref<AssetServer>>& servers, Action done) =
      [](const List<Ref<AssetServer>>&, Action done) { done(); };

  AddressableManager();
  ~AddressableManager() override;
  void OnStart() override;
  void OnUpdate() override;
  void Hear(Ears& on) override;

 private:
  void HandleInitData(const GetInitDataRequest& request, const GetInitDataResponse& response);
  void SelectServer(const Ref<AssetServer>& server);
  Ref<AssetServer> FindBestAssetServer() const;
  bool SelectBestAssetServer();
  void LoadRemoteCatalog();
  void OnRemoteCatalogLoaded();
  void TellProgress();
  void FinishDownload(bool isSuccess);
  void RetryWithDifferentAssetServer(const Event<>& failure);
  void GiveUp(const Event<>& failure);
  void ExecutePendingActions();

  std::vector<Action> mPendingActions;  // loads that wait for the download
  List<Ref<AssetServer>> mAssetServers;
  std::vector<AssetHandle> mAsyncOperationHandles;
  Ref<AssetServer> mSelectedAssetServer;
  std::unique_ptr<RemoteContent> mRemoteContent;  // of the selected server, while it is under way
  bool mIsInitializing = false;                   // from the choice of a server to the end of the download
  bool mIsDownloading = true;                     // also before the first download
  bool mIsDownloaded = false;
};

// The address of a server's assets for this build and platform.
std::string PrepareAssetServerUrl(const std::string& url);
