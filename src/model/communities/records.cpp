#include "model/communities/records.h"

#include "model/account/user_records.h"
#include "model/record_table.h"

RECORD_TABLE(Community, CommunityMail, CommunityMember)

std::string Community::GetFlagName() const { return FlagNameOf(GetCountry()); }

bool Community::IsMeMember() const { return memberType != CommunityMemberType::NONE->id; }
bool Community::IsMeOwner() const { return memberType == CommunityMemberType::OWNER->id; }
bool Community::IsMeAdmin() const { return memberType == CommunityMemberType::ADMIN->id; }
