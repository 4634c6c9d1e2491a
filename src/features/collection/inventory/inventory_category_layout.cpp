/*
 * Makes a titled section under a parent node and returns it, so that the caller can fill its list.
 */
#include "features/collection/inventory/inventory_category_layout.h"

REGISTER(InventoryCategoryLayout, BaseLayout);

InventoryCategoryLayout& InventoryCategoryLayout::Create(Node& parent, const std::string& title,
                                                         const std::string& color) {
  auto& category = CreatePrefab<InventoryCategoryLayout>(&parent);
  category.tvTitle->SetText(title);
  // The color "green" picks the sprite inventory_category_title_green.
  category.imgBg->SetSprite(category.GetSpriteFromAtlas("inventory_category_title_" + color, AtlasType::UI));
  return category;
}
