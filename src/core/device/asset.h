#pragma once

#include <any>
#include <memory>
#include <string>

#include "engine/sprite.h"
#include "model/named_enum.h"

class Node;
class SoundClip;
class Typeface;

#define ATLAS_TYPES(V, T)                     \
  V(T, NONE, 0, "")                           \
  V(T, UI, 1, "AaUIAtlas")                    \
  V(T, PACK, 2, "AaPackAtlas")                \
  V(T, FLAG, 3, "AaFlagAtlas")                \
  V(T, TROPHY_BADGE, 4, "AaTrophyBadgeAtlas") \
  V(T, GAME, 5, "AaGameAtlas")                \
  V(T, BOX, 6, "AaBoxAtlas")                  \
  V(T, FAN, 7, "AaFanAtlas")                  \
  V(T, EVENT, 8, "AaEventAtlas")
NAMED_ENUM(AtlasType, ATLAS_TYPES)  // described by the atlas's name

// A template as an asset: it is there, and can be made any number of times.
struct Prefab {
  std::string name;
  Node& Instantiate(Node* parent) const;
};

// ---- Each kind of asset says how it is read. Null when there is none of that name; throws when it can't be
// read.
SpritePtr LoadAsset(const std::string& name, Sprite*);  // a picture of its own
std::shared_ptr<Atlas> LoadAsset(const std::string& name, Atlas*);
std::shared_ptr<SoundClip> LoadAsset(const std::string& name, SoundClip*);
std::shared_ptr<Prefab> LoadAsset(const std::string& name, Prefab*);
const Typeface* LoadAsset(const std::string& name, Typeface*);  // kept for good

// How code holds an asset of kind T: AssetPtr<Atlas> is a std::shared_ptr<Atlas>.
template <class T>
using AssetPtr = decltype(LoadAsset(std::string(), static_cast<T*>(nullptr)));

// An asset of any kind, for those who only pass it on; empty when there is none.
using AnyAsset = std::any;
using AssetLoader = AnyAsset (*)(const std::string& name);

template <class T>
AnyAsset LoadAnyAsset(const std::string& name) {
  AssetPtr<T> asset = LoadAsset(name, static_cast<T*>(nullptr));
  return asset ? AnyAsset(std::move(asset)) : AnyAsset();
}

// Null when there is none, or it is of another kind.
template <class T>
AssetPtr<T> CastAsset(const AnyAsset& asset) {
  const auto* held = std::any_cast<AssetPtr<T>>(&asset);
  return held ? *held : nullptr;
}

// One load of an asset. It holds the asset until it is released.
class AssetHandle {
 public:
  bool IsValid() const { return mLoad && mLoad->isHeld; }
  AnyAsset GetAsset() const { return IsValid() ? mLoad->asset : AnyAsset(); }
  bool operator==(const AssetHandle&) const = default;

 private:
  friend class AddressableManager;
  struct Load {
    AnyAsset asset;
    bool isHeld = true;
  };
  std::shared_ptr<Load> mLoad;
};
