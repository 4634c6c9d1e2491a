/*
 * Builds a catalogue of items by hand and draws rewards, boxes and card packs from it.
 * FillSampleCatalogue has to run first: it tells the items as if the servers had sent them, and
 * MakeSampleReward then searches known.items by type. Card packs skip that search and count up
 * from CARD_ID, so they depend on the cards having consecutive ids. The player's inventory is
 * shared state here: both the catalogue and the card packs add to it.
 */
#include "features/samples/sample_rewards.h"

#include "core/controller/telling.h"
#include "features/samples/sample_world.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/start/responses.h"

namespace {

const struct {
  const char *key, *name;
  RarityType rarity;
} REWARDED_HEROES[] = {
    {"hero_morso", "Morso", RarityType::COMMON},  {"hero_knox", "Knox", RarityType::RARE},
    {"hero_axi", "Axi", RarityType::RARE},        {"hero_tik", "Tik", RarityType::EXCLUSIVE},
    {"hero_sola", "Sola", RarityType::LEGENDARY}, {"hero_default", "Rufo", RarityType::COMMON},
};
const struct {
  const char *key, *name;
  AccessoryType type;
  RarityType rarity;
} REWARDED_ACCESSORIES[] = {
    {"glasses_sport", "Racers", AccessoryType::GLASSES, RarityType::COMMON},
    {"glasses_round", "Scholars", AccessoryType::GLASSES, RarityType::RARE},
    {"glasses_pixel", "Dealers", AccessoryType::GLASSES, RarityType::LEGENDARY},
    {"collar_red", "Red scarf", AccessoryType::COLLAR, RarityType::COMMON},
    {"collar_blue", "Blue scarf", AccessoryType::COLLAR, RarityType::RARE},
    {"collar_gold", "Champion", AccessoryType::COLLAR, RarityType::LEGENDARY},
};
// The catalogue walks these lists by remainder, so the divisors there (4, 9 and 7) must match the
// lengths here.
const char* const BALLS[] = {"ball_default", "ball_frost", "ball_comet", "ball_ember"};
const char* const CELEBRATIONS[] = {"gc_confetti", "gc_balloons", "gc_stars",  "gc_fireworks", "gc_lightning",
                                    "gc_bubbles",  "gc_phoenix",  "gc_galaxy", "gc_crown"};
const struct {
  const char* key;
  int family;
} EMOJIS[] = {{"emoji_cool_1", 2}, {"emoji_lol_2", 3},  {"emoji_angry_1", 1}, {"emoji_shocked_3", 4},
              {"emoji_sad_1", 5},  {"emoji_lime_2", 6}, {"emoji_text_1", 7}};

const int CARD_ID = 1000;  // the first hero's cards

// The item is returned after it went into the list, so that the caller can still attach a hero, an
// accessory or properties to the shared object.
Ref<Item> AddItem(List<Ref<Item>>& items, int id, ItemType type, const std::string& key, RarityType rarity) {
  auto item = std::make_shared<Item>();
  item->id = id;
  item->type = type;
  item->key = key;
  item->rarity = item->spinRarity = rarity;
  items.push_back(item);
  return item;
}

// The entry's id follows from the item, as 51003 does for item 1003, so two entries for the same
// item carry the same id.
Ref<InventoryItem> MakeEntry(int itemId, int count) {
  auto entry = std::make_shared<InventoryItem>();
  entry->id = 50000 + itemId;
  entry->itemId = itemId;
  entry->count = count;
  return entry;
}

}  // namespace

