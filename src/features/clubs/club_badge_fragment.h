#pragma once

#include "features/clubs/club_badge_pages.h"
#include "ui/widgets/club_badge_layout.h"

struct GetClubBadgeItemsResponse;

// The workshop for the badge of my club: those who run it design and buy a new one here, or take one that they own.
class ClubBadgeFragment final : public LayeredDesignEditor {
 public:
  enum Tab { TAB_BORDER, TAB_PATTERN, TAB_ICON, TAB_INVENTORY };

  ClubBadgeFragment();

  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnTabSelect(int index) override;

 private:
  void RefreshDesign() override;
  void Buy() override;
  void HandleItems(const GetClubBadgeItemsResponse& response);
  void ShowMyClub();
  PriceType GetPriceType() const;

  Child<ClubBadgeLayout> clubBadgeLayout{this, "PreviewContainer/ClubBadgeLayout"};
  Child<ClubBadgeBorderLayout> borderLayout{this, "BorderLayout"};
  Child<ClubBadgePatternLayout> patternLayout{this, "PatternLayout"};
  Child<ClubBadgeIconLayout> iconLayout{this, "IconLayout"};
  Child<ClubBadgeInventoryLayout> inventoryLayout{this, "InventoryLayout"};

  const Ref<ClubBadge> mClubBadge;  // the design in the editor
};
