/*
 * Names the bundle records to RECORD_TABLE, the nested ones through the struct that holds them.
 */
#include "model/bundle_records.h"

#include "model/record_table.h"

RECORD_TABLE(BundleItem, Bundle, SelectableHeroUpgradeBundleProperty, BundlePrefs,
             BundlePurchasePayload::SelectedGroupItemData, BundlePurchasePayload::SelectableUpgradeHeroData,
             BundlePurchasePayload, ConditionData::InnerItem, ConditionData)
