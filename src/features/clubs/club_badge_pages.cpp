#include "features/clubs/club_badge_pages.h"

#include "core/tools/layout_extension.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "net/servers.h"
#include "ui/widgets/club_badge_layout.h"

REGISTER(ClubBadgePage, DesignPage);
REGISTER(ClubBadgeBorderLayout, ClubBadgePage);
REGISTER(ClubBadgePatternLayout, ClubBadgePage);
REGISTER(ClubBadgeIconLayout, ClubBadgePage);
REGISTER(ClubBadgeInventoryLayout, OwnedDesignsLayout);

// ---- How the pieces look in the lists: as a badge that has nothing else

class ClubBadgePieceRow : public DesignPieceRow {
 protected:
  virtual void SetPiece(ClubBadge& badge, const Ref<ClubBadgePiece>& piece) const = 0;

 private:
  void ShowPicture(const DesignPiece& piece) override {
    const Ref<ClubBadge> badge = ClubBadge::CreateDefault();
    badge->borderColor1 = "#E8EFFC";
    badge->patternColor1 = "#1E56D8";
    badge->patternColor2 = "#BFD9FF";
    auto shown = std::make_shared<ClubBadgePiece>();
    shown->key = piece.key;
    SetPiece(*badge, shown);
    clubBadgeLayout->SetData(badge);
  }

  Child<ClubBadgeLayout> clubBadgeLayout{this, "ClubBadgeLayout"};
};

class ClubBadgeBorderListItemLayout final : public ClubBadgePieceRow {
  void SetPiece(ClubBadge& badge, const Ref<ClubBadgePiece>& piece) const override {
    badge.border = piece;
    badge.pattern = nullptr;
  }
};
class ClubBadgePatternListItemLayout final : public ClubBadgePieceRow {
  void SetPiece(ClubBadge& badge, const Ref<ClubBadgePiece>& piece) const override { badge.pattern = piece; }
};
class ClubBadgeIconListItemLayout final : public DesignPieceRow {
  void ShowPicture(const DesignPiece& piece) override {
    imageView->SetVisible(!piece.key.empty());
    if (!piece.key.empty()) imageView->SetImage(piece.key);
  }

  Child<AddressableImageView> imageView{this, "ImageView"};
};

REGISTER(ClubBadgePieceRow, DesignPieceRow);
REGISTER(ClubBadgeBorderListItemLayout, ClubBadgePieceRow);
REGISTER(ClubBadgePatternListItemLayout, ClubBadgePieceRow);
REGISTER(ClubBadgeIconListItemLayout, DesignPieceRow);

// ---- What I own

void ClubBadgeInventoryLayout::SetListeners() {
  OwnedDesignsLayout::SetListeners();
  btnSelect->SetOnClickAction({this, &ClubBadgeInventoryLayout::SelectCentered});
}

void ClubBadgeInventoryLayout::SetClubBadges(const std::vector<Ref<ClubBadge>>& clubBadges) {
  mClubBadges = clubBadges;
  Post({this, &ClubBadgeInventoryLayout::Build});
}

void ClubBadgeInventoryLayout::Build() {
  const float SIZE = 680;
  for (const Ref<ClubBadge>& badge : mClubBadges)
    SetSize(ClubBadgeLayout::Create(srList->GetContent(), badge), SIZE, SIZE);
}

void ClubBadgeInventoryLayout::SelectCentered() {
  const size_t index = size_t(srList->GetCentered());
  if (!GetClub() || index >= mClubBadges.size()) return;
  auto request = std::make_shared<ChangeClubBadgeRequest>();
  request->inventoryItemId = mClubBadges[index]->inventoryItemId;
  request->clubId = GetClub()->id;
  SendApiRequest(request, Progress::SHOWN);
}