// Needs my user with an inventory. It puts a new object into known.characters, so hero levels that
// were there before are no longer known.
void FillSampleCatalogue() {
  List<Ref<Item>> items;
  known.characters = std::make_shared<GetCharactersResponse>();
  int id = CARD_ID;
  for (const auto& [key, name, rarity] : REWARDED_HEROES) {
    auto hero = std::make_shared<Hero>();
    // Hero ids run from 11 to 16 while their cards run from 1000 to 1005.
    hero->id = id - CARD_ID + 11;
    hero->key = key;
    hero->name = name;
    for (int level = 1; level <= 6; level++) {
      auto heroLevel = std::make_shared<HeroLevel>();
      heroLevel->heroId = hero->id;
      heroLevel->level = level;
      // Level 1 asks for 5 cards and level 6 for 30. The strengths below grow in the same straight
      // way, from 88 to 228.
      heroLevel->requiredCardCount = 5 * level;
      heroLevel->strength = 60 + 28 * level;
      heroLevel->agility = 52 + 22 * level;
      heroLevel->flair = 70 + 18 * level;
      known.characters->heroLevels.push_back(heroLevel);
    }
    // Card and hero are two items 100 apart, such as 1002 and 1102, that share one Hero object and
    // one key.
    AddItem(items, id, ItemType::HERO_CARD, key, rarity)->hero = hero;
    AddItem(items, id + 100, ItemType::HERO, key, rarity)->hero = hero;
    // Most cards are on their way to a hero; one has made it already.
    if (id > CARD_ID) GetInventory()->inventoryItems.push_back(MakeEntry(id, id - CARD_ID));
    // The third hero is the one already owned: the player has item 1102 besides 2 of its cards.
    if (id == CARD_ID + 2) GetInventory()->inventoryItems.push_back(MakeEntry(id + 100, 1));
    id++;
  }
  for (const auto& [key, name, type, rarity] : REWARDED_ACCESSORIES) {
    auto accessory = std::make_shared<Accessory>();
    // The id runs on from the heroes, so accessory cards are 1006 to 1011 and accessories 27 to
    // 32. It is raised only in the AddItem call below, after this line has used it.
    accessory->id = id - CARD_ID + 21;
    accessory->key = key;
    accessory->name = name;
    accessory->type = type;
    accessory->strength = 12;
    accessory->flair = 8;
    accessory->requiredCardCount = 10;
    AddItem(items, id++, ItemType::ACCESSORY_CARD, key, rarity)->accessory = accessory;
  }
  const RarityType rarities[] = {RarityType::COMMON, RarityType::RARE, RarityType::LEGENDARY};
  for (int i = 0; i < 12; i++) {
    // As 4 and 3 share no divisor, the twelve balls are twelve different pairs of key and rarity:
    // the first ball returns at 4 as rare and at 8 as legendary.
    AddItem(items, 2000 + i, ItemType::BALL, BALLS[i % 4], rarities[i % 3]);
    const auto& emoji = EMOJIS[i % 7];
    // Seven emojis fill twelve places, so the first five come twice under different ids. The
    // family goes into the properties as JSON, for example {"emojiType": 2}.
    AddItem(items, 3000 + i, ItemType::EMOJI, emoji.key, RarityType::COMMON)->properties =
        R"({"emojiType": )" + std::to_string(emoji.family) + "}";
    // The remainder is taken before the division: places 0 to 2 are common, 3 to 5 rare, 6 to 8
    // legendary, and 9 to 11 repeat the first three.
    AddItem(items, 4000 + i, ItemType::GOAL_CELEBRATION, CELEBRATIONS[i % 9], rarities[i % 9 / 3]);
  }
  AddItem(items, 1, ItemType::COIN, "coin", RarityType::COMMON);
  AddItem(items, 2, ItemType::GEM, "gem", RarityType::COMMON);
  // ItemManager sorts what comes from the servers.
  auto data = std::make_shared<GetInitDataResponse>();
  data->items = items;
  HearFromBackend<GetInitDataRequest>(data);
}

// Takes the first items of that type in the order of known.items, and fewer than count if there
// are not so many. At least one must be found, because the reward's own itemId is that of the
// first entry.
Ref<Reward> MakeSampleReward(ItemType type, int count) {
  auto reward = std::make_shared<Reward>();
  for (const Ref<Item>& item : known.items.GetAll()) {
    if (item->type != type || int(reward->inventoryItems.size()) == count) continue;
    Ref<InventoryItem> entry = MakeEntry(item->id, 1);
    // The size is read before the entry is added, so it is the entry's index: 2, 5 and 8 are
    // duplicates, worth 120 coins each.
    entry->isDuplicateItem = reward->inventoryItems.size() % 3 == 2;
    entry->duplicatePrice = entry->isDuplicateItem ? 120 : 0;
    entry->duplicatePriceType = ItemType::COIN;
    reward->inventoryItems.push_back(entry);
  }
  reward->itemId = reward->inventoryItems.front()->itemId;
  return reward;
}

// The box replaces whatever known.boxes held, and its type's id serves as its own id too, which is
// how the reward refers to it.
Ref<Reward> MakeSampleBox(const BoxType* type, int count) {
  auto box = std::make_shared<Box>();
  box->id = type->id;
  box->type = type->id;
  known.boxes.Set({box});
  auto reward = std::make_shared<Reward>();
  reward->boxId = box->id;
  const ItemType types[] = {ItemType::COIN, ItemType::BALL, ItemType::GEM, ItemType::HERO_CARD,
                            ItemType::EMOJI};
  for (int i = 0; i < count; i++) {
    // Five kinds take turns, so a sixth reward is coins again. Each holds exactly one entry, which
    // the next line relies on.
    reward->boxRewards.push_back(MakeSampleReward(types[i % 5], 1));
    if (i % 2 == 0) reward->boxRewards.back()->inventoryItems.front()->count = 250;
  }
  return reward;
}

// Kinds 1 to 6 are hero cards and 7 to 12 accessory cards, as the ids count up from 1000; beyond
// 12 the catalogue has no card.
CardPackReward MakeSampleCardPack(const ProductType* type, int kinds, int cardsOfEach) {
  Reward reward;
  for (int i = 0; i < kinds; i++) reward.inventoryItems.push_back(MakeEntry(CARD_ID + i, cardsOfEach));
  // The cards really reach the player: they are merged into the inventory, not just shown in the
  // pack.
  GetInventory()->MergeInventoryItems(reward.inventoryItems);
  CardPackReward pack = reward.GetCardPackReward();
  pack.productType = type;
  return pack;
}
