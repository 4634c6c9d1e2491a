#include "model/requests/collection_requests.h"

#include "model/item_types.h"
#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/club_responses.h"
#include "model/responses/collection_responses.h"
#include "model/responses/reward_responses.h"
#include "model/responses/shop_responses.h"

REQUEST_TABLE(COLLECTION_REQUESTS, GetInventoryRequest, BuyStoreItemRequest, BuyExclusiveHeroRequest,
              BuyExclusiveAccessoryRequest, GetStoreRequest, EquipInventoryItemRequest,
              UnequipInventoryItemRequest, GetUserInventoryRequest, AddInventoryItemRequest,
              GetCharactersRequest, ClaimHeroRequest, ClaimAccessoryRequest, UpgradeHeroRequest,
              GetClubBadgeItemsRequest, BuyClubBadgeRequest, ChangeClubBadgeRequest, BuySkinRequest,
              GetSkinItemsRequest, UpdateSkinPropertyRequest, RemoveCustomSkinRequest,
              GetCustomSkinPropertyRequest)
