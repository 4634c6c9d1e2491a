#pragma once

#include <optional>

#include "model/catalogue.h"
#include "model/collection/skin_records.h"
#include "model/friends/types.h"
#include "model/record.h"

struct ClubBadge;
struct ClubLeaderboard;
struct ClubMember;
struct ClubRequest;
struct Country;
struct InventoryItem;
struct User;
enum class PriceType : int;

struct ClubRank : Record {
  RECORD(ClubRank)
  FIELD(int, totalTrophy)
  FIELD(int, userCount)
};

struct Club : Record {
  RECORD(Club)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(std::optional<int>, type)  // a ClubType
  FIELD(std::optional<int>, requiredTrophies)
  FIELD(Text, tag)
  FIELD(Ref<InventoryItem>, clubBadge)
  FIELD(List<Ref<ClubMember>>, clubMembers)
  FIELD(List<Ref<ClubRequest>>, clubRequests)
  FIELD(Ref<ClubRank>, clubRank)
  FIELD(Ref<ClubLeaderboard>, clubLeaderboard)
  FIELD(int, countryId)
  FIELD(std::optional<bool>, isRequestExists)  // the viewer has asked to join; absent when not told

  const ClubType* GetClubType() const;  // open to all when it doesn't say
  int GetRequiredTrophy() const { return requiredTrophies.value_or(0); }
  Ref<Country> GetCountry() const { return mCountry.Get(countryId); }
  std::string GetFlagName() const;
  Ref<Club> GetClubDataForMediator() const;  // only what other players are shown
  // A plain badge for a club that has no design of its own, or one that can't be read.
  Ref<ClubBadge> GetClubBadge() const;

  Ref<ClubMember> GetClubMember(int userId) const;
  bool IsClubMemberExists(const Text& username) const;
  // What the signed-in player is there.
  bool IsMyClub() const;
  Ref<ClubMember> GetMyClubMember() const;
  bool IsMeOwner() const;
  bool IsMeAdmin() const;
  bool IsMeOwnerOrAdmin() const { return IsMeOwner() || IsMeAdmin(); }

 private:
  CatalogueEntry<Country> mCountry;
};

struct ClubMember : Record {
  RECORD(ClubMember)
  FIELD(int, id)
  FIELD(Ref<User>, user)
  FIELD(int, type)  // a ClubMemberType
  FIELD(Ref<Club>, club)

  const ClubMemberType* GetMemberType() const { return ClubMemberType::GetById(type); }
  bool IsOwner() const { return type == ClubMemberType::OWNER->id; }
  bool IsAdmin() const { return type == ClubMemberType::ADMIN->id; }
  bool IsOwnerOrAdmin() const { return IsOwner() || IsAdmin(); }
};

// A player's request to join.
struct ClubRequest : Record {
  RECORD(ClubRequest)
  FIELD(int, id)
  FIELD(Ref<User>, senderUser)
  FIELD(int, status)
  FIELD(AnswerStatus, answerStatus, AnswerStatus::NONE)
};

struct ClubInvitation : Record {
  RECORD(ClubInvitation)
  FIELD(int, id)
  FIELD(int, status)
  FIELD(Ref<Club>, club)
  FIELD(AnswerStatus, answerStatus, AnswerStatus::NONE)
};

struct ClubLeaderboard : Record {
  RECORD(ClubLeaderboard)
  FIELD(int, rank)
  FIELD(Text, regionRank)  // in digits; empty when the club has none
  FIELD(Ref<Club>, club)

  int GetRank(bool isLocal) const;  // -1 for none
};

struct ClubMail : Record {
  RECORD(ClubMail)
  FIELD(int, id)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(bool, isRead)
  FIELD(Ref<User>, user)  // the sender
  FIELD(Text, message)
};

// A picture of a badge. The design knows it by its key; the rest belongs to the badge editor's lists.
struct ClubBadgePiece : DesignPiece {
  RECORD(ClubBadgePiece)

  // The three pictures of a border: its rim, the shape within, and the light on both.
  Text GetBgKey() const { return key + "_bg"; }
  Text GetBodyKey() const { return key + "_body"; }
  Text GetOverlayKey() const { return key + "_overlay"; }
};

// The design of a club's badge. Colours are "#RRGGBB".
struct ClubBadge : Record {
  RECORD(ClubBadge)
  FIELD(Ref<ClubBadgePiece>, border)
  FIELD(Ref<ClubBadgePiece>, pattern)
  FIELD(Ref<ClubBadgePiece>, icon)
  FIELD(Text, borderColor1)
  FIELD(Text, patternColor1)  // under the pattern
  FIELD(Text, patternColor2)
  FIELD(Text, iconColor1)
  FIELD(int, iconAngle)  // degrees anticlockwise
  FIELD(int, patternAngle)
  FIELD(int, patternSize, 50)  // 50 is the picture's own size
  FIELD(int, iconSize, 50)
  FIELD(Pivot, iconPivot)  // in widths of the badge
  FIELD(Pivot, patternPivot)
  int inventoryItemId = 0;

  static Ref<ClubBadge> CreateDefault();
  // Of what other players have designed; null when it is no badge.
  static Ref<ClubBadge> Create(const Text& property);

  Text GetPatternKey() const { return pattern ? pattern->key : Text(); }
  Text GetIconKey() const { return icon ? icon->key : Text(); }
  float GetTotalPrice() const;
};
