#pragma once

#include <memory>
#include <string>

#include "engine/math.h"

class Texture;

// A named part of a texture. Pixels are canvas units; in the world PIXELS_PER_UNIT of them make one unit.
struct Sprite {
  static constexpr float PIXELS_PER_UNIT = 48;

  std::string name;
  std::shared_ptr<Texture> texture;
  Rect place;   // in pixels of the texture, from its top left corner
  Rect border;  // left, bottom, right, top: what a nine-slice keeps unstretched

  Vec2 GetSize() const { return place.Size(); }
  Rect GetUv() const;  // x, y: the upper left corner
};
using SpritePtr = std::shared_ptr<const Sprite>;

// sprites/NAME.png, once in memory for all who hold it. Throws when there is none.
SpritePtr LoadPicture(const std::string& name);

// Sprites that were baked together: atlases/NAME.txt and its pages.
class Atlas {
 public:
  // Once in memory for all who hold it. Throws when there is none.
  static std::shared_ptr<Atlas> Load(const std::string& name);
  SpritePtr Get(const std::string& sprite) const;  // null when there is none

 private:
  struct Content;
  static std::shared_ptr<Atlas> Read(const std::string& file);

  std::shared_ptr<Content> mContent;
};

// The engine's own short way to a sprite for layouts: "name" of the UI atlas, "Atlas/name", or
// sprites/name.png. Loaded once and kept. Null, with one line in the log, when there is none.
SpritePtr FindSprite(const std::string& name);
