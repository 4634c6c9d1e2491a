#pragma once

#include <span>

#include "model/record.h"

// Every request of the REST API, for whoever needs to walk them all.

using RecordTypes = std::span<const RecordType* const>;

extern const RecordTypes ACCOUNT_REQUESTS, CLUB_REQUESTS, COLLECTION_REQUESTS, COMMUNITY_REQUESTS,
    EVENT_REQUESTS, FRIEND_REQUESTS, MATCH_REQUESTS, PROGRESSION_REQUESTS, SHOP_REQUESTS;
