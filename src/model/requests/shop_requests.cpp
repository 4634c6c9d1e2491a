#include "model/requests/shop_requests.h"

#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/friend_responses.h"
#include "model/responses/reward_responses.h"
#include "model/responses/shop_responses.h"
#include "model/shop_types.h"
#include "model/social_types.h"

REQUEST_TABLE(SHOP_REQUESTS, GetShopRequest, BuyRequest, SendGiftRequest, GetSocialMediaViewRewardRequest,
              GetGiftHistoryRequest, UnlockSlotRequest, SpeedUpSlotRequest, CollectSlotRequest,
              CardPackWatchAndEarnRequest, GetUserGemBankRequest, GetUserWatchAndEarnRequest,
              IncreaseWatchAndEarnAdWatchCountRequest, UsePromoCodeRequest, BoostMatchEndRewardsByAdRequest)
