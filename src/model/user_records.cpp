/*
 * Gives nine record types, from Country to UserToken, their record tables with one macro.
 */
#include "model/user_records.h"

#include "model/club_records.h"
#include "model/item_records.h"
#include "model/league_records.h"
#include "model/record_table.h"

RECORD_TABLE(Country, UserLocation, UserStatistics, Role, StreamingBadge, UserStreamerBadge, User, Player,
             UserToken)
