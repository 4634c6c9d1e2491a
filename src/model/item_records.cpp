/*
 * Invokes RECORD_TABLE for the record types of items and inventories.
 */
#include "model/item_records.h"

#include "model/hero_records.h"
#include "model/record_table.h"

RECORD_TABLE(ItemProperties, Item, InventoryItem, Inventory)
