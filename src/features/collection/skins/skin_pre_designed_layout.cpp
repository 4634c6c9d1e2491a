/*
 * Sells ready-made skins: the chosen item is put into the one mSkin that the preview shows, and
 * the done button buys that item.
 */
#include "features/collection/skins/skin_pre_designed_layout.h"

#include "core/tools/number_extension.h"
#include "features/collection/skins/skin_fragment.h"

REGISTER(SkinPreDesignedLayout, BaseLayout);

void SkinPreDesignedLayout::SetListeners() {
  BaseLayout::SetListeners();
  lvItems->OnChosen([this](const Ref<DesignPiece>& item) { Select(item); });
  btnDone->SetOnClickAction([this] {
    if (mSelectedSkin)
      SkinFragment::Buy(*mSkin, {mSelectedSkin->storeItemId}, mSelectedSkin->price, mSelectedSkin->priceType);
  });
}

void SkinPreDesignedLayout::SetItems(DesignPieceList::Pieces items) {
  // Taken before the move below, after which items can't be relied on.
  const Ref<DesignPiece> first = items.empty() ? nullptr : items[0];
  lvItems->SetPieces(std::move(items));
  skinLayout->SetData(mSkin);
  skinLayout->SetAvatarEditable(true);
  Select(first);
}

// A null item, as from an empty list, leaves the price as it was and the done button without
// effect.
void SkinPreDesignedLayout::Select(const Ref<DesignPiece>& item) {
  mSelectedSkin = item;
  mSkin->SetPreDesigned(static_cast<const PreDesignedSkin*>(item.get()));
  lvItems->Select(item);
  Refresh();
  if (item) priceLayout->SetData(item->priceType, ToStringFormatted(item->price));
}
