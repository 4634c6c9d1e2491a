#pragma once

#include "model/response.h"

struct Club;
struct ClubBadgePiece;
struct ClubInvitation;
struct ClubLeaderboard;
struct ClubMail;
struct InventoryItem;
struct StoreItem;
enum class ItemType : int;

struct AnswerClubInvitationResponse : BaseResponse {
  RECORD(AnswerClubInvitationResponse)
  FIELD(Ref<Club>, club)
};

struct AnswerClubRequestResponse : BaseResponse {
  RECORD(AnswerClubRequestResponse)
  FIELD(int, requestId)
  FIELD(int, status)
};

struct BuyClubBadgeResponse : BaseResponse {
  RECORD(BuyClubBadgeResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
  FIELD(int, gem)  // what the player has now, as the next two
  FIELD(int, coin)
  FIELD(int, cash)
  FIELD(bool, isPurchased)
};

struct ChangeClubBadgeResponse : BaseResponse {
  RECORD(ChangeClubBadgeResponse)
  FIELD(Ref<Club>, club)
};

struct CreateClubResponse : BaseResponse {
  RECORD(CreateClubResponse)
  FIELD(Ref<Club>, club)
  FIELD(int, gem)
  FIELD(int, giftablegem)  // spelt so
  FIELD(int, giftableVexoToken)
  FIELD(bool, isNotEnoughBalance)
};

struct GetClubBadgeItemsResponse : BaseResponse {
  RECORD(GetClubBadgeItemsResponse)
  FIELD(List<Ref<StoreItem>>, storeItems)

  // The parts of a badge on sale, as the editor lists them: the first is selected.
  std::vector<Ref<ClubBadgePiece>> GetPatterns() const;
  std::vector<Ref<ClubBadgePiece>> GetBorders() const;
  std::vector<Ref<ClubBadgePiece>> GetIcons() const;  // from "no icon" on

 private:
  std::vector<Ref<ClubBadgePiece>> GetClubBadgeItemByType(ItemType type) const;
};

struct GetClubInvitationResponse : BaseResponse {
  RECORD(GetClubInvitationResponse)
  FIELD(List<Ref<ClubInvitation>>, clubInvitations)
};

struct GetClubLeaderboardResponse : BaseResponse {
  RECORD(GetClubLeaderboardResponse)
  FIELD(List<Ref<ClubLeaderboard>>, clubLeaderboards)
  FIELD(Ref<ClubLeaderboard>, clubLeaderboard)  // of the player's own club
};

struct GetClubMailsResponse : BaseResponse {
  RECORD(GetClubMailsResponse)
  FIELD(List<Ref<ClubMail>>, clubNotices)
};

struct GetClubResponse : BaseResponse {
  RECORD(GetClubResponse)
  FIELD(Ref<Club>, club)
};

struct GetMyClubResponse : BaseResponse {
  RECORD(GetMyClubResponse)
  FIELD(Ref<Club>, club)
};

struct GetSuggestedClubsResponse : BaseResponse {
  RECORD(GetSuggestedClubsResponse)
  FIELD(List<Ref<Club>>, clubs)
};

struct JoinClubResponse : BaseResponse {
  RECORD(JoinClubResponse)
  FIELD(Ref<Club>, club)
};

struct LeaveClubResponse : BaseResponse {
  RECORD(LeaveClubResponse)
  FIELD(bool, isClubDeleted)
};

struct SearchClubResponse : BaseResponse {
  RECORD(SearchClubResponse)
  FIELD(List<Ref<Club>>, clubs)
};

struct SendClubMailResponse : BaseResponse {
  RECORD(SendClubMailResponse)
};

struct UpdateClubResponse : BaseResponse {
  RECORD(UpdateClubResponse)
  FIELD(Ref<Club>, club)
};
