/*
 * Declares the editor pages for a skin's pattern, border and icon, which answer the questions of
 * DesignPage from one Skin. SetSkin has to come first, since the pages use mSkin without a check.
 * The Skin is shared and not copied, so an edit on one page is seen by whoever else holds it.
 */
#pragma once

#include "ui/design/design_page.h"

// What the pages of the SkinFragment edit of its design.
class SkinPage : public DesignPage {
 public:
  void SetSkin(const Ref<Skin>& skin) { mSkin = skin; }

 protected:
  Ref<Skin> mSkin;
};

class SkinPatternLayout final : public SkinPage {
 private:
  // An empty key means that no pattern is chosen.
  Text GetPieceKey() const override { return mSkin->pattern ? mSkin->pattern->key : Text(); }
  void SetPiece(const Ref<DesignPiece>& piece) override;
  int GetColorCount() const override { return mSkin->GetPatternColorCount(); }
  Text GetColor(int index) const override { return mSkin->GetPatternColor(index); }
  void SetColor(int index, const Text& color) override { mSkin->SetPatternColor(color, index); }
  std::optional<Placement> GetPlacement() override;
};

// Unlike the other two, it doesn't override GetPlacement.
class SkinBorderLayout final : public SkinPage {
 private:
  Text GetPieceKey() const override { return mSkin->border ? mSkin->border->key : Text(); }
  void SetPiece(const Ref<DesignPiece>& piece) override;
  int GetColorCount() const override { return mSkin->GetBorderColorCount(); }
  Text GetColor(int index) const override { return mSkin->GetBorderColor(index); }
  void SetColor(int index, const Text& color) override { mSkin->SetBorderColor(color, index); }
};

// An icon has no ground, whose colour would be the first. One with variants has a grid of them in place of the colours.
class SkinIconLayout final : public SkinPage {
 private:
  Text GetPieceKey() const override { return mSkin->icon ? mSkin->icon->key : Text(); }
  void SetPiece(const Ref<DesignPiece>& piece) override;
  int GetColorCount() const override { return mSkin->GetIconColorCount(); }
  // Index 0 of the page is colour 1 of the icon. SetColor has to shift by the same one, or an edit
  // would land on another colour than the one shown.
  Text GetColor(int index) const override { return mSkin->GetIconColor(index + 1); }
  void SetColor(int index, const Text& color) override { mSkin->SetIconColor(color, index + 1); }
  std::optional<Placement> GetPlacement() override;
  void RefreshColors() override;

  Child<Node> trGrid{this, "Colors/Grid"};
};
