#include "model/config_records.h"

#include "model/app_types.h"
#include "model/record_table.h"

RECORD_TABLE(InitConfig, AssetServer, AdConfig, ABTestConfig, Config, PlayerPowerConfig)
