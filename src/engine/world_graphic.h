#pragma once

#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/math.h"
#include "engine/painter.h"

// What the camera sees. It is drawn from back to front by
//   1. its sorting layer, in the order given to SetLayers
//   2. its order within the layer
//   3. the depth (z) of its node: the farthest first
//   4. its age
class WorldGraphic : public Component {
 public:
  WorldGraphic();
  ~WorldGraphic() override;

  // From back to front, once for the game. A name that isn't among them counts as the first.
  static void SetLayers(std::vector<std::string> names);
  const std::string& GetLayer() const { return mLayer; }
  void SetLayer(const std::string& name);
  int GetOrder() const { return mOrder; }
  void SetOrder(int order) { mOrder = order; }

  const Color& GetColor() const { return mColor; }
  void SetColor(const Color& color) { mColor = color; }
  void SetAlpha(float alpha) { mColor.a = alpha; }
  Effect& GetEffect() { return mEffect; }
  void SetGrey(float grey) { mEffect.grey = grey; }
  void SetAdditive(bool isAdditive) { mEffect.isAdditive = isAdditive; }
  void SetMaskUse(MaskUse use) { mMaskUse = use; }  // how it takes the WorldMasks

  virtual void Draw(Painter& painter) = 0;
  // From the space that it draws in to the world: the node's.
  virtual Affine GetSpace() const;

  static void PaintAll(Painter& painter, const Affine& worldToScreen);

  void CopyFrom(const Component& other) override;

 private:
  std::string mLayer;
  int mLayerIndex = 0, mOrder = 0;
  Color mColor;
  Effect mEffect;
  MaskUse mMaskUse = MaskUse::IGNORED;
};

inline std::span<const char* const> AttributeNames(MaskUse*) {
  static constexpr const char* names[] = {"ignored", "inside", "outside"};
  return names;
}
