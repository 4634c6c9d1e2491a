#pragma once

#include "ui/design/design_piece_list.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/skin_layout.h"

// Ready-made skins on sale, which only the text on them makes one's own.
class SkinPreDesignedLayout final : public BaseLayout {
 public:
  void SetItems(DesignPieceList::Pieces items);  // of which the first is chosen
  void Refresh() { skinLayout->Refresh(); }

  void SetListeners() override;

 private:
  void Select(const Ref<DesignPiece>& item);

  Child<DesignPieceList> lvItems{this, "Bottom/List"};
  Child<SkinLayout> skinLayout{this, "SkinLayout"};
  Child<PriceLayout> priceLayout{this, "DoneButton/PriceLayout"};
  Child<DefaultButton> btnDone{this, "DoneButton"};

  Ref<DesignPiece> mSelectedSkin;
  const Ref<Skin> mSkin = std::make_shared<Skin>();
};
