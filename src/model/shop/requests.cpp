#include "model/shop/requests.h"

#include "model/friends/responses.h"
#include "model/friends/types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"
#include "model/rewards/responses.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"

REQUEST_TABLE(SHOP_REQUESTS, GetShopRequest, BuyRequest, SendGiftRequest, GetSocialMediaViewRewardRequest,
              GetGiftHistoryRequest, UnlockSlotRequest, SpeedUpSlotRequest, CollectSlotRequest,
              CardPackWatchAndEarnRequest, GetUserGemBankRequest, GetUserWatchAndEarnRequest,
              IncreaseWatchAndEarnAdWatchCountRequest, UsePromoCodeRequest, BoostMatchEndRewardsByAdRequest)
