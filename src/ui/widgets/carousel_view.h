#pragma once

#include <vector>

#include "model/values.h"
#include "ui/view.h"
#include "ui/widgets/carousel_motion.h"

struct Item;

// Items of the collection that pass by, one at a time, in "Item1" and "Item2" (see ShowItem).
class CarouselView final : public View {
 public:
  void SetData(std::vector<Ref<Item>> items);
  void AssignObjects() override;

 private:
  Child<Node> rtItem1{this, "Item1"}, rtItem2{this, "Item2"};
  std::vector<Ref<Item>> mItems;
  CarouselMotion mMotion{*this};
};

// The same with several items at once, in "Block1" and "Block2": each has an "Item", or "Item1" to "ItemN".
class MultipleItemCarouselView final : public BaseController {
 public:
  void SetData(std::vector<Ref<Item>> items, int blockItemCount);
  void AssignObjects() override;

 private:
  void ShowBlock(Node& block, int blockIndex);

  Child<Node> rtBlock1{this, "Block1"}, rtBlock2{this, "Block2"};
  std::vector<Ref<Item>> mItems;
  int mBlockItemCount = 1;
  CarouselMotion mMotion{*this};
};
