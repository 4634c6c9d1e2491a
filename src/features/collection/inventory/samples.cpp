/*
 * Fills the inventory with made-up items and opens it on a chosen tab, for the samples listed at
 * the end. ShowTab builds the items, the owned entries and the offers in one pass, has the items
 * heard as if the servers had sent them, sets the wheel, starts the fragment and lets the store's
 * answer follow a moment later. ShowDrag builds on it and feeds touches of its own.
 */
#include "core/controller/telling.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "features/collection/inventory/inventory_fragment.h"
#include "features/samples/sample_world.h"
#include "model/account/requests.h"
#include "model/account/settings_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/responses.h"
#include "model/start/responses.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

// Of each kind the first two are the player's, the second of them worn.
const struct {
  // The tab is compared with the one asked for, while the type goes into the items and the
  // request.
  InventoryTabType tab;
  ItemType type;
  std::vector<const char*> keys;
} KINDS[] = {
    {InventoryTabType::EMOJI,
     ItemType::EMOJI,
     {"emoji_cool_1", "emoji_lol_1", "emoji_angry_1", "emoji_text_1", "emoji_shocked_1", "emoji_sad_1",
      "emoji_lol_2", "emoji_lol_3", "emoji_cool_2", "emoji_cool_3", "emoji_lime_1", "emoji_lime_2"}},
    {InventoryTabType::GOAL_EMOJI,
     ItemType::GOAL_EMOJI,
     {"goal_emoji_dance", "goal_emoji_roar", "goal_emoji_crown"}},
    {InventoryTabType::BALL,
     ItemType::BALL,
     {"ball_frost", "ball_comet", "ball_mint", "ball_clay", "ball_tiger", "ball_wave", "ball_ember",
      "ball_galaxy", "ball_royal"}},
    {InventoryTabType::BALL_TRAIL, ItemType::BALL_TRAIL, {"bt_fire", "bt_rainbow", "bt_stars"}},
    {InventoryTabType::GOAL_CELEBRATION,
     ItemType::GOAL_CELEBRATION,
     {"gc_confetti", "gc_balloons", "gc_stars", "gc_fireworks", "gc_lightning", "gc_bubbles", "gc_phoenix",
      "gc_galaxy", "gc_crown"}},
    {InventoryTabType::GOAL_EXPLOSION, ItemType::GOAL_EXPLOSION, {"ge_fire", "ge_ice", "ge_stars"}},
    {InventoryTabType::SCORE_BANNER, ItemType::SCORE_BANNER, {"sb_sunrise", "sb_fire", "sb_final"}},
};
// Ids count up from FIRST_ID in the order of KINDS, across the kinds.
const int OWNED = 2, FIRST_ID = 9000;

Ref<Item> MakeItem(int id, ItemType type, const std::string& key, int index) {
  const RarityType rarities[] = {RarityType::COMMON, RarityType::RARE, RarityType::LEGENDARY};
  auto item = std::make_shared<Item>();
  item->id = id;
  item->type = type;
  item->key = key;
  // The rarities take turns: index 0 is common, 1 rare, 2 legendary, 3 common again.
  item->rarity = rarities[index % 3];
  item->isPrefab = type == ItemType::GOAL_EMOJI;
  if (type == ItemType::EMOJI) {
    const int family = key.find("cool") != key.npos ? 2 : key.find("lol") != key.npos ? 3 : 6;
    // The properties are JSON text: for emoji_lol_2 the family is 3, which gives {"emojiType": 3}.
    item->properties = R"({"emojiType": )" + std::to_string(family) + "}";
  }
  return item;
}

Ref<StoreItem> MakeOffer(int itemId, int index) {
  auto offer = std::make_shared<StoreItem>();
  // The offsets keep the ids apart: item 9002 has offer 29002, and item 9001 has entry 59001.
  offer->id = 20000 + itemId;
  offer->itemId = itemId;
  offer->priceType = PriceType::COIN;
  offer->price = 900;
  offer->isNewStoreItem = index == OWNED;
  // Offers at even indexes can be had for three ads, too; those at odd ones have the coin price
  // alone.
  if (index % 2 == 0) offer->adsRequiredToClaim = 3;
  return offer;
}

