#include "ui/design/design_page.h"

#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "core/tools/ui_utils.h"
#include "ui/toast.h"

REGISTER(DesignColorLayout, BaseLayout);
REGISTER(DesignPage, BaseLayout);

void DesignColorLayout::SetColor(const Text& color) {
  const Color shown = UIUtils::HexToColor(color);
  const bool isBright = 0.3f * shown.r + 0.6f * shown.g + 0.1f * shown.b > 0.6f;
  imgColorButtonBg->SetColor(shown);
  btnColor->SetText(color);
  btnColor->SetTextColor(isBright ? "#1B2F5E" : "#FFFFFF");
}

void DesignPage::SetListeners() {
  BaseLayout::SetListeners();
  lvPieces->OnChosen([this](const Ref<DesignPiece>& piece) { Choose(piece); });
  for (Node* child : trColorList->GetChildren()) {
    const int index = int(mColorLayouts.size());
    auto& color = *child->GetComponent<DesignColorLayout>();
    color.btnColor->SetOnClickAction([this, index] { ShowPicker(index); });
    color.btnCopy->SetOnClickAction([this, index] { Copy(index); });
    color.btnPaste->SetOnClickAction([this, index] { Paste(index); });
    mColorLayouts.push_back(color);
  }
  colorPickerView->SetListener(this);
  if (!pivotView) return;
  pivotView->SetListener(this);
  svSize->SetListener(this);
  svAngle->SetListener(this);
}

void DesignPage::PrepareUi() {
  BaseLayout::PrepareUi();
  colorPickerView->Hide();
  if (svAngle) svAngle->SetThickness(10);
}

void DesignPage::ShowDesign() {
  lvPieces->ShowSelected(GetPieceKey());
  RefreshColors();
  std::optional<Placement> placement = GetPlacement();
  if (!placement) return;
  pivotView->SetPivot(placement->pivot.x, placement->pivot.y, false);
  svSize->SetValue(float(placement->size), false);
  svAngle->SetValue(float(placement->angle), false);
  tvSize->SetText(std::to_string(placement->size));
  tvAngle->SetText(std::to_string(placement->angle));
}

// Another piece is as large and as turned as the last.
void DesignPage::Choose(const Ref<DesignPiece>& piece) {
  SetPiece(piece);
  if (pivotView && IsCenteredAnew()) pivotView->Reset();
  lvPieces->Select(piece);
  RefreshColors();
  SendEvent(EVENT_DESIGN_CHANGED);
}

// ---- Colours

void DesignPage::RefreshColors() {
  colorPickerView->Hide();
  trColorList->SetActive(true);
  for (int i = 0; i < int(mColorLayouts.size()); i++) {
    DesignColorLayout& layout = *mColorLayouts[size_t(i)];
    layout.SetVisible(i < GetColorCount());
    if (i < GetColorCount()) layout.SetColor(GetColor(i));
  }
}

void DesignPage::Copy(int index) {
  Toast::Show(GetString(StringKey::CLUB_BADGE_FRAGMENT_COPY_MESSAGE));
  sLastCopiedColor = GetColor(index);
}

void DesignPage::Paste(int index) {
  if (sLastCopiedColor.empty()) return;
  Toast::Show(GetString(StringKey::CLUB_BADGE_FRAGMENT_PASTE_MESSAGE));
  SetColor(index, sLastCopiedColor);
  RefreshColors();
  SendEvent(EVENT_DESIGN_CHANGED);
}

void DesignPage::ShowPicker(int index) {
  mChangingColorIndex = index;
  trColorList->SetActive(false);
  colorPickerView->Show(UIUtils::HexToColor(GetColor(index)));
}

void DesignPage::ChangeColor(const Color& color) {
  SetColor(mChangingColorIndex, "#" + UIUtils::ColorToHex(color));
  SendEvent(EVENT_DESIGN_CHANGED);
}

void DesignPage::OnColorChanged(const Color& color) { ChangeColor(color); }

void DesignPage::OnColorSaved(const Color& color) {
  ChangeColor(color);
  RefreshColors();
}

void DesignPage::OnColorCanceled(const Color& initialColor) { OnColorSaved(initialColor); }

// ---- Place, size and angle

void DesignPage::OnPivotChanged(Vec2 pivot) {
  GetPlacement()->pivot = {pivot.x, pivot.y};
  SendEvent(EVENT_DESIGN_CHANGED);
}

void DesignPage::OnSliderValueChange(SliderView& view, float value) {
  const bool isSize = &view == svSize.Get();
  std::optional<Placement> placement = GetPlacement();
  (isSize ? placement->size : placement->angle) = int(value);
  (isSize ? tvSize : tvAngle)->SetText(std::to_string(int(value)));
  SendEvent(EVENT_DESIGN_CHANGED);
}
