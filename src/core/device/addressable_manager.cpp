/*
 * Loads assets by name and fetches the remote ones from an asset server. The answer to a season
 * check starts the fetching: a server is chosen, its catalogue loaded and its content downloaded,
 * with OnUpdate moving this on from state to state. A server that fails is blocked and another one
 * tried, until the download succeeds or GiveUp ends the attempt. Loads that miss a remote asset
 * during the download wait in mPendingActions and are repeated on either outcome.
 */
#include "core/device/addressable_manager.h"

#include <algorithm>
#include <cstdio>

#include "common/random.h"
#include "core/controller/ears.h"
#include "core/device/exception_manager.h"
#include "core/device/preference_helper.h"
#include "core/device/project_settings.h"
#include "core/device/remote_content.h"
#include "core/tools/localization_utils.h"
#include "engine/platform.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/rewards/responses.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"

REGISTER_MANAGER(AddressableManager);

namespace {

const int FAST_PING = 100;  // ms; servers below it share the players

std::string GetUserCountryCode() {
  const User* user = GetUser();
  Ref<Country> country = user ? user->GetCountry() : nullptr;
  return country ? country->countryCode : "";
}

// "3.4MB / 120.0MB", with the decimal sign of the device's language.
std::string GetSizeText(int64_t downloaded, int64_t total) {
  // 1 << 20 is 1048576 bytes, so 3670016 bytes come out as 3.5MB.
  const double MEBIBYTE = 1 << 20;
  char text[64];
  std::snprintf(text, sizeof text, "%.1fMB / %.1fMB", double(downloaded) / MEBIBYTE,
                double(total) / MEBIBYTE);
  std::string result = text;
  if (LocalizationUtils::GetCultureInfo() == std::string("tr-TR")) std::ranges::replace(result, '.', ',');
  return result;
}

}  // namespace

AddressableManager::AddressableManager() = default;
// Stands here because a unique_ptr can only delete a RemoteContent whose full class is known.
AddressableManager::~AddressableManager() = default;

void AddressableManager::OnStart() {
  BaseManager::OnStart();
  // Sent again when a remote catalogue has loaded, so listeners have to cope with hearing it more
  // than once.
  SendEvent(EVENT_LOCAL_ADDRESSABLE_GET_READY);
}

// ---- Loading by name

AssetHandle AddressableManager::GetSync(const std::string& assetName, AssetLoader loader) {
  AssetHandle handle;
  if (assetName.empty()) return handle;
  handle.mLoad = std::make_shared<AssetHandle::Load>();
  // If the loader sets no asset, the handle keeps an empty value, which GetAsync takes as not
  // found.
  Guarded("AddressableManager.GetSync", [&] { handle.mLoad->asset = loader(assetName); });
  mAsyncOperationHandles.push_back(handle);
  return handle;
}

// The loading itself happens at once; only the report of its result waits for the next frame. An
// empty name and the start of a wait are reported before this returns.
void AddressableManager::GetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                                  std::function<void(const AssetHandle&)> completeAction, Action errorAction,
                                  Action downloadingAction) {
  AssetHandle handle = GetSync(assetName, loader);
  if (!handle.IsValid()) return errorAction();
  bool isFound = handle.GetAsset().has_value();
  if (!isFound) Release(handle);
  if (!isFound && !isLocalAsset && mIsDownloading) {
    // The repeat gets an empty downloading action, which it does not reach: mIsDownloading is
    // cleared before the pending actions run.
    mPendingActions.push_back(
        [=, this] { GetAsync(assetName, loader, isLocalAsset, completeAction, errorAction, {}); });
    return downloadingAction();
  }
  InvokeActionInNextFrame([=, this] {
    if (!isFound) return errorAction();
    // Everything may have been released meanwhile.
    completeAction(handle.IsValid() ? handle : GetSync(assetName, loader));
  });
}

void AddressableManager::Release(const AssetHandle& handle) {
  if (!handle.IsValid()) return;
  *handle.mLoad = {{}, false};
  // Copies of a handle share one Load, so marking it invalid above also invalidates the copy held
  // in this list.
  std::erase_if(mAsyncOperationHandles, [](const AssetHandle& held) { return !held.IsValid(); });
}

