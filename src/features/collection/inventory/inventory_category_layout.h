#pragma once

#include "engine/image.h"
#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

// Rows of a kind under their title.
class InventoryCategoryLayout final : public BaseLayout {
 public:
  // `color` is that of its ground: green, blue, purp or yellow.
  static InventoryCategoryLayout& Create(Node& parent, const std::string& title, const std::string& color);

  Node& GetList() const { return *trListContent; }

 private:
  Child<Image> imgBg{this, "Title"};
  Child<TextView> tvTitle{this, "Title/Text"};
  Child<Node> trListContent{this, "List"};
};
