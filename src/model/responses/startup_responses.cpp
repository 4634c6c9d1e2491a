#include "model/responses/startup_responses.h"

#include "model/analytics_records.h"
#include "model/bundle_records.h"
#include "model/club_records.h"
#include "model/community_records.h"
#include "model/config_records.h"
#include "model/event_records.h"
#include "model/item_records.h"
#include "model/league_records.h"
#include "model/pass_records.h"
#include "model/record_table.h"
#include "model/responses/collection_responses.h"
#include "model/responses/shop_responses.h"
#include "model/shop_records.h"
#include "model/trophy_road_records.h"
#include "model/user_records.h"

RECORD_TABLE(GetInitConfigResponse, GetConfigResponse, GetInitDataResponse, GetAssetServersResponse,
             GetCountriesResponse, GetPlayerPowerConfigResponse, GetTestUsersResponse)