void AddressableManager::ReleaseAll() {
  L::E("AddressableManager.ReleaseAll: ", mAsyncOperationHandles.size());
  // The list is emptied first, because Release erases from it and would otherwise disturb this
  // loop.
  for (const AssetHandle& handle : std::exchange(mAsyncOperationHandles, {})) Release(handle);
  SendEvent(EVENT_ALL_ASSETS_RELEASED);
}

void AddressableManager::ExecutePendingActions() {
  // Taken out of the member first, so a load that has to wait again joins a new list and not the
  // one being walked.
  for (const Action& load : std::exchange(mPendingActions, {})) load();
}

// ---- The choice of a server

void AddressableManager::Hear(Ears& on) {
  on(&AddressableManager::HandleInitData);
  // The servers have to be known by now; without them the attempt ends in EVENT_INIT_FAILED.
  on([this](const CheckSeasonResponse&) { StartRemoteAddressable(); });
}

void AddressableManager::HandleInitData(const GetInitDataRequest& request,
                                        const GetInitDataResponse& response) {
  // An empty list leaves the servers known so far in place.
  if (request.isRequestSendingFromSplash && !response.assetServers.empty())
    mAssetServers = response.assetServers;
}

void AddressableManager::StartRemoteAddressable() {
  // Stays set through all retries, so another season answer cannot start a second attempt beside
  // the first.
  if (mIsInitializing) return;
  L::E("AddressableManager.StartRemoteAddressable");
  mIsInitializing = true;
  if (mAssetServers.empty()) return GiveUp(EVENT_INIT_FAILED);
  // The server of the last successful download is tried first, which spares measuring the pings.
  SelectServer(PreferenceHelper::GetConnectedAssetServer());
  if (mSelectedAssetServer) return LoadRemoteCatalog();
  sMeasurePings(mAssetServers, [this] {
    if (SelectBestAssetServer()) return LoadRemoteCatalog();
    ExceptionManager::sSendErrorEvent(
        "AddressableManager.StartRemoteAddressable failed: ping measurement done but could not find a valid "
        "asset server");
    GiveUp(EVENT_INIT_FAILED);
  });
}

void AddressableManager::SelectServer(const Ref<AssetServer>& server) {
  mSelectedAssetServer = server;
  // Changed together with the server, so that the address in use belongs to the server that a
  // failure blocks.
  ASSET_SERVER_URL = server ? PrepareAssetServerUrl(server->url) : "";
}

// One of the fast ones, so that these share the players; or else the fastest; or the master, whose ping nobody
// has to know.
Ref<AssetServer> AddressableManager::FindBestAssetServer() const {
  std::vector<Ref<AssetServer>> fast;
  Ref<AssetServer> best, master;
  for (const Ref<AssetServer>& server : mAssetServers) {
    if (server->isBlocked) continue;
    if (server->isMaster && !master) master = server;
    // A ping of -1 keeps a server out of the comparison, but the master has been noted before this
    // check.
    if (server->mostPing == -1) continue;
    if (server->mostPing < FAST_PING) fast.push_back(server);
    if (!best || server->mostPing < best->mostPing) best = server;
  }
  // With pings of 40, 80 and 150 one of the first two is drawn; with 150 and 220 it is the 150.
  if (!fast.empty()) return fast[size_t(Random::ForSpreading().Int(int(fast.size())))];
  return best ? best : master;
}

bool AddressableManager::SelectBestAssetServer() {
  SelectServer(FindBestAssetServer());
  if (mSelectedAssetServer) {
    L::E("AddressableManager.FindBestAssetServer: ", ASSET_SERVER_URL);
    return true;
  }
  ExceptionManager::sSendErrorEvent(
      "AddressableManager download failed: tried all asset servers but download failed, user country: " +
      GetUserCountryCode());
  return false;
}

// Adds a scheme only if there is none, then the folder, the environment, the version and the
// platform. The url should not end in a slash, since the folder brings its own.
std::string PrepareAssetServerUrl(const std::string& url) {
  std::string address = url.starts_with("http://") || url.starts_with("https://") ? url : "http://" + url;
  address += "/asset/";
  address += ProjectSettings::GetAddressableEnvType() == EnvType::PROD ? "prod/" : "test/";
  address += std::to_string(ProjectSettings::ADDRESSABLE_VERSION);
  return address + (Platform::GetDevice() == Device::IOS ? "/iOS" : "/Android");
}

