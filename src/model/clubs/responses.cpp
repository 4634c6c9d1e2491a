#include "model/clubs/responses.h"

#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

RECORD_TABLE(AnswerClubInvitationResponse, AnswerClubRequestResponse, BuyClubBadgeResponse,
             ChangeClubBadgeResponse, CreateClubResponse, GetClubBadgeItemsResponse,
             GetClubInvitationResponse, GetClubLeaderboardResponse, GetClubMailsResponse, GetClubResponse,
             GetMyClubResponse, GetSuggestedClubsResponse, JoinClubResponse, LeaveClubResponse,
             SearchClubResponse, SendClubMailResponse, UpdateClubResponse)

std::vector<Ref<ClubBadgePiece>> GetClubBadgeItemsResponse::GetPatterns() const {
  return GetClubBadgeItemByType(ItemType::CLUB_BADGE_BASE);
}

std::vector<Ref<ClubBadgePiece>> GetClubBadgeItemsResponse::GetBorders() const {
  return GetClubBadgeItemByType(ItemType::CLUB_BADGE_BORDER);
}

std::vector<Ref<ClubBadgePiece>> GetClubBadgeItemsResponse::GetIcons() const {
  return GetClubBadgeItemByType(ItemType::CLUB_BADGE_AVATAR);
}

std::vector<Ref<ClubBadgePiece>> GetClubBadgeItemsResponse::GetClubBadgeItemByType(ItemType type) const {
  std::vector<Ref<ClubBadgePiece>> pieces;
  if (type == ItemType::CLUB_BADGE_AVATAR) {
    pieces.push_back(std::make_shared<ClubBadgePiece>());
    pieces[0]->storeItemId = -1;
    pieces[0]->priceType = PriceType::FREE;
  }
  for (const Ref<StoreItem>& storeItem : storeItems) {
    Ref<Item> item = storeItem->GetItem();
    if (!item || item->type != type) continue;
    auto& piece = pieces.emplace_back(std::make_shared<ClubBadgePiece>());
    piece->key = item->key;
    piece->storeItemId = storeItem->id;
    piece->price = storeItem->price;
    piece->priceType = storeItem->priceType;
  }
  if (!pieces.empty()) pieces[0]->isSelected = true;
  return pieces;
}
