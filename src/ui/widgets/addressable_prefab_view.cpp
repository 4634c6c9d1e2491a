/*
 * Puts an instance of a named prefab under the view's node, with an image for the time when there
 * is none. Load gives each request a number, and its callbacks do nothing once mRequest has moved
 * on. The default template and the real prefab both go through Instantiate, which removes the
 * previous instance and the picture first.
 */
#include "ui/widgets/addressable_prefab_view.h"

#include "core/tools/layout_extension.h"

REGISTER(AddressablePrefabView, View)
    .Needs<Image>()
    .Set("cleared", &AddressablePrefabView::isClearImageOnAwake);

AddressablePrefabView& AddressablePrefabView::Create(Node& parent, const std::string& key, bool isLocalAsset,
                                                     float width, float height, CompleteAction onComplete,
                                                     Action onError, const std::string& defaultKey) {
  auto& view = CreatePrefab<AddressablePrefabView>(&parent);
  // The size comes before the request, so onComplete finds the view at its size even if the prefab
  // is there at once.
  SetSize(view, width, height);
  if (isLocalAsset) {
    view.SetLocalPrefab(key, std::move(onComplete), std::move(onError));
  } else {
    view.SetPrefab(key, std::move(onComplete), std::move(onError), {}, "", defaultKey);
  }
  return view;
}

void AddressablePrefabView::AssignObjects() {
  View::AssignObjects();
  // A request made before this point may already show its default picture or the downloading sign,
  // which must stay.
  if (isClearImageOnAwake && mRequest == 0) SetSprite(nullptr);
}

void AddressablePrefabView::SetPrefab(const std::string& prefabName, CompleteAction onComplete,
                                      Action onError, Action onDownloading, const std::string& defaultImage,
                                      const std::string& defaultPrefabName) {
  Load(prefabName, false, onComplete, onError, onDownloading, {defaultImage, defaultPrefabName});
}

void AddressablePrefabView::SetLocalPrefab(const std::string& prefabName, CompleteAction onComplete,
                                           Action onError, Action onDownloading,
                                           const std::string& defaultImage) {
  Load(prefabName, true, onComplete, onError, onDownloading, {defaultImage, ""});
}

void AddressablePrefabView::Load(const std::string& prefabName, bool isLocal,
                                 const CompleteAction& onComplete, const Action& onError,
                                 const Action& onDownloading, const Fallback& fallback) {
  // Raised before the check for an empty name, so that an empty name also cancels what is under
  // way.
  int request = ++mRequest;
  Clear();
  if (prefabName.empty()) {
    if (onComplete) onComplete(nullptr);
    return;
  }
  // The lambda holds its own number but reads mRequest afresh: if A was request 1 and B is request
  // 2, a late A compares 1 with 2 and is dropped.
  auto isCurrent = [this, request] { return request == mRequest; };
  auto complete = [=, this](const std::shared_ptr<Prefab>& prefab) {
    if (isCurrent()) Instantiate(*prefab, onComplete);
  };
  auto fail = [=, this] {
    if (!isCurrent()) return;
    onError();
    // A default template is reported to onComplete like the real one. The callback can thus run
    // twice for one request, first with the default during a download, then with the prefab, and
    // must not hold on to the first node, which is destroyed by then.
    ShowDefault(fallback, onComplete);
  };
  auto download = [=, this] {
    if (!isCurrent()) return;
    onDownloading();
    if (!ShowDefault(fallback, onComplete)) SetSprite(GetSpriteFromAtlas("downloading", AtlasType::UI));
  };
  GetAssetAsync<Prefab>(prefabName, isLocal, complete, fail, download);
}

bool AddressablePrefabView::ShowDefault(const Fallback& fallback, const CompleteAction& onComplete) {
  if (!fallback.prefab.empty()) {
    // A default template that can't be found falls through to the default picture.
    if (auto prefab = GetAsset<Prefab>(fallback.prefab)) return Instantiate(*prefab, onComplete), true;
  }
  if (fallback.image.empty()) return false;
  SetSprite(GetAsset<Sprite>(fallback.image));
  return true;
}

void AddressablePrefabView::Instantiate(const Prefab& prefab, const CompleteAction& onComplete) {
  Clear();
  SetSprite(nullptr);
  mLoadedGameObject = prefab.Instantiate(&GetNode());
  if (onComplete) onComplete(mLoadedGameObject.Get());
}

void AddressablePrefabView::Clear() {
  if (mLoadedGameObject) mLoadedGameObject->Destroy();
  mLoadedGameObject = nullptr;
}

void AddressablePrefabView::SetSprite(SpritePtr sprite) {
  image->SetSprite(sprite);
  image->SetEnabled(sprite != nullptr);
}
