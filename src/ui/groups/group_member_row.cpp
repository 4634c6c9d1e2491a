#include "ui/groups/group_member_row.h"

#include "core/tools/string_key.h"

REGISTER(GroupMemberRow, PersonRow);

void GroupMemberRow::ShowMember(const User& user, GroupRank rank) {
  ShowUser(user);
  if (rank == GroupRank::OWNER) return ShowNote(GetString(StringKey::CLUB_MEMBER_TYPE_OWNER), "#FFE14A");
  if (rank == GroupRank::ADMIN) return ShowNote(GetString(StringKey::CLUB_MEMBER_TYPE_ADMIN), "#8FC1FF");
  ShowNote("", "");
}
