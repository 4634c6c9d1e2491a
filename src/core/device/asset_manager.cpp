/*
 * Shares loaded assets by name and counts who uses them, so that one load can serve many. A
 * request goes to the cache first, then to a load under way, and only then to AddressableManager.
 * mCachedAssets holds what has arrived with its count, mLoads the requests still waiting, which
 * Complete or Fail takes out together. Templates come through the same cache, and their canvases
 * are stacked by sorting order.
 */
#include "core/device/asset_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "engine/canvas.h"
#include "engine/log.h"

REGISTER(AssetManager, Component);

namespace {

Handle<AssetManager> sInstance;

// The sorting orders of pages and widgets, and of dialogs. What must lie above any dialog has 9999 or more.
struct Band {
  int first, end;
};
const Band PAGES{100, 1000}, DIALOGS{1000, 9999};

}  // namespace

AssetManager& AssetManager::InitSingleton() {
  if (!sInstance) {
    Node& node = Node::Create("AssetManager");
    node.SurviveSceneChanges();
    sInstance = node.AddComponent<AssetManager>();
  }
  return *sInstance;
}

AssetManager::AssetManager() = default;
AssetManager::~AssetManager() = default;

void AssetManager::Created() {
  // When the source lets go of everything, the entries go too, and with them their counts: later
  // requests load afresh.
  mEars = std::make_unique<Ears>(*this, ControllerKind::MANAGER);
  (*mEars)(AddressableManager::EVENT_ALL_ASSETS_RELEASED, [this] { mCachedAssets.clear(); });
}
void AssetManager::Destroyed() { mEars = nullptr; }

// ---- Assets

AssetManager::CachedAsset* AssetManager::FindCached(const std::string& assetName) {
  // An entry whose load has been released counts as absent. It is erased along with its count, so
  // that the next request starts from 0.
  auto cached = mCachedAssets.find(assetName);
  if (cached == mCachedAssets.end()) return nullptr;
  if (cached->second.handle.IsValid()) return &cached->second;
  mCachedAssets.erase(cached);
  return nullptr;
}

int AssetManager::GetRefCount(const std::string& assetName) const {
  auto cached = mCachedAssets.find(assetName);
  return cached == mCachedAssets.end() ? 0 : cached->second.refCount;
}

AnyAsset AssetManager::GetAsset(const std::string& assetName, AssetLoader loader) {
  CachedAsset* cached = FindCached(assetName);
  if (!cached) {
    auto& source = AddressableManager::InitSingleton();
    AssetHandle handle = source.GetSync(assetName, loader);
    if (!handle.GetAsset().has_value()) {
      source.Release(handle);
      return {};
    }
    cached = &mCachedAssets[assetName];
    cached->handle = handle;
  }
  cached->refCount++;
  return cached->handle.GetAsset();
}

void AssetManager::GetAssetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                                 BaseTemplateController& controller,
                                 std::function<void(const AnyAsset&)> completeAction, Action errorAction,
                                 Action downloadingAction) {
  if (assetName.empty()) return errorAction();
  if (CachedAsset* cached = FindCached(assetName)) {
    cached->refCount++;
    return completeAction(cached->handle.GetAsset());
  }
  auto& source = AddressableManager::InitSingleton();
  auto [load, isNew] = mLoads.try_emplace(assetName);
  // Entered before GetAsync is called, because that may report a download at once, and
  // TellOfDownload finds its listeners here. The last action is copied, not moved, as the lines
  // below may still call it.
  load->second.push_back({controller, std::move(completeAction), std::move(errorAction), downloadingAction});
  if (!isNew) {
    if (source.IsDownloading()) downloadingAction();
    return;
  }
  source.GetAsync(
      assetName, loader, isLocalAsset, [=, this](const AssetHandle& handle) { Complete(assetName, handle); },
      [=, this] { Fail(assetName); }, [=, this] { TellOfDownload(assetName); });
}

std::vector<AssetManager::Request> AssetManager::TakeRequests(const std::string& assetName) {
  // Taken out before any callback runs: one that asks for the same name again then can't alter the
  // list being walked.
  std::vector<Request> requests = std::move(mLoads[assetName]);
  mLoads.erase(assetName);
  return requests;
}

void AssetManager::Complete(const std::string& assetName, const AssetHandle& handle) {
  for (const Request& request : TakeRequests(assetName)) {
    if (!request.IsAlive()) continue;
    CachedAsset& cached = mCachedAssets[assetName];
    // Only the first reference stores the handle. If GetAsset loaded the name meanwhile and its
    // count is 1, two waiters raise it to 3 and the earlier handle stays.
    if (cached.refCount++ == 0) cached.handle = handle;
    Guarded("who asked for an asset", [&] { request.completeAction(handle.GetAsset()); });
  }
  // The asset may have been given up, or loaded at once by somebody else, while it was on its way.
  CachedAsset* cached = FindCached(assetName);
  if (!cached || cached->handle != handle) AddressableManager::InitSingleton().Release(handle);
}

void AssetManager::Fail(const std::string& assetName) {
  for (const Request& request : TakeRequests(assetName)) {
    if (request.IsAlive()) Guarded("who asked for an asset", request.errorAction);
  }
}

void AssetManager::TellOfDownload(const std::string& assetName) {
  // Walks a copy, since an action may request the same asset and lengthen the original.
  for (const Request& request : std::vector(mLoads[assetName])) {
    if (request.IsAlive()) Guarded("who waits for an asset", request.downloadingAction);
  }
}

void AssetManager::RemoveAssetRef(const std::string& assetName) {
  auto cached = mCachedAssets.find(assetName);
  // With two users the count goes from 2 to 1 and the asset stays; the next call reaches 0 and
  // releases it. An unknown name is ignored.
  if (cached == mCachedAssets.end() || --cached->second.refCount > 0) return;
  AddressableManager::InitSingleton().Release(cached->second.handle);
  mCachedAssets.erase(cached);
}

// ---- Templates

Node* AssetManager::CreatePrefab(const std::string& prefabName, Node* parent, bool isCanvasRequired) {
  auto prefab = CastAsset<Prefab>(GetAsset(prefabName, LoadAnyAsset<Prefab>));
  if (!prefab) return nullptr;
  Node& node = prefab->Instantiate(parent);
  // Must come before AddCanvas, which picks the band by the name's ending.
  node.SetName(prefabName);
  if (isCanvasRequired) AddCanvas(node);
  return &node;
}

// Above all others of its band, which close up: the numbers stay small however long the game runs.
void AssetManager::AddCanvas(Node& node) {
  const Band& band = node.GetName().ends_with("Dialog") ? DIALOGS : PAGES;
  std::erase(mCanvases, nullptr);
  std::vector<Canvas*> others;
  for (const Handle<Canvas>& canvas : mCanvases) {
    int order = canvas->GetSortingOrder();
    if (order >= band.first && order < band.end) others.push_back(canvas.Get());
  }
  std::stable_sort(others.begin(), others.end(), [](const Canvas* a, const Canvas* b) {
    return a->GetSortingOrder() < b->GetSortingOrder();
  });
  // Pages at 100, 103 and 107 become 100, 101 and 102, and the new one gets 103.
  int order = band.first;
  for (Canvas* canvas : others) canvas->SetSortingOrder(order++);

  Canvas& canvas = node.EnsureComponent<Canvas>();
  canvas.SetOverridingSorting(true);
  canvas.SetSortingOrder(order);
  mCanvases.push_back(canvas);
}
