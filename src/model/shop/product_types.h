/*
 * Defines the fixed tables of what the shop deals in: products, the card packs behind some of
 * them, and the enums for rarity, price and pack size that describe them. Each table is a macro
 * list that is expanded twice, once inside its struct and once after it. Products point to their
 * pack and carry their currency pack, so a product answers questions about its pack by asking the
 * PackType. The pack table has to come first, because the product rows name its entries. Single
 * products are recognised by address, families of products by a range of ids.
 */
#pragma once

#include "model/enumeration.h"

// The numbers are written out, so adding a rarity doesn't shift the others. A hero upgrade's price
// is matched by equality with this value, not by order.
enum class RarityType : int { NONE = 0, COMMON = 1, UNCOMMON = 2, RARE = 3, EXCLUSIVE = 4, LEGENDARY = 5 };

// The ending that tells a rarity's pictures apart.
constexpr const char* GetRarityColorName(RarityType rarity) {
  // Only the three highest rarities have an ending of their own.
  switch (rarity) {
    case RarityType::RARE:
      return "purp";
    case RarityType::EXCLUSIVE:
      return "red";
    case RarityType::LEGENDARY:
      return "yellow";
    // NONE, COMMON and UNCOMMON share this ending, as does a number that is no rarity, so the
    // result is never null.
    default:
      return "blue";
  }
}

// The tier within a rarity.
enum class SubRarityType : int { NONE = 0, TIER_3 = 1, TIER_2 = 2, TIER_1 = 3 };

// What a price is paid in. IAP is a purchase through the platform's store.
enum class PriceType : int { NONE = -1, IAP = 0, GEM = 1, COIN = 2, FREE = 4, REWARDED_AD = 5, CASH = 6 };

// The packs of the shop's currency list.
enum class CurrencyPackType : int {
  // Marks a product that is no currency pack; it is the default in ProductType.
  NONE = 0,
  // These numbers are separate from product ids: GEM_PACK_1 is 1 here, but the product of that
  // name has the id 200.
  GEM_PACK_1 = 1,
  GEM_PACK_2 = 2,
  GEM_PACK_3 = 3,
  GEM_PACK_4 = 4,
  GEM_PACK_5 = 5,
  GEM_PACK_6 = 6,
  // Coin packs start at 100 and cash packs at 200, which leaves each group room to grow without
  // touching the next.
  COIN_PACK_1 = 100,
  COIN_PACK_2 = 101,
  COIN_PACK_3 = 102,
  COIN_PACK_4 = 103,
  COIN_PACK_5 = 104,
  CASH_PACK_1 = 200,
  CASH_PACK_2 = 201,
  CASH_PACK_3 = 202
};

// Given by hand in each pack row. It can't be told from the pack's name: EMOJI_PACK_MEGA is SMALL,
// while CHARACTER_PACK_MEGA is MEGA.
enum class PackSize : int { SMALL = 0, REGULAR = 1, LARGE = 2, MEGA = 3, ULTRA = 4 };

// Numbered by position, unlike the enums above, so a kind inserted in the middle shifts those
// after it.
enum class PackKind : int { NONE, CHARACTER, ACCESSORY, BALL, EMOJI, GOAL_CELEBRATION };

