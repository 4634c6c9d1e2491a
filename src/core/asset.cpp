/*
 * Loads assets by name, one overload for each type; the unnamed pointer only picks the overload
 * and is never read. Sprites, atlases and prefabs are looked up first and give null when absent. A
 * prefab carries its name, from which Instantiate builds the node.
 */
#include "core/asset.h"

#include "engine/assets.h"
#include "engine/sound.h"
#include "engine/template.h"

Node& Prefab::Instantiate(Node* parent) const { return Templates::Instantiate(name, parent); }

SpritePtr LoadAsset(const std::string& name, Sprite*) {
  return Assets::Exists("sprites/" + name + ".png") ? LoadPicture(name) : nullptr;
}

std::shared_ptr<Atlas> LoadAsset(const std::string& name, Atlas*) {
  return Assets::Exists("atlases/" + name + ".txt") ? Atlas::Load(name) : nullptr;
}

std::shared_ptr<SoundClip> LoadAsset(const std::string& name, SoundClip*) { return SoundClip::Load(name); }

std::shared_ptr<Prefab> LoadAsset(const std::string& name, Prefab*) {
  return Templates::Exists(name) ? std::make_shared<Prefab>(Prefab{name}) : nullptr;
}
