/*
 * Draws a badge as tinted layers whose image keys and colours come from the badge. SetData and
 * Refresh post Draw, which reads the badge when it runs, so changes made to it until then are
 * included. Without a badge, Draw leaves the picture as it is.
 */
#include "ui/widgets/club_badge_layout.h"

#include "core/tools/ui_utils.h"
#include "engine/rectangle.h"
#include "model/clubs/records.h"
#include "ui/widgets/layer_placement.h"

REGISTER(ClubBadgeLayout, BaseLayout);

ClubBadgeLayout& ClubBadgeLayout::Create(Node& parent, const Ref<ClubBadge>& clubBadge) {
  auto& layout = CreatePrefab<ClubBadgeLayout>(&parent);
  layout.SetData(clubBadge);
  return layout;
}

void ClubBadgeLayout::SetData(const Ref<ClubBadge>& clubBadge) {
  mClubBadge = clubBadge;
  Refresh();
}

void ClubBadgeLayout::Refresh() { Post({this, &ClubBadgeLayout::Draw}); }

void ClubBadgeLayout::Draw() {
  if (!mClubBadge) return;
  const ClubBadge& badge = *mClubBadge;
  const Ref<ClubBadgePiece>& border = badge.border;
  // The border piece also supplies the body and the overlay; without it these three layers are
  // hidden.
  Show(*ivBorder, border ? border->GetBgKey() : Text(), badge.borderColor1);
  Show(*ivBody, border ? border->GetBodyKey() : Text(), badge.patternColor1);
  Show(*ivPattern, badge.GetPatternKey(), badge.patternColor2);
  Show(*ivIcon, badge.GetIconKey(), badge.iconColor1);
  Show(*ivOverlay, border ? border->GetOverlayKey() : Text(), "#FFFFFF");
  const float width = GetRectTransform()->GetSize().x;
  PlaceLayer(ivPattern, width, badge.patternPivot, badge.patternAngle, badge.patternSize);
  PlaceLayer(ivIcon, width, badge.iconPivot, badge.iconAngle, badge.iconSize);
}

void ClubBadgeLayout::Show(AddressableImageView& view, const Text& key, const Text& color) {
  view.SetVisible(!key.empty());
  if (key.empty()) return;
  view.SetColor(UIUtils::HexToColor(color));
  // Colour is set on each call, but the image just when its key differs from the last one recorded
  // for this view. The assignment inside the call records the new key.
  if (Text& shown = mKeys[&view]; shown != key) view.SetImage(shown = key);
}
