/*
 * Turns an asset's name into the asset itself, with one overload per kind. The unused pointer
 * parameter only carries the type: LoadAnyAsset passes a null of the wanted kind, and overload
 * resolution picks the reader. Pictures, atlases and templates are looked up first, so that a
 * missing one gives null.
 */
#include "core/device/asset.h"

#include <map>

#include "engine/assets.h"
#include "engine/sound.h"
#include "engine/template.h"
#include "engine/typeface.h"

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

const Typeface* LoadAsset(const std::string& name, Typeface*) {
  const char* const CHINESE_JAPANESE_KOREAN = "fonts/NotoSansCJK-Bold.otf";
  // Several names share one file. A name outside this table gives null without a file being
  // opened.
  static const std::map<std::string, const char*> FILES = {
      {"Latin_SDF", "fonts/Rubik-Bold.ttf"},   {"Arabic_SDF", "fonts/Rubik-Bold.ttf"},
      {"Hebrew_SDF", "fonts/Rubik-Bold.ttf"},  {"Japanese_SDF", CHINESE_JAPANESE_KOREAN},
      {"Hangul_SDF", CHINESE_JAPANESE_KOREAN},
  };
  auto file = FILES.find(name);
  return file == FILES.end() ? nullptr : Typeface::Open(file->second);
}
