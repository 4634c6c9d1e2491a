/*
 * Makes the record tables for the start-up responses. The header merely declares the records they
 * hold, so the full definitions are included here, among them other responses that
 * GetInitDataResponse carries whole.
 */
#include "model/start/responses.h"

#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/collection/responses.h"
#include "model/communities/records.h"
#include "model/events/records.h"
#include "model/leagues/records.h"
#include "model/passes/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/record_table.h"
#include "model/shop/bundle_records.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "model/start/config_records.h"

RECORD_TABLE(GetInitConfigResponse, GetConfigResponse, GetInitDataResponse, GetAssetServersResponse,
             GetCountriesResponse, GetPlayerPowerConfigResponse, GetTestUsersResponse)
