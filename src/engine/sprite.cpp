#include "engine/sprite.h"

#include <sstream>
#include <unordered_map>
#include <vector>

#include "engine/assets.h"
#include "engine/log.h"
#include "engine/texture.h"

Rect Sprite::GetUv() const {
  float width = float(texture->GetWidth()), height = float(texture->GetHeight());
  return {place.x / width, place.y / height, place.width / width, place.height / height};
}

struct Atlas::Content {
  std::unordered_map<std::string, SpritePtr> sprites;
};

namespace {

// What somebody still holds is not read again.
template <class T, class F>
std::shared_ptr<T> Share(const std::string& file, F&& load) {
  static auto& loaded = *new std::unordered_map<std::string, std::weak_ptr<T>>();
  std::weak_ptr<T>& known = loaded[Assets::GetPath(file)];
  std::shared_ptr<T> asset = known.lock();
  if (!asset) known = asset = load(file);
  return asset;
}

}  // namespace

SpritePtr LoadPicture(const std::string& name) {
  return Share<const Sprite>("sprites/" + name + ".png", [&name](const std::string& file) {
    auto sprite = std::make_shared<Sprite>(Sprite{name, Texture::FromPng(file)});
    sprite->place = {0, 0, float(sprite->texture->GetWidth()), float(sprite->texture->GetHeight())};
    return sprite;
  });
}

std::shared_ptr<Atlas> Atlas::Load(const std::string& name) {
  return Share<Atlas>("atlases/" + name + ".txt", Read);
}

std::shared_ptr<Atlas> Atlas::Read(const std::string& file) {
  auto content = std::make_shared<Content>();
  std::vector<std::shared_ptr<Texture>> pages;
  std::istringstream lines(Assets::Read(file));
  std::string line;
  for (int number = 1; std::getline(lines, line); number++) {
    std::istringstream words(line);
    std::string kind;
    if (!(words >> kind)) continue;
    if (kind == "page") {
      std::string page;
      words >> page;
      // Sprites' edges are repeated for two pixels around them: halved more often, they would mix with their
      // neighbours.
      pages.push_back(Texture::FromPng("atlases/" + page, 2));
    } else {
      auto sprite = std::make_shared<Sprite>();
      Rect &p = sprite->place, &b = sprite->border;
      size_t page = 0;
      words >> sprite->name >> page >> p.x >> p.y >> p.width >> p.height >> b.x >> b.y >> b.width >> b.height;
      bool isInside = words && page < pages.size() && p.x >= 0 && p.y >= 0 &&
                      p.Max().x <= float(pages[page]->GetWidth()) &&
                      p.Max().y <= float(pages[page]->GetHeight());
      if (kind != "sprite" || !isInside) {
        throw std::runtime_error(file + ":" + std::to_string(number) + ": not a line of an atlas");
      }
      sprite->texture = pages[page];
      content->sprites[sprite->name] = sprite;
    }
  }
  auto atlas = std::make_shared<Atlas>();
  atlas->mContent = content;
  return atlas;
}

SpritePtr Atlas::Get(const std::string& sprite) const {
  auto found = mContent->sprites.find(sprite);
  return found == mContent->sprites.end() ? nullptr : found->second;
}

namespace {

const char* const UI_ATLAS = "AaUIAtlas";

struct Kept {
  int edition = 0;  // of the assets
  std::unordered_map<std::string, SpritePtr> sprites;
  std::unordered_map<std::string, std::shared_ptr<Atlas>> atlases;
};

SpritePtr LoadSprite(const std::string& name,
                     std::unordered_map<std::string, std::shared_ptr<Atlas>>& atlases) {
  if (Assets::Exists("sprites/" + name + ".png")) return LoadPicture(name);
  size_t slash = name.find('/');
  std::string atlasName = slash == std::string::npos ? UI_ATLAS : name.substr(0, slash);
  auto& atlas = atlases[atlasName];
  if (!atlas) atlas = Atlas::Load(atlasName);
  return atlas->Get(slash == std::string::npos ? name : name.substr(slash + 1));
}

}  // namespace

SpritePtr FindSprite(const std::string& name) {
  static auto& kept = *new Kept();
  if (kept.edition != Assets::GetEdition()) kept = {Assets::GetEdition(), {}, {}};
  const auto [entry, isNew] = kept.sprites.try_emplace(name);
  SpritePtr& sprite = entry->second;
  if (isNew) {
    Guarded("FindSprite", [&] {
      sprite = LoadSprite(name, kept.atlases);
      if (!sprite) Log::Write(LogType::WARNING, "there is no sprite " + name);
    });
  }
  return sprite;
}
