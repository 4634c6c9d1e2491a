#include "model/collection/requests.h"

#include "model/clubs/responses.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"
#include "model/rewards/responses.h"
#include "model/shop/responses.h"

REQUEST_TABLE(COLLECTION_REQUESTS, GetInventoryRequest, BuyStoreItemRequest, BuyExclusiveHeroRequest,
              BuyExclusiveAccessoryRequest, GetStoreRequest, EquipInventoryItemRequest,
              UnequipInventoryItemRequest, GetUserInventoryRequest, AddInventoryItemRequest,
              GetCharactersRequest, ClaimHeroRequest, ClaimAccessoryRequest, UpgradeHeroRequest,
              GetClubBadgeItemsRequest, BuyClubBadgeRequest, ChangeClubBadgeRequest, BuySkinRequest,
              GetSkinItemsRequest, UpdateSkinPropertyRequest, RemoveCustomSkinRequest,
              GetCustomSkinPropertyRequest)
