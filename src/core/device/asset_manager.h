#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/controller/base_template_controller.h"
#include "core/device/asset.h"
#include "engine/action.h"
#include "engine/node.h"

class Canvas;
class Ears;
struct ControllerOwner;

// Loaded assets by name, and screens made from templates. Controllers use it through their own short ways
// (BaseUtilityController), which also give back what they asked for.
//
// How an asset lives:
//   1. The first who asks for a name has it loaded. Who asks meanwhile waits for the same load.
//   2. Each one who gets it counts as a reference. When the last is given back the asset is let go, and is
//      loaded again when somebody asks.
//   3. Who is destroyed while waiting hears nothing and counts nothing.
class AssetManager final : public Component {
 public:
  AssetManager();
  ~AssetManager() override;
  static AssetManager& InitSingleton();
  static AssetManager* GetInstance() { return &InitSingleton(); }  // made when it is first needed

  // ---- Assets of the kinds in asset.h. Null for an empty name, and when there is none.
  template <class T>
  AssetPtr<T> GetAsset(const std::string& assetName) {
    return CastAsset<T>(Get(assetName, LoadAnyAsset<T>));
  }
  // Completes at once when the asset is there already, otherwise in a later frame.
  template <class T>
  void GetAssetAsync(const std::string& assetName, bool isLocalAsset, BaseTemplateController& controller,
                     std::function<void(AssetPtr<T>)> completeAction, Action errorAction = {},
                     Action downloadingAction = {}) {
    auto complete = [completeAction](const AnyAsset& asset) { completeAction(CastAsset<T>(asset)); };
    GetAsync(assetName, LoadAnyAsset<T>, isLocalAsset,
             {controller, complete, errorAction, downloadingAction});
  }
  void RemoveAssetRef(const std::string& assetName);
  int GetRefCount(const std::string& assetName) const;

  // ---- Templates. One with a canvas of its own lies above all older ones, and a dialog above all others.
  Node* CreatePrefab(const std::string& prefabName, Node* parent,
                     bool isCanvasRequired);  // null: there is none
  // One that carries a T, and is named after it if nothing else is said. Throws when there is none.
  template <class T>
  T& CreatePrefab(const std::string& prefabName, Node* parent, bool isCanvasRequired) {
    Node* node = CreatePrefab(prefabName, parent, isCanvasRequired);
    T* component = node ? node->GetComponent<T>() : nullptr;
    if (!component) ThrowMissing(prefabName, node);
    return *component;
  }
  template <class T>
  T& CreatePrefab(Node* parent, bool isCanvasRequired) {
    return CreatePrefab<T>(ClassInfo::Of<T>().GetName(), parent, isCanvasRequired);
  }
  template <class T>
  void CreatePrefabAsync(bool isLocalAsset, Node& parent, BaseTemplateController& controller,
                         bool isCanvasRequired, std::function<void(T&)> completeAction,
                         Action errorAction = {}, Action downloadingAction = {}) {
    auto create = [=, this, parent = Handle<Node>(parent)](const std::shared_ptr<Prefab>&) {
      if (parent) completeAction(CreatePrefab<T>(parent.Get(), isCanvasRequired));
    };
    GetAssetAsync<Prefab>(ClassInfo::Of<T>().GetName(), isLocalAsset, controller, create, errorAction,
                          downloadingAction);
  }

  // A node with nothing but a T, named after it.
  template <class T>
  T& CreateController(bool isDontDestroyOnLoad, Node* parent) {
    Node& node = Node::Create(ClassInfo::Of<T>().GetName(), parent);
    if (isDontDestroyOnLoad) node.SurviveSceneChanges();
    return node.AddComponent<T>();
  }
  // Among the pages of an activity.
  template <class T>
  T& CreateFragment(ControllerOwner* activity) {
    return CreatePrefab<T>(FindParent(activity), true);
  }
  // Above an activity or fragment, with which it ends; without an owner it survives scene changes.
  template <class T>
  T& CreateDialog(ControllerOwner* owner) {
    T& dialog = CreateFragment<T>(owner);
    if (!dialog.GetNode().GetParent()) dialog.GetNode().SurviveSceneChanges();
    return dialog;
  }

  void Created() override;
  void Destroyed() override;

 private:
  struct CachedAsset {
    AssetHandle handle;
    int refCount = 0;
  };
  struct Request {
    Handle<BaseTemplateController> controller;
    std::function<void(const AnyAsset&)> completeAction;
    Action errorAction, downloadingAction;
    bool IsAlive() const { return controller && !controller->IsDestroyed(); }
  };

  CachedAsset* FindCached(const std::string& assetName);
  AnyAsset Get(const std::string& assetName, AssetLoader loader);
  void GetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset, Request request);
  std::vector<Request> TakeRequests(const std::string& assetName);
  void Complete(const std::string& assetName, const AssetHandle& handle);
  void Fail(const std::string& assetName);
  void TellOfDownload(const std::string& assetName);
  static Node* FindParent(ControllerOwner* owner);
  void AddCanvas(Node& node);
  [[noreturn]] static void ThrowMissing(const std::string& prefabName, Node* node);

  std::unique_ptr<Ears> mEars;
  std::map<std::string, CachedAsset> mCachedAssets;
  std::map<std::string, std::vector<Request>> mLoads;  // who waits for each that is under way
  std::vector<Handle<Canvas>> mCanvases;
};
