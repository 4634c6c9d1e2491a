#include "model/local_cached_data.h"

#include "model/bundle_records.h"
#include "model/event_records.h"
#include "model/item_records.h"
#include "model/league_records.h"
#include "model/record_table.h"
#include "model/responses/collection_responses.h"
#include "model/shop_records.h"
#include "model/trophy_road_records.h"
#include "model/user_records.h"

RECORD_TABLE(LocalCachedData)
