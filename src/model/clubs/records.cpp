#include "model/clubs/records.h"

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/record_table.h"

RECORD_TABLE(ClubRank, Club, ClubMember, ClubRequest, ClubInvitation, ClubLeaderboard, ClubMail,
             ClubBadgePiece, ClubBadge)

Ref<Club> Club::GetClubDataForMediator() const {
  auto data = std::make_shared<Club>();
  data->id = id;
  data->name = name;
  data->countryId = countryId;
  return data;
}

Ref<ClubMember> Club::GetClubMember(int userId) const {
  for (const Ref<ClubMember>& member : clubMembers) {
    if (member->user && member->user->id == userId) return member;
  }
  return nullptr;
}

Ref<ClubBadge> Club::GetClubBadge() const {
  if (clubBadge && !clubBadge->property.IsNull()) return FromJson<ClubBadge>(clubBadge->property);
  auto badge = std::make_shared<ClubBadge>();
  badge->border = std::make_shared<ClubBadgePiece>();
  badge->border->key = "club_badge_shape_1";
  badge->pattern = std::make_shared<ClubBadgePiece>();
  badge->pattern->key = "club_badge_pattern_1";
  badge->icon = std::make_shared<ClubBadgePiece>();
  badge->borderColor1 = "#BBBBBB";
  badge->patternColor1 = "#333333";
  badge->patternColor2 = "#DDDDDD";
  badge->iconColor1 = "#FFFFFF";
  return badge;
}
