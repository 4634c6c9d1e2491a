#pragma once

#include "engine/shine.h"
#include "ui/widgets/carousel_view.h"
#include "ui/widgets/text_view.h"

struct EmojiType;

// The emojis of a family, which pass by five at a time.
class EmojiBoxView final : public View {
 public:
  static EmojiBoxView& Create(Node& parent, const EmojiType* emojiType, bool isShineAnimEnabled);
  void SetData(const EmojiType* emojiType, bool isShineAnimEnabled);

 private:
  Child<Shine> shine{this, "Bg"};
  Child<TextView> tvTitle{this, "Title"};
  Child<MultipleItemCarouselView> carouselView{this, "MultipleItemCarouselView"};
};
