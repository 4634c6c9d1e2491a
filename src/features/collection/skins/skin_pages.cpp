/*
 * Connects the pages of the design editor with the pattern, border and icon of one Skin. A chosen
 * piece is written straight into the shared mSkin, and the pages for pattern and icon also hand
 * out its pivot, size and angle. The rows further down draw the pieces in the lists, with the
 * default colours and not those of the edited skin.
 */
#include "features/collection/skins/skin_pages.h"

#include "ui/widgets/skin_layout.h"

REGISTER(SkinPage, DesignPage);
REGISTER(SkinPatternLayout, SkinPage);
REGISTER(SkinBorderLayout, SkinPage);
REGISTER(SkinIconLayout, SkinPage);

namespace {

// The cast isn't checked, so these pages must be given SkinPieces. A null piece stays null.
Ref<SkinPiece> AsSkinPiece(const Ref<DesignPiece>& piece) {
  return std::static_pointer_cast<SkinPiece>(piece);
}

}  // namespace

void SkinPatternLayout::SetPiece(const Ref<DesignPiece>& piece) { mSkin->SetPattern(AsSkinPiece(piece)); }
void SkinBorderLayout::SetPiece(const Ref<DesignPiece>& piece) { mSkin->SetBorder(AsSkinPiece(piece)); }
void SkinIconLayout::SetPiece(const Ref<DesignPiece>& piece) { mSkin->SetIcon(AsSkinPiece(piece)); }

std::optional<DesignPage::Placement> SkinPatternLayout::GetPlacement() {
  return Placement{mSkin->patternPivot, mSkin->patternSize, mSkin->patternAngle};
}

std::optional<DesignPage::Placement> SkinIconLayout::GetPlacement() {
  return Placement{mSkin->iconPivot, mSkin->iconSize, mSkin->iconAngle};
}

void SkinIconLayout::RefreshColors() {
  SkinPage::RefreshColors();
  const float SIZE = 150;
  const int count = mSkin->GetIconVariantCount();
  // Just one of the two is shown: the colours with 0 or 1 variants, the grid from 2 on.
  trColorList->SetActive(count < 2);
  trGrid->SetActive(count > 1);
  // Without this the variants of the icon before would stay in the grid.
  for (Node* old : trGrid->GetChildren()) old->Destroy();
  // Variants count from 1: a count of 3 gives the keys 1, 2 and 3, a count of 1 gives none.
  for (int i = 1; count > 1 && i <= count; i++) {
    auto& variant = AddressableImageView::Create(*trGrid, mSkin->GetIconKey(i), SIZE, SIZE);
    variant.SetOnClickAction([this, i] {
      mSkin->iconVariant = i;
      SendEvent(EVENT_DESIGN_CHANGED);
    });
  }
}

// ---- How the pieces look in the lists

class SkinPieceRow : public DesignPieceRow {
 protected:
  explicit SkinPieceRow(Skin::Colors& colors) : mColors(colors) {}

 private:
  void ShowPicture(const DesignPiece& piece) override {
    auto& skinPiece = static_cast<const SkinPiece&>(piece);
    std::vector<SkinLayersLayout::Layer> layers;
    // Layers count from 1 too, and the same number picks the colour. An empty key leaves the list
    // of layers empty, and a piece with variants gets white in place of the default colours.
    for (int i = 1; !piece.key.empty() && i <= skinPiece.layerCount; i++)
      layers.push_back({skinPiece.GetKey(i), skinPiece.variantCount > 1 ? "#FFFFFF" : mColors[i]});
    lyLayers->Show(layers);
  }

  Child<SkinLayersLayout> lyLayers{this, "Layers"};
  Skin::Colors& mColors;
};

struct SkinPatternListItemLayout final : SkinPieceRow {
  SkinPatternListItemLayout() : SkinPieceRow(Skin::DEFAULT_PATTERN_COLORS) {}
};
struct SkinBorderListItemLayout final : SkinPieceRow {
  SkinBorderListItemLayout() : SkinPieceRow(Skin::DEFAULT_BORDER_COLORS) {}
};
struct SkinIconListItemLayout final : SkinPieceRow {
  SkinIconListItemLayout() : SkinPieceRow(Skin::DEFAULT_ICON_COLORS) {}
};
class SkinPreDesignedListItemLayout final : public DesignPieceRow {
  void ShowPicture(const DesignPiece& piece) override { imageView->SetImage(piece.key); }

  Child<AddressableImageView> imageView{this, "ImageView"};
};

REGISTER(SkinPieceRow, DesignPieceRow);
REGISTER(SkinPatternListItemLayout, SkinPieceRow);
REGISTER(SkinBorderListItemLayout, SkinPieceRow);
REGISTER(SkinIconListItemLayout, SkinPieceRow);
REGISTER(SkinPreDesignedListItemLayout, DesignPieceRow);
