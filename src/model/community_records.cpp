#include "model/community_records.h"

#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(Community, CommunityMail, CommunityMember)
