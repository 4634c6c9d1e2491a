#pragma once

#include "model/catalogue.h"
#include "model/friends/types.h"
#include "model/record.h"

struct Country;
struct User;

// Open groups of players.

struct Community : Record {
  RECORD(Community)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(Text, discordUrl)
  FIELD(Text, tag)
  FIELD(int, userCount)
  FIELD(int, unreadNoticeCount)
  FIELD(int, countryId)
  FIELD(int, memberType)  // the viewer's CommunityMemberType

  Ref<Country> GetCountry() const { return mCountry.Get(countryId); }
  std::string GetFlagName() const;
  bool IsMeMember() const;
  bool IsMeOwner() const;
  bool IsMeAdmin() const;
  bool IsMeOwnerOrAdmin() const { return IsMeOwner() || IsMeAdmin(); }

 private:
  CatalogueEntry<Country> mCountry;
};

struct CommunityMail : Record {
  RECORD(CommunityMail)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(bool, isRead)
  FIELD(Ref<User>, user)  // the sender
  FIELD(Text, message)
};

struct CommunityMember : Record {
  RECORD(CommunityMember)
  FIELD(int, id)
  FIELD(Ref<User>, user)
  FIELD(int, type)  // a CommunityMemberType
  FIELD(Ref<Community>, community)
};
