#pragma once

#include "engine/image.h"
#include "ui/view.h"

// A copy of a template by its name: things of the collection that move. Like the picture of an
// AddressableImageView, it is the one last asked for, whatever arrives when.
class AddressablePrefabView final : public View {
 public:
  using CompleteAction = std::function<void(Node* instance)>;  // null: for an empty name

  static AddressablePrefabView& Create(Node& parent, const std::string& key, bool isLocalAsset, float width,
                                       float height, CompleteAction onComplete = {}, Action onError = {},
                                       const std::string& defaultKey = "");

  // A prefab that may have to be downloaded. Until it is there, and when it fails, the default template is
  // seen, else the default picture.
  void SetPrefab(const std::string& prefabName, CompleteAction onComplete = {}, Action onError = {},
                 Action onDownloading = {}, const std::string& defaultImage = "",
                 const std::string& defaultPrefabName = "");
  // A prefab that ships with the game.
  void SetLocalPrefab(const std::string& prefabName, CompleteAction onComplete = {}, Action onError = {},
                      Action onDownloading = {}, const std::string& defaultImage = "");
  void SetSprite(SpritePtr sprite);  // in the instance's place
  Node* GetInstance() const { return mLoadedGameObject.Get(); }

  bool isClearImageOnAwake = true;

  void AssignObjects() override;

 private:
  struct Fallback {
    std::string image, prefab;
  };
  void Load(const std::string& prefabName, bool isLocal, const CompleteAction& onComplete,
            const Action& onError, const Action& onDownloading, const Fallback& fallback);
  void Instantiate(const Prefab& prefab, const CompleteAction& onComplete);
  bool ShowDefault(const Fallback& fallback, const CompleteAction& onComplete);
  void Clear();

  Child<Image> image{this, ""};
  Handle<Node> mLoadedGameObject;
  int mRequest = 0;
};
