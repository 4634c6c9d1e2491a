#pragma once

#include "features/collection/skins/skin_inventory_layout.h"
#include "features/collection/skins/skin_pages.h"
#include "features/collection/skins/skin_pre_designed_layout.h"
#include "model/collection/responses.h"

// The workshop for skins, which are seen in matches where all are equally strong: the player designs and buys them here, and
// chooses which to wear.
class SkinFragment final : public LayeredDesignEditor {
 public:
  enum Tab { TAB_PATTERN, TAB_BORDER, TAB_ICON, TAB_PRE_DESIGNED, TAB_INVENTORY };

  // If the player says yes.
  static void Buy(const Skin& skin, const List<int>& productIds, float price, PriceType priceType);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void RefreshDesign() override;
  void Buy() override;
  void HandleSkinItems(const GetSkinItemsResponse& response);
  void HandleImported(const GetCustomSkinPropertyResponse& response);

  Child<SkinLayout> skinLayout{this, "PreviewContainer/SkinLayout"};
  Child<DefaultButton> btnPreviewOptions{this, "PreviewContainer/OptionsButton"};
  Child<SkinBorderLayout> borderLayout{this, "BorderLayout"};
  Child<SkinPatternLayout> patternLayout{this, "PatternLayout"};
  Child<SkinIconLayout> iconLayout{this, "IconLayout"};
  Child<SkinPreDesignedLayout> preDesignedLayout{this, "PreDesignedLayout"};
  Child<SkinInventoryLayout> inventoryLayout{this, "InventoryLayout"};

  const Ref<Skin> mSkin = std::make_shared<Skin>();  // the design in the editor
  std::vector<Ref<Skin>> mSkins;                     // the player's
  std::vector<Ref<SkinPiece>> mPatterns, mBorders, mIcons;
};