// The card packs. They have no id: a product points to its pack.
#define PACK(kind, sprite, rarity, size) PackKind::kind, sprite, RarityType::rarity, PackSize::size
// Each row gives a name and, through PACK, the values of PackType's fields in their order: kind,
// sprite, rarity, size. Rows may share a sprite, as the three accessory packs do, or even rarity
// and size, as CHARACTER_PACK_ULTRA and CHARACTER_PACK_PASS do, so none of these fields identifies
// a pack.
#define PACK_TYPES(V, T)                                                                          \
  V(T, NONE, PACK(NONE, "", NONE, SMALL))                                                         \
  V(T, CHARACTER_PACK_FREE, PACK(CHARACTER, "pack_character_free", COMMON, SMALL))                \
  V(T, CHARACTER_PACK_COMMON, PACK(CHARACTER, "pack_character_common", COMMON, SMALL))            \
  V(T, CHARACTER_PACK_RARE, PACK(CHARACTER, "pack_character_rare", RARE, REGULAR))                \
  V(T, CHARACTER_PACK_LEGENDARY, PACK(CHARACTER, "pack_character_legendary", LEGENDARY, LARGE))   \
  V(T, CHARACTER_PACK_MEGA, PACK(CHARACTER, "pack_character_mega", LEGENDARY, MEGA))              \
  V(T, CHARACTER_PACK_ULTRA, PACK(CHARACTER, "pack_character_ultra", LEGENDARY, ULTRA))           \
  V(T, CHARACTER_PACK_PASS, PACK(CHARACTER, "pack_character_pass", LEGENDARY, ULTRA))             \
  V(T, CHARACTER_PACK_COLLECTION, PACK(CHARACTER, "pack_character_collection", LEGENDARY, LARGE)) \
  V(T, ACCESSORY_PACK_COMMON, PACK(ACCESSORY, "pack_accessory", COMMON, SMALL))                   \
  V(T, ACCESSORY_PACK_RARE, PACK(ACCESSORY, "pack_accessory", RARE, REGULAR))                     \
  V(T, ACCESSORY_PACK_LEGENDARY, PACK(ACCESSORY, "pack_accessory", LEGENDARY, LARGE))             \
  V(T, BALL_PACK_COMMON, PACK(BALL, "pack_ball_common", COMMON, SMALL))                           \
  V(T, BALL_PACK_RARE, PACK(BALL, "pack_ball_rare", RARE, SMALL))                                 \
  V(T, BALL_PACK_LEGENDARY, PACK(BALL, "pack_ball_legendary", LEGENDARY, SMALL))                  \
  V(T, EMOJI_PACK, PACK(EMOJI, "pack_emoji", COMMON, SMALL))                                      \
  V(T, EMOJI_PACK_MEGA, PACK(EMOJI, "pack_emoji_mega", COMMON, SMALL))                            \
  V(T, GC_PACK_COMMON, PACK(GOAL_CELEBRATION, "pack_gc_common", COMMON, SMALL))                   \
  V(T, GC_PACK_RARE, PACK(GOAL_CELEBRATION, "pack_gc_rare", RARE, SMALL))                         \
  V(T, GC_PACK_LEGENDARY, PACK(GOAL_CELEBRATION, "pack_gc_legendary", LEGENDARY, SMALL))

// One card pack. Products refer to it by pointer, and the test for "no pack" compares that pointer
// with NONE, so the rows themselves must be used, not copies of them.
struct PackType {
  ENUMERATION(PackType, PACK_TYPES)
  PackKind kind;
  // The order of this field and its neighbours must stay that of the arguments in PACK.
  const char* spriteName;
  RarityType rarityType;
  PackSize packSize;

  // These tests look at the kind alone, so a new pack row is covered as soon as its kind is set.
  // The NONE pack has the kind NONE and fails all five.
  bool IsCharacterPack() const { return kind == PackKind::CHARACTER; }
  bool IsAccessoryPack() const { return kind == PackKind::ACCESSORY; }
  bool IsBallPack() const { return kind == PackKind::BALL; }
  bool IsEmojiPack() const { return kind == PackKind::EMOJI; }
  bool IsGcPack() const { return kind == PackKind::GOAL_CELEBRATION; }
};
// Expands the rows again, and with them PACK, which is why PACK may be undefined only after this
// line.
ENUMERATION_ROWS(PackType, PACK_TYPES)
#undef PACK

