#include "model/reward_records.h"

#include "model/item_records.h"
#include "model/record_table.h"

RECORD_TABLE(Reward, LevelUpReward)
