#include "model/hero_records.h"

#include "model/record_table.h"

RECORD_TABLE(Hero, HeroLevel, Accessory)