// Everything that a player can be given, win or buy.
#define PRODUCT_TYPES(V, T)                                                         \
  V(T, NONE, -1)                                                                    \
  V(T, COIN, 1, "coin")                                                             \
  V(T, GEM, 2, "gem")                                                               \
  V(T, CASH, 3, "cash")                                                             \
  V(T, BALL, 4, "ball")                                                             \
  V(T, EMOJI, 5, "emoji")                                                           \
  V(T, GOAL_EMOJI, 6, "goal_emoji")                                                 \
  V(T, GOAL_CELEBRATION, 7, "goal_celebration")                                     \
  V(T, GOAL_EXPLOSION, 8, "goal_explosion")                                         \
  V(T, SCORE_BANNER, 9, "score_banner")                                             \
  V(T, HERO, 10)                                                                    \
  V(T, HERO_CARD, 11, "hero_card")                                                  \
  V(T, ACCESSORY, 12)                                                               \
  V(T, ACCESSORY_CARD, 13, "accessory_card")                                        \
  V(T, BALL_TRAIL, 14, "ball_trail")                                                \
  V(T, BOOSTER_TROPHY_2X, 100, "trophy_booster")                                    \
  V(T, BOOSTER_EXP_2X, 101, "exp_booster")                                          \
  V(T, BOOSTER_PASS_2X, 102, "pass_booster")                                        \
  V(T, GEM_PACK_1, 200, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_1)        \
  V(T, GEM_PACK_2, 201, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_2)        \
  V(T, GEM_PACK_3, 202, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_3)        \
  V(T, GEM_PACK_4, 203, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_4)        \
  V(T, GEM_PACK_5, 204, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_5)        \
  V(T, GEM_PACK_6, 205, "gem", PackType::NONE, CurrencyPackType::GEM_PACK_6)        \
  V(T, CASH_PACK_1, 300, "cash", PackType::NONE, CurrencyPackType::CASH_PACK_1)     \
  V(T, CASH_PACK_2, 301, "cash", PackType::NONE, CurrencyPackType::CASH_PACK_2)     \
  V(T, CASH_PACK_3, 302, "cash", PackType::NONE, CurrencyPackType::CASH_PACK_3)     \
  V(T, COIN_PACK_1, 400, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_1)     \
  V(T, COIN_PACK_2, 401, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_2)     \
  V(T, COIN_PACK_3, 402, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_3)     \
  V(T, COIN_PACK_4, 403, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_4)     \
  V(T, COIN_PACK_5, 404, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_5)     \
  V(T, CHARACTER_PACK_COMMON, 600, "pack", PackType::CHARACTER_PACK_COMMON)         \
  V(T, CHARACTER_PACK_RARE, 601, "pack", PackType::CHARACTER_PACK_RARE)             \
  V(T, CHARACTER_PACK_LEGENDARY, 602, "pack", PackType::CHARACTER_PACK_LEGENDARY)   \
  V(T, CHARACTER_PACK_MEGA, 603, "pack", PackType::CHARACTER_PACK_MEGA)             \
  V(T, CHARACTER_PACK_FREE, 604, "pack", PackType::CHARACTER_PACK_FREE)             \
  V(T, CHARACTER_PACK_ULTRA, 605, "pack", PackType::CHARACTER_PACK_ULTRA)           \
  V(T, CHARACTER_PACK_COLLECTION, 606, "pack", PackType::CHARACTER_PACK_COLLECTION) \
  V(T, CHARACTER_PACK_PASS, 607, "pack", PackType::CHARACTER_PACK_PASS)             \
  V(T, ACCESSORY_PACK_COMMON, 700, "pack", PackType::ACCESSORY_PACK_COMMON)         \
  V(T, ACCESSORY_PACK_RARE, 701, "pack", PackType::ACCESSORY_PACK_RARE)             \
  V(T, ACCESSORY_PACK_LEGENDARY, 702, "pack", PackType::ACCESSORY_PACK_LEGENDARY)   \
  V(T, BALL_PACK_COMMON, 800, "ball", PackType::BALL_PACK_COMMON)                   \
  V(T, BALL_PACK_RARE, 801, "ball", PackType::BALL_PACK_RARE)                       \
  V(T, BALL_PACK_LEGENDARY, 802, "ball", PackType::BALL_PACK_LEGENDARY)             \
  V(T, EMOJI_PACK, 900, "emoji", PackType::EMOJI_PACK)                              \
  V(T, EMOJI_BOX, 901, "emoji")                                                     \
  V(T, GC_PACK_COMMON, 1000, "goal_celebration", PackType::GC_PACK_COMMON)          \
  V(T, GC_PACK_RARE, 1001, "goal_celebration", PackType::GC_PACK_RARE)              \
  V(T, GC_PACK_LEGENDARY, 1002, "goal_celebration", PackType::GC_PACK_LEGENDARY)    \
  V(T, CLUB_BADGE, 1200)                                                            \
  V(T, BUNDLE, 1300)                                                                \
  V(T, PASS, 1400)                                                                  \
  V(T, REMOVE_ADS, 1500, "remove_ads")                                              \
  V(T, GEM_BANK, 1600)                                                              \
  V(T, BOX_COMMON, 1700, "common_box")                                              \
  V(T, BOX_UNCOMMON, 1701, "uncommon_box")                                          \
  V(T, BOX_RARE, 1702, "rare_box")                                                  \
  V(T, BOX_EPIC, 1703, "epic_box")                                                  \
  V(T, BOX_LEGENDARY, 1704, "legendary_box")                                        \
  V(T, SKIN, 1800)

struct ProductType {
  // The values in a row fill the fields below in order, and those left out keep their defaults. A
  // currency pack therefore has to write PackType::NONE before its CurrencyPackType: COIN_PACK_2
  // is 401, "coin", PackType::NONE, CurrencyPackType::COIN_PACK_2.
  ENUMERATION(ProductType, PRODUCT_TYPES)
  int id;
  // Empty for products whose rows name no icon, such as HERO and BUNDLE.
  const char* smallIconName = "";
  // The pack tests below dereference this without a check, so a row must never set it to null.
  const PackType* packType = PackType::NONE;  // never null
  CurrencyPackType currencyPackType = CurrencyPackType::NONE;
  // Derived from id, which has to be declared before it. The NONE product, with id -1, gets
  // "NULL"; other rows get their own name unless they state another.
  const char* analyticsName = id == -1 ? "NULL" : name;

