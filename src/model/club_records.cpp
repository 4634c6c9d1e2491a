#include "model/club_records.h"

#include "model/item_records.h"
#include "model/record_table.h"
#include "model/user_records.h"

RECORD_TABLE(ClubRank, Club, ClubMember, ClubRequest, ClubInvitation, ClubLeaderboard, ClubMail,
             ClubBadgePiece, ClubBadge)
