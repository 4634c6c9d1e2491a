#include "model/clubs/records.h"

#include <algorithm>

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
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

const ClubType* Club::GetClubType() const {
  const ClubType* known = ClubType::GetById(type.value_or(ClubType::PUBLIC->id));
  return known ? known : ClubType::PUBLIC;
}

std::string Club::GetFlagName() const { return FlagNameOf(GetCountry()); }

// ---- Members

Ref<ClubMember> Club::GetClubMember(int userId) const {
  for (const Ref<ClubMember>& member : clubMembers) {
    if (member->user && member->user->id == userId) return member;
  }
  return nullptr;
}

bool Club::IsClubMemberExists(const Text& username) const {
  return std::ranges::any_of(clubMembers, [&](const Ref<ClubMember>& member) {
    return member->user && member->user->username == username;
  });
}

bool Club::IsMyClub() const { return known.club && known.club->id == id; }

Ref<ClubMember> Club::GetMyClubMember() const {
  return IsLoggedIn() ? GetClubMember(GetMyPlayerId()) : nullptr;
}

bool Club::IsMeOwner() const {
  const Ref<ClubMember> me = GetMyClubMember();
  return me && me->IsOwner();
}

bool Club::IsMeAdmin() const {
  const Ref<ClubMember> me = GetMyClubMember();
  return me && me->IsAdmin();
}

int ClubLeaderboard::GetRank(bool isLocal) const { return isLocal ? ReadRank(regionRank) : rank; }

// ---- Badges

Ref<ClubBadge> Club::GetClubBadge() const {
  const Ref<ClubBadge> badge = clubBadge ? ClubBadge::Create(clubBadge->property) : nullptr;
  return badge ? badge : ClubBadge::CreateDefault();
}

Ref<ClubBadge> ClubBadge::CreateDefault() {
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

Ref<ClubBadge> ClubBadge::Create(const Text& property) {
  Ref<ClubBadge> badge = FromJson<ClubBadge>(property);
  if (!badge || !badge->border || badge->border->key.empty()) return nullptr;
  KeepPlaceable(badge->patternPivot, badge->patternSize, badge->patternAngle);
  KeepPlaceable(badge->iconPivot, badge->iconSize, badge->iconAngle);
  for (Text* color :
       {&badge->borderColor1, &badge->patternColor1, &badge->patternColor2, &badge->iconColor1}) {
    if (!IsDesignColor(*color)) *color = "#FFFFFF";
  }
  return badge;
}

float ClubBadge::GetTotalPrice() const {
  float total = 0;
  for (const Ref<ClubBadgePiece>& piece : {border, pattern, icon}) total += piece ? piece->price : 0;
  return total;
}