  // Ids are unique in the table, so the order of the rows doesn't matter to this search.
  static const ProductType* GetById(int id) { return FindBy(&ProductType::id, id, NONE); }
  // Each currency pack stands in exactly one row, so a match is unambiguous.
  // CurrencyPackType::NONE is shared by the rest of the products and identifies none of them.
  static const ProductType* GetByCurrencyPackType(CurrencyPackType type) {
    return FindBy(&ProductType::currencyPackType, type, NONE);
  }
  // COIN gives "product_small_icon_coin", and so does each coin pack. A product without an icon
  // gives the bare prefix.
  std::string GetSmallIconName() const { return std::string("product_small_icon_") + smallIconName; }

  // Compares addresses, as do the other single-product tests, so it holds for the table's own
  // entry and not for a copy.
  bool IsCoin() const { return this == COIN; }
  bool IsGem() const { return this == GEM; }
  bool IsCash() const { return this == CASH; }
  // The currencies themselves, not the packs that contain them: COIN is one, COIN_PACK_1 isn't.
  bool IsCurrency() const { return IsCoin() || IsGem() || IsCash(); }
  // Covers the ids 200 to 205. A further gem pack needs the upper bound moved to it, or it won't
  // be recognised.
  bool IsGemPack() const { return IsBetween(GEM_PACK_1, GEM_PACK_6); }
  bool IsCoinPack() const { return IsBetween(COIN_PACK_1, COIN_PACK_5); }
  bool IsCashPack() const { return IsBetween(CASH_PACK_1, CASH_PACK_3); }
  bool IsCurrencyPack() const { return IsGemPack() || IsCoinPack() || IsCashPack(); }

  // Card packs only. Currency packs have no PackType, so GEM_PACK_1 isn't a pack here;
  // IsCurrencyPack is the test for those.
  bool IsPack() const { return packType != PackType::NONE; }
  // For a product without a pack this asks PackType::NONE, which answers false, so IsPack needn't
  // be called first.
  bool IsCharacterPack() const { return packType->IsCharacterPack(); }
  bool IsAccessoryPack() const { return packType->IsAccessoryPack(); }
  bool IsBallPack() const { return packType->IsBallPack(); }
  bool IsEmojiPack() const { return packType->IsEmojiPack(); }
  bool IsGcPack() const { return packType->IsGcPack(); }

  // The single ball, id 4. The ball packs, 800 to 802, answer to IsBallPack instead, and emojis
  // and goal celebrations are split the same way.
  bool IsBall() const { return this == BALL; }
  bool IsBallTrail() const { return this == BALL_TRAIL; }
  bool IsEmoji() const { return this == EMOJI; }
  // Though its id follows EMOJI_PACK, this product has no PackType, so IsPack and IsEmojiPack are
  // false for it. IsBox doesn't include it either.
  bool IsEmojiBox() const { return this == EMOJI_BOX; }
  bool IsGc() const { return this == GOAL_CELEBRATION; }
  bool IsGoalEmoji() const { return this == GOAL_EMOJI; }
  bool IsGoalExplosion() const { return this == GOAL_EXPLOSION; }
  bool IsScoreBanner() const { return this == SCORE_BANNER; }
  bool IsCustomSkin() const { return this == SKIN; }

  bool IsTrophyBooster() const { return this == BOOSTER_TROPHY_2X; }
  bool IsExpBooster() const { return this == BOOSTER_EXP_2X; }
  bool IsPassBooster() const { return this == BOOSTER_PASS_2X; }
  // Lists the boosters one by one, so a new one must be added here as well as to the table.
  bool IsBooster() const { return IsTrophyBooster() || IsExpBooster() || IsPassBooster(); }
  bool IsBundle() const { return this == BUNDLE; }
  bool IsRemoveAds() const { return this == REMOVE_ADS; }
  // Covers the ids 1700 to 1704, from common to legendary.
  bool IsBox() const { return IsBetween(BOX_COMMON, BOX_LEGENDARY); }

 private:
  // Products of one kind have neighbouring ids.
  bool IsBetween(const ProductType* first, const ProductType* last) const {
    // Both ends belong to the range: for the cash packs, 300 and 302 pass and 303 doesn't. Any
    // product given an id inside a range joins that family, whatever its name.
    return id >= first->id && id <= last->id;
  }
};
ENUMERATION_ROWS(ProductType, PRODUCT_TYPES)
