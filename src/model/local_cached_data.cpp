#include "model/local_cached_data.h"

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/responses.h"
#include "model/events/records.h"
#include "model/leagues/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/record_table.h"
#include "model/shop/bundle_records.h"
#include "model/shop/records.h"

RECORD_TABLE(LocalCachedData)
