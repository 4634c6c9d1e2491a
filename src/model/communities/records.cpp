#include "model/communities/records.h"

#include "model/account/user_records.h"
#include "model/record_table.h"

RECORD_TABLE(Community, CommunityMail, CommunityMember)