// The page of a kind, with what there is of it, and that so many times.
void ShowTab(InventoryTabType tab, int times = 1) {
  auto data = std::make_shared<GetInitDataResponse>();
  auto store = std::make_shared<GetStoreResponse>();
  auto request = std::make_shared<GetStoreRequest>();
  int id = FIRST_ID;
  for (const auto& kind : KINDS) {
    const int count = int(kind.keys.size());
    for (int index = 0; index < count * times; index++, id++) {
      // With times above 1 the keys repeat under new ids: 3 trails 33 times make 99 items, of
      // which 2 are owned and 97 on offer.
      data->items.push_back(MakeItem(id, kind.type, kind.keys[size_t(index % count)], index));
      const int owned = kind.type == ItemType::EMOJI ? 6 : OWNED;
      if (index < owned) {
        auto entry = GetInventory()->inventoryItems.emplace_back(std::make_shared<InventoryItem>());
        entry->id = 50000 + id;
        entry->itemId = id;
        entry->count = 1;
        entry->isEquipped = index == 1;
      } else if (kind.tab == tab) {
        // InventoryPage drops a store answer whose request has another itemType, so the request
        // must name the kind of the offers.
        request->itemType = kind.type;
        store->storeItems.push_back(MakeOffer(id, index));
      }
    }
  }
  HearFromBackend<GetInitDataRequest>(data);
  EmojiSlotSettings& slots = *GetUserSettings()->emojiSlotSettings2;
  // The slots take the ids of items, not of entries. These are the first four emojis, 9000 to
  // 9003, as long as the emojis come first in KINDS.
  slots.center = FIRST_ID;
  slots.up = FIRST_ID + 1;
  slots.left = FIRST_ID + 2;
  slots.down = FIRST_ID + 3;
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  InventoryFragment::Start(activity, tab);
  // There are no servers; this is in their place.
  Tween::After(activity, 0.2f, [=] { HearFromBackend(store, request); });
}

// An emoji on its way onto the wheel.
void ShowDrag() {
  ShowTab(InventoryTabType::EMOJI);
  const Vec2 screen{float(Screen::GetWidth()), float(Screen::GetHeight())};
  // On a screen of 1000 by 2000 the touch goes from (400, 1440) to (860, 800).
  const Vec2 start{screen.x * 0.4f, screen.y * 0.72f}, end{screen.x * 0.86f, screen.y * 0.4f};
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  // The touch begins after the store's answer, due at 0.2, and before the moves, which start at
  // 1.2. No end is fed, so the emoji stays held.
  Tween::After(activity, 1, [=] { Pointer::Feed(TouchPhase::BEGAN, start, 0); });
  Tween::Number(activity, 0, 1, 0.3f, [=](float share) {
    Pointer::Feed(TouchPhase::MOVED, Lerp(start, end, share), 0);
  }).Delay(1.2f);
}

const Sample SAMPLES[] = {
    {"InventoryFragment", [] { ShowTab(InventoryTabType::EMOJI); }},
    {"InventoryFragmentDrag", ShowDrag},
    {"InventoryFragmentGoalEmojis", [] { ShowTab(InventoryTabType::GOAL_EMOJI); }},
    {"InventoryFragmentBalls", [] { ShowTab(InventoryTabType::BALL); }},
    {"InventoryFragmentTrails", [] { ShowTab(InventoryTabType::BALL_TRAIL); }},
    {"InventoryFragmentHundredTrails", [] { ShowTab(InventoryTabType::BALL_TRAIL, 33); }},
    {"InventoryFragmentCelebrations", [] { ShowTab(InventoryTabType::GOAL_CELEBRATION); }},
    {"InventoryFragmentExplosions", [] { ShowTab(InventoryTabType::GOAL_EXPLOSION); }},
    {"InventoryFragmentBanners", [] { ShowTab(InventoryTabType::SCORE_BANNER); }},
};

}  // namespace
