#pragma once

#include <memory>
#include <string>

#include "engine/graphic.h"

class Texture;

// Shows a whole texture, or any number of repetitions of it, still or moving: patterns behind screens,
// downloaded pictures.
class RawImage final : public Graphic {
 public:
  const std::shared_ptr<Texture>& GetTexture() const { return mTexture; }
  void SetTexture(std::shared_ptr<Texture> texture) { mTexture = std::move(texture); }
  void SetSpriteName(const std::string& name);  // of a single picture: sprites/NAME.png

  // Which part of the texture is seen, in texture sizes: {0.5, 0, 4, 3} starts halfway and repeats it 4 x 3
  // times.
  const Rect& GetPart() const { return mPart; }
  void SetPart(const Rect& part) { mPart = part; }
  void SetSpeed(Vec2 speed) {
    mSpeed = speed;
  }  // of the part, in texture sizes a second: the picture moves the other way

  void Draw(Painter& painter) override;
  void FrameUpdate() override;
  void CopyFrom(const Component& other) override;

 private:
  std::shared_ptr<Texture> mTexture;
  Rect mPart{0, 0, 1, 1};
  Vec2 mSpeed;
};
