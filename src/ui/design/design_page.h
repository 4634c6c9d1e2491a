#pragma once

#include "engine/image.h"
#include "ui/base_layout.h"
#include "ui/design/design_piece_list.h"
#include "ui/widgets/color_picker_view.h"
#include "ui/widgets/pivot_view.h"
#include "ui/widgets/slider_view.h"

// One colour of a design: a button that shows it, one that copies it, and one that puts the copied colour here.
class DesignColorLayout final : public BaseLayout {
 public:
  Child<DefaultButton> btnColor{this, "ColorButton"}, btnCopy{this, "CopyButton"},
      btnPaste{this, "PasteButton"};

  void SetColor(const Text& color);

 private:
  Child<Image> imgColorButtonBg{this, "ColorButton/Bg"};
};

// A page of a LayeredDesignEditor: a layer's pieces, its colours and, where it can be moved, its place, size and angle.
// The classes of pages say which layer of which design that is.
class DesignPage : public BaseLayout,
                   public ColorPickerView::Listener,
                   public PivotView::Listener,
                   public SliderView::Listener {
 public:
  static inline const Event<> EVENT_DESIGN_CHANGED;
  static inline std::string sLastCopiedColor;  // for all pages, while an editor is open

  void SetPieces(DesignPieceList::Pieces pieces) { lvPieces->SetPieces(std::move(pieces)); }
  void Refresh() { Post({this, &DesignPage::ShowDesign}); }  // as it is now

  void SetListeners() override;
  void PrepareUi() override;
  void OnColorChanged(const Color& color) override;
  void OnColorSaved(const Color& color) override;
  void OnColorCanceled(const Color& initialColor) override;
  void OnPivotChanged(Vec2 pivot) override;
  void OnSliderValueChange(SliderView& view, float value) override;

 protected:
  struct Placement {
    Pivot& pivot;
    int &size, &angle;
  };

  virtual Text GetPieceKey() const = 0;
  virtual void SetPiece(const Ref<DesignPiece>& piece) = 0;
  virtual int GetColorCount() const = 0;
  virtual Text GetColor(int index) const = 0;
  virtual void SetColor(int index, const Text& color) = 0;
  virtual std::optional<Placement> GetPlacement() { return {}; }
  virtual bool IsCenteredAnew() const { return true; }  // when another piece is chosen
  virtual void RefreshColors();

  Child<Node> trColorList{this, "Colors/List"};

 private:
  void ShowDesign();
  void Choose(const Ref<DesignPiece>& piece);
  void Copy(int index);
  void Paste(int index);
  void ShowPicker(int index);
  void ChangeColor(const Color& color);

  Child<DesignPieceList> lvPieces{this, "Bottom/List"};
  Child<ColorPickerView> colorPickerView{this, "Colors/ColorPickerView"};
  OptionalChild<PivotView> pivotView{this, "PivotView"};
  OptionalChild<SliderView> svSize{this, "Size/Slider"}, svAngle{this, "Rotation/Slider"};
  OptionalChild<TextView> tvSize{this, "Size/Text"}, tvAngle{this, "Rotation/Text"};

  std::vector<Handle<DesignColorLayout>> mColorLayouts;
  int mChangingColorIndex = 0;
};
