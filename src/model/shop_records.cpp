#include "model/shop_records.h"

#include "model/record_table.h"

RECORD_TABLE(OfferItem, Offer, PackItem, Pack, PackInfo, PackSlot, Box, StoreItem, GemBankLevel, UserGemBank,
             WatchAndEarnReward, WatchAndEarnLevel, UserWatchAndEarn, VisualProduct, IAPProduct, AdWatchPrefs)
