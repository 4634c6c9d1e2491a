#include "features/shop/bundles/choose_one_grid_item_layout.h"

#include "core/tools/number_extension.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"

REGISTER(ChooseOneGridItemLayout, BaseLayout);

ChooseOneGridItemLayout& ChooseOneGridItemLayout::Create(Node& parent, const BundleItem& item) {
  auto& cell = CreatePrefab<ChooseOneGridItemLayout>(&parent);
  cell.tvCount->SetText(item.count == 1 ? "x1" : ToShortenedString(item.count));
  if (item.GetProductType() == ProductType::ACCESSORY)
    cell.ivIcon->SetImage(item.GetItem()->accessory->key + "_ui");
  else
    cell.ivIcon->SetSprite(cell.GetSpriteFromAtlas(item.GetProductType()->GetSmallIconName(), AtlasType::UI));
  return cell;
}
