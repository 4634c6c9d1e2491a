/*
 * Both views keep their list in SetData and, through Post, start the motion with a count and a
 * callback that fills a given node for a given index. The callback reads mItems when it runs, so
 * the list has to stay in the view.
 */
#include "ui/widgets/carousel_view.h"

#include "engine/rectangle.h"
#include "model/collection/item_records.h"
#include "ui/widgets/item_slot.h"

REGISTER(CarouselView, View);
REGISTER(MultipleItemCarouselView, BaseController).Needs<Rectangle>();

void CarouselView::AssignObjects() {
  View::AssignObjects();
  mMotion.Remember(*rtItem1, *rtItem2);
}

void CarouselView::SetData(std::vector<Ref<Item>> items) {
  mItems = std::move(items);
  Post([this] {
    mMotion.Start(int(mItems.size()),
                  [this](Node& slot, int index) { ShowItem(slot, mItems[size_t(index)].get()); });
  });
}

void MultipleItemCarouselView::AssignObjects() {
  BaseController::AssignObjects();
  mMotion.Remember(*rtBlock1, *rtBlock2);
}

void MultipleItemCarouselView::SetData(std::vector<Ref<Item>> items, int blockItemCount) {
  mItems = std::move(items);
  // At least 1, since the count of blocks is divided by it.
  mBlockItemCount = std::max(blockItemCount, 1);
  Post([this] {
    // Rounds up, so that a partly filled last block counts too: 7 items in blocks of 3 make (7 +
    // 2) / 3 = 3.
    int blockCount = (int(mItems.size()) + mBlockItemCount - 1) / mBlockItemCount;
    mMotion.Start(blockCount, [this](Node& block, int index) { ShowBlock(block, index); });
  });
}

void MultipleItemCarouselView::ShowBlock(Node& block, int blockIndex) {
  for (int i = 0; i < mBlockItemCount; i++) {
    Node* slot = block.FindChild(mBlockItemCount == 1 ? "Item" : "Item" + std::to_string(i + 1));
    size_t index = size_t(blockIndex * mBlockItemCount + i);
    // With 7 items in blocks of 3, block 2 covers the indices 6 to 8; 7 and 8 lie past the end and
    // get null.
    if (slot) ShowItem(*slot, index < mItems.size() ? mItems[index].get() : nullptr);
  }
}