// ---- The download

void AddressableManager::LoadRemoteCatalog() {
  L::E("AddressableManager.LoadRemoteCatalog");
  mRemoteContent = std::make_unique<RemoteContent>(ASSET_SERVER_URL);
}

void AddressableManager::OnUpdate() {
  BaseManager::OnUpdate();
  // There is a RemoteContent only while a catalogue or download is under way.
  if (!mRemoteContent) return;
  switch (mRemoteContent->Advance()) {
    case RemoteContent::State::LOADING:
      return;
    case RemoteContent::State::LOADED:
      return OnRemoteCatalogLoaded();
    case RemoteContent::State::DOWNLOADING:
      return TellProgress();
    case RemoteContent::State::CATALOGUE_FAILED:
      L::E("AddressableManager.HandleLoadRemoteCatalogFail failed: ", ASSET_SERVER_URL);
      // Dropped before the retry, so that the next update does not advance the failed content
      // again.
      mRemoteContent.reset();
      return RetryWithDifferentAssetServer(EVENT_CATALOG_UPDATE_FAILED);
    case RemoteContent::State::DOWNLOAD_FAILED:
      return FinishDownload(false);
    case RemoteContent::State::DONE:
      return FinishDownload(true);
  }
}

void AddressableManager::OnRemoteCatalogLoaded() {
  L::E("AddressableManager.OnRemoteCatalogLoaded");
  // Everything loaded so far is let go before the download starts; the ready event below tells
  // listeners that they can load again.
  ReleaseAll();
  mRemoteContent->StartDownload("remote");
  SendEvent(EVENT_LOCAL_ADDRESSABLE_GET_READY);  // who loads now has what the device had already
  SendEvent(EVENT_DOWNLOAD_STARTED);
  mIsDownloading = true;
}

void AddressableManager::TellProgress() {
  int64_t downloaded = mRemoteContent->GetDownloadedSize(), total = mRemoteContent->GetTotalSize();
  // Without a known total there is no percentage, and dividing by it would fail.
  if (total <= 0) return;
  auto percent = float(100.0 * double(downloaded) / double(total));
  SendEvent(EVENT_DOWNLOAD_ASSET_BYTE_INFO_CHANGED, percent, GetSizeText(downloaded, total));
}

void AddressableManager::FinishDownload(bool isSuccess) {
  // Reads the sizes from mRemoteContent, so it has to come before the reset.
  TellProgress();
  mRemoteContent.reset();
  if (!isSuccess) {
    L::E("AddressableManager.DownloadAssets failed: ", ASSET_SERVER_URL);
    return RetryWithDifferentAssetServer(EVENT_DOWNLOAD_FAILED);
  }
  L::E("AddressableManager is ready");
  // Cleared before the event and the pending loads, so that an asset still missing is reported as
  // an error and not queued again.
  mIsInitializing = mIsDownloading = false;
  mIsDownloaded = true;
  PreferenceHelper::SetConnectedAssetServer(mSelectedAssetServer);
  SendEvent(EVENT_DOWNLOAD_FINISHED);
  ExecutePendingActions();
}

void AddressableManager::RetryWithDifferentAssetServer(const Event<>& failure) {
  L::E("AddressableManager.RetryWithDifferentAssetServer");
  // Blocked servers are passed over in the next choice, so each failure leaves fewer to try and
  // the retries come to an end.
  if (mSelectedAssetServer) mSelectedAssetServer->isBlocked = true;
  if (SelectBestAssetServer()) return InvokeActionInNextFrame({this, &AddressableManager::LoadRemoteCatalog});
  GiveUp(failure);
}

void AddressableManager::GiveUp(const Event<>& failure) {
  // The flags go first, so the pending loads end in success or error instead of waiting again.
  // Here they run before the event, after a finished download behind it.
  mIsInitializing = mIsDownloading = mIsDownloaded = false;
  ExecutePendingActions();
  SendEvent(failure);
}
