/*
 * Writes the player's possessions as text twice, once from the running game's memory and once from
 * the servers' world.json, so that a test can compare the two. GetOwned and GetBooked feed the
 * same labels and values, in the same order, into Possessions, which turns them into sorted lines.
 * Any change to a line on one side needs the same change on the other, or equal possessions will
 * read as different.
 */
#include "tests/support/both_sides.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "features/collection/inventory_manager.h"
#include "features/match/end/match_end_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "ui/dialog_queue_manager.h"

namespace {

// A line for each thing, in an order that both sides share.
struct Possessions {
  template <class... T>
  void Add(const char* name, const T&... values) {
    std::ostringstream line;
    line << name;
    ((line << " " << values), ...);
    // The multiset sorts the lines, so the order in which either side lists its things does not
    // matter, while equal lines are all kept.
    lines.insert(line.str());
  }
  std::string ToText() const {
    std::string text;
    for (const std::string& line : lines) text += line + "\n";
    return text;
  }
  std::multiset<std::string> lines;
};

// The bank of a match becomes the player's after its dialogs.
bool IsAllShown() { return DialogQueueManager::GetInstance()->GetWaitingCount() == 0; }

}  // namespace

std::string GetOwned() {
  // What a match has brought is on the way.
  if (!InventoryManager::IsThere() || MatchEndManager::GetInstance()->GetWaitingRewards()) return "";
  const InventoryManager& inventories = *InventoryManager::GetInstance();
  const User& user = *GetUser();
  Possessions all;
  all.Add("balances", inventories.GetTotal(&Inventory::gem), inventories.GetTotal(&Inventory::coin),
          inventories.GetTotal(&Inventory::cash));
  for (const Ref<InventoryItem>& entry : GetInventory()->inventoryItems) {
    // Things that can expire are left out on both sides.
    if (!entry->isCanExpire)
      all.Add("thing", entry->id, entry->itemId.value_or(0), entry->count, entry->level.value_or(0),
              entry->isEquipped);
  }
  all.Add("user", std::string(user.username), user.level, user.totalExperience, user.rankedTrophy,
          user.trophyRoadTrophy);
  for (const Ref<PackSlot>& slot : known.packSlots) all.Add("slot", slot->id, slot->isLocked, slot->endDate);
  // GetBooked asks IsAllShown too, so while dialogs wait the bank is missing from both texts
  // rather than differing between them.
  if (const auto& bank = known.userGemBank; bank && IsAllShown()) all.Add("gem bank", bank->level, bank->gem);
  if (const auto& ladder = known.userWatchAndEarn) all.Add("ladder", ladder->rewardIndex, ladder->spentPrice);
  if (known.bundleStatistics)
    for (int id : known.bundleStatistics->purchasedBundleIds) all.Add("bundle", id);
  return all.ToText();
}

std::string GetBooked(const std::filesystem::path& folder) {
  nlohmann::json world;
  // A missing or broken file makes nlohmann throw a parse error here.
  std::ifstream(folder / "world.json") >> world;
  for (const nlohmann::json& account : world["accounts"]) {
    const nlohmann::json& user = account["user"];
    if (user["id"] != GetMyPlayerId()) continue;
    // From here on the JSON is const, where [] demands that the key exists. Fields that may be
    // absent go through value(), whose defaults match the value_or(0) of GetOwned.
    const nlohmann::json& inventory = user["inventory"];
    Possessions all;
    all.Add("balances", inventory.value("gem", 0), inventory.value("coin", 0), inventory.value("cash", 0));
    for (const nlohmann::json& entry : inventory["inventoryItems"]) {
      if (!entry.value("isCanExpire", false))
        all.Add("thing", int(entry["id"]), int(entry["itemId"]), entry.value("count", 0),
                entry.value("level", 0), entry.value("isEquipped", false));
    }
    // The conversion matters: streamed as JSON, the name would carry quotation marks and never
    // equal the game's line.
    all.Add("user", std::string(user["username"]), user.value("level", 0), user.value("totalExperience", 0),
            user.value("rankedTrophy", 0), user.value("trophyRoadTrophy", 0));
    for (const nlohmann::json& slot : account.value("packSlots", nlohmann::json::array()))
      all.Add("slot", int(slot["id"]), bool(slot["isLocked"]), int64_t(slot["endDate"]));
    // A missing key becomes a JSON null, which fails the is_object and is_array checks below, so
    // its line is left out just as GetOwned does for an empty pointer.
    auto get = [&](const char* name) { return account.contains(name) ? account[name] : nlohmann::json(); };
    if (const auto bank = get("gemBank"); bank.is_object() && IsAllShown())
      all.Add("gem bank", int(bank["level"]), int(bank["gem"]));
    if (const auto ladder = get("watchAndEarn"); ladder.is_object())
      all.Add("ladder", int(ladder["rewardIndex"]), int(ladder["spentPrice"]));
    if (const auto bundles = get("purchasedBundles"); bundles.is_array())
      for (int id : bundles) all.Add("bundle", id);
    return all.ToText();
  }
  // No account has the player's id, or the file lists none.
  return "";
}
