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

  // ---- Assets of the kinds in asset.h. Empty for an empty name, and when there is none.
  AnyAsset GetAsset(const std::string& assetName, AssetLoader loader);
  // Completes at once when the asset is there already, otherwise in a later frame.
  void GetAssetAsync(const std::string& assetName, AssetLoader loader, bool isLocalAsset,
                     BaseTemplateController& controller, std::function<void(const AnyAsset&)> completeAction,
                     Action errorAction, Action downloadingAction);
  void RemoveAssetRef(const std::string& assetName);
  int GetRefCount(const std::string& assetName) const;

  // ---- Templates. One with a canvas of its own lies above all older ones, and a dialog above all others.
  Node* CreatePrefab(const std::string& prefabName, Node* parent,
                     bool isCanvasRequired);  // null: there is none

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
  std::vector<Request> TakeRequests(const std::string& assetName);
  void Complete(const std::string& assetName, const AssetHandle& handle);
  void Fail(const std::string& assetName);
  void TellOfDownload(const std::string& assetName);
  void AddCanvas(Node& node);

  std::unique_ptr<Ears> mEars;
  std::map<std::string, CachedAsset> mCachedAssets;
  std::map<std::string, std::vector<Request>> mLoads;  // who waits for each that is under way
  std::vector<Handle<Canvas>> mCanvases;
};
