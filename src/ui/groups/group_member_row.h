#pragma once

#include "ui/widgets/person_row.h"

// Clubs and communities are groups of players, and their pages are made of the same parts. They stand here; what a kind of group
// does differently its feature says.

enum class GroupRank { MEMBER, ADMIN, OWNER };

// Owners may do everything about everybody, admins something about plain members.
constexpr bool MayManage(GroupRank mine, GroupRank theirs) {
  return mine == GroupRank::OWNER || mine > theirs;
}

// A member in the list of a group. A template has the style "group-member".
class GroupMemberRow : public PersonRow {
 protected:
  void ShowMember(const User& user, GroupRank rank);
};
