#pragma once

#include "model/clubs/records.h"
#include "ui/design/layered_design_editor.h"

// What the pages of the ClubBadgeFragment edit of its design.
class ClubBadgePage : public DesignPage {
 public:
  void SetClubBadge(const Ref<ClubBadge>& clubBadge) { mClubBadge = clubBadge; }

 protected:
  static Ref<ClubBadgePiece> AsPiece(const Ref<DesignPiece>& piece) {
    return std::static_pointer_cast<ClubBadgePiece>(piece);
  }

  Ref<ClubBadge> mClubBadge;

 private:
  bool IsCenteredAnew() const override { return false; }
};

class ClubBadgeBorderLayout final : public ClubBadgePage {
 private:
  Text GetPieceKey() const override { return mClubBadge->border ? mClubBadge->border->key : Text(); }
  void SetPiece(const Ref<DesignPiece>& piece) override { mClubBadge->border = AsPiece(piece); }
  int GetColorCount() const override { return 1; }
  Text GetColor(int) const override { return mClubBadge->borderColor1; }
  void SetColor(int, const Text& color) override { mClubBadge->borderColor1 = color; }
};

class ClubBadgePatternLayout final : public ClubBadgePage {
 private:
  Text GetPieceKey() const override { return mClubBadge->GetPatternKey(); }
  void SetPiece(const Ref<DesignPiece>& piece) override { mClubBadge->pattern = AsPiece(piece); }
  int GetColorCount() const override { return 2; }
  Text GetColor(int index) const override {
    return index ? mClubBadge->patternColor2 : mClubBadge->patternColor1;
  }
  void SetColor(int index, const Text& color) override {
    (index ? mClubBadge->patternColor2 : mClubBadge->patternColor1) = color;
  }
  std::optional<Placement> GetPlacement() override {
    return Placement{mClubBadge->patternPivot, mClubBadge->patternSize, mClubBadge->patternAngle};
  }
};

class ClubBadgeIconLayout final : public ClubBadgePage {
 private:
  Text GetPieceKey() const override { return mClubBadge->GetIconKey(); }
  void SetPiece(const Ref<DesignPiece>& piece) override { mClubBadge->icon = AsPiece(piece); }
  int GetColorCount() const override { return 1; }
  Text GetColor(int) const override { return mClubBadge->iconColor1; }
  void SetColor(int, const Text& color) override { mClubBadge->iconColor1 = color; }
  std::optional<Placement> GetPlacement() override {
    return Placement{mClubBadge->iconPivot, mClubBadge->iconSize, mClubBadge->iconAngle};
  }
};

// The badges that I own. One tap puts the one in the middle on my club.
class ClubBadgeInventoryLayout final : public OwnedDesignsLayout {
 public:
  ClubBadgeInventoryLayout() : OwnedDesignsLayout(0.3f) {}

  void SetClubBadges(const std::vector<Ref<ClubBadge>>& clubBadges);

  void SetListeners() override;

 private:
  void Build();
  void RefreshButtons() override { btnSelect->SetVisible(true); }
  void HideButtons() override { btnSelect->SetVisible(false); }
  void SelectCentered();

  Child<DefaultButton> btnSelect{this, "SelectButton"};

  std::vector<Ref<ClubBadge>> mClubBadges;
};
