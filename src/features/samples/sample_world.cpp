/*
 * Sets up a world that needs no servers: countries, configuration, my user, a season with its
 * leagues, and players who can be made for any id from 1 on. FillWorldWithSamples comes first, as
 * the season and the sample users reach for my user; SignInSamplePlayer calls it itself. A
 * player's looks follow from the id by remainder, so the same id gives the same person again.
 * MakeSampleUser builds on MakeSamplePlayer and turns the worn hero into an inventory entry.
 */
#include "features/samples/sample_world.h"

#include "core/device/addressable_manager.h"
#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_extension.h"
#include "features/account/user_manager.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/types.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/mediator_socket_manager.h"

namespace {

// Ids count from 1 in the order of the list, and the players' table below refers to them: its
// country 11 is France. A country put in between would move players to other countries, so new
// ones belong at the end.
void AddCountries() {
  const char* const countries[][2] = {
      {"ar", "Argentina"},      {"at", "Austria"},
      {"be", "Belgium"},        {"br", "Brazil"},
      {"ca", "Canada"},         {"cl", "Chile"},
      {"co", "Colombia"},       {"dk", "Denmark"},
      {"eg", "Egypt"},          {"fi", "Finland"},
      {"fr", "France"},         {"de", "Germany"},
      {"gr", "Greece"},         {"in", "India"},
      {"id", "Indonesia"},      {"ie", "Ireland"},
      {"it", "Italy"},          {"jp", "Japan"},
      {"ma", "Morocco"},        {"nl", "Netherlands"},
      {"gb", "United Kingdom"}, {"us", "United States of America"},
      {"tr", "Türkiye"},
  };
  auto response = std::make_shared<GetCountriesResponse>();
  for (const auto& [flag, name] : countries) {
    auto country = std::make_shared<Country>();
    country->id = int(response->countries.size()) + 1;
    country->name = name;
    country->flagName = flag;
    country->countryCode = ToUpperLocalized(flag);
    response->countries.push_back(country);
  }
  HearFromBackend<GetCountriesRequest>(response);
}

}  // namespace

void FillWorldWithSamples() {
  // There are no servers: nobody has to hear of it, and no picture waits for its download.
  MediatorSocketManager::sOnUnsent = [] {};
  AddressableManager::GetInstance()->StartRemoteAddressable();
  PreferenceHelper::SetFirstLogin(false);
  AddCountries();
  // A new object replaces the old configuration, so anything that writes prices into it has to
  // come after this.
  known.config = std::make_shared<Config>();
  known.config->discordUrl = "https://chat.vexokick.example/";
  auto user = std::make_shared<User>();
  user->id = 1;
  user->username = "Lena";
  user->level = 24;
  user->currentLevelExperience = 620;
  user->nextLevelExperience = 1000;
  user->unreadFriendRequestCount = 3;
  // The inventory is filled before the user becomes mine, so nobody who asks for my user finds it
  // without one.
  user->inventory = std::make_shared<Inventory>();
  user->inventory->coin = 18400;
  user->inventory->gem = 326;
  user->inventory->cash = 40;
  UserManager::GetInstance()->SetMyUser(user);
  known.onlinePlayerCount = 12480;
}

void SignInSamplePlayer() {
  FillWorldWithSamples();
  // FillSampleCatalogue puts its own object here too, so the levels of whichever runs later are
  // the ones that stay.
  known.characters = std::make_shared<GetCharactersResponse>();
  for (int level : {1, 3}) {  // who wears nothing has a default hero, and that is at level 1
    auto heroLevel = std::make_shared<HeroLevel>();
    // Level 1 belongs to id -1, the default hero made below, and level 3 to id 0. The heroes that
    // sample players wear are at level 3 as well.
    heroLevel->heroId = level == 1 ? -1 : 0;
    heroLevel->level = level;
    heroLevel->strength = 290;
    heroLevel->agility = 300;
    heroLevel->flair = 310;
    known.characters->heroLevels.push_back(heroLevel);
  }
  auto standard = std::make_shared<Item>();
  standard->hero = std::make_shared<Hero>();
  standard->hero->id = -1;
  standard->key = standard->hero->key = "hero_default";
  known.heroes = {standard};
}

// The league that a player's id says, in a season that runs.
void StartSampleSeason() {
  // Needs my user already. Sample users copy the reference to my userSeason when they are made, so
  // those made before this call do not get the new season.
  known.season = std::make_shared<Season>();
  known.season->endDate = DateUtils::GetEpochTimeSec() + 12 * 86400 + 4 * 3600;
  known.season->decreaseTrophyRatio = 30;
  GetUser()->userSeason = std::make_shared<UserSeason>();
  GetUser()->userSeason->season = known.season;
  List<Ref<League>> leagues;
  for (const LeagueType* type : LeagueType::ALL) {
    if (type->id < 0) continue;
    leagues.push_back(std::make_shared<League>());
    League& league = *leagues.back();
    league.id = type->id;
    // Leagues lie 300 trophies apart from id 2 on: id 2 spans 100 to 399, id 3 starts at 400. Ids
    // 0 and 1 keep the minimum a new League has.
    if (type->id > 1) league.minTrophy = 100 + 300 * (type->id - 2);
    // Both ends belong to the league, hence 299. CHAMPIONS_3 has no span: its maximum equals its
    // minimum.
    league.maxTrophy = type == LeagueType::CHAMPIONS_3 ? league.minTrophy : league.minTrophy + 299;
  }
  known.leagues.Set(leagues);
}

// Each wears something else; the first has the defaults.
static void Wear(Player& player, ItemType type, std::initializer_list<const char*> keys) {
  // An initializer_list has no index operator, so begin() is used as an array. With four keys,
  // players 1 and 5 get the first, and where that is null they wear nothing of this type.
  const char* key = keys.begin()[size_t(player.id - 1) % keys.size()];
  if (!key) return;
  auto item = std::make_shared<Item>();
  item->type = type;
  item->key = key;
  player.items.push_back(item);
}

// Four skins take turns, so player 5 has the first one again. The strings are literals and outlive
// every caller; the line breaks inside them are plain white space in the JSON.
const char* GetSampleSkin(int playerId) {
  static const char* const SKINS[] = {
      R"({"pattern":{"key":"skin_pattern_zigzag","layerCount":2},"border":{"key":"skin_border_studs"},
          "icon":{"key":"skin_icon_crown"},"patternAngle":-30,"patternSize":58,"colors":{"border_0":"#0B2D66",
          "border_1":"#FFC629","pattern_0":"#1E56D8","pattern_1":"#FFC629","pattern_2":"#FFFFFF","icon_1":"#FFFFFF"}})",
      R"({"preDesignedKey":"skin_br","avatar":"10","avatarColor":"#FFFFFF"})",
      R"({"pattern":{"key":"skin_pattern_sun","layerCount":2},"border":{"key":"skin_border_rope","layerCount":2},
          "icon":{"key":"skin_icon_hero","variantCount":6},"iconVariant":3,"colors":{"border_0":"#7A1FA2",
          "border_1":"#FFFFFF","border_2":"#FF7AC8","pattern_0":"#FF7AC8","pattern_1":"#FFD6EE"}})",
      R"({"pattern":{"key":"skin_pattern_checks"},"colors":{"border_0":"#E8262B","pattern_0":"#FFFFFF",
          "pattern_1":"#1B1F2A"},"avatar":"KY7","avatarColor":"#FFE14A"})",
  };
  return SKINS[size_t(playerId - 1) % std::size(SKINS)];
}

// There are twelve rows: player 13 gets the first row again but keeps 13 as the id. The last three
// columns are level, country id and league id.
Ref<Player> MakeSamplePlayer(int id) {
  static const struct {
    const char *name, *hero;
    RarityType rarity;
    int level, country, league;
  } PLAYERS[] = {
      {"Lena", "hero_default", RarityType::COMMON, 24, 11, 9},
      {"Big Ben", "hero_morso", RarityType::COMMON, 12, 21, 6},
      {"Mirela", "hero_sola", RarityType::LEGENDARY, 31, 17, 14},
      {"kaya07", "hero_tik", RarityType::EXCLUSIVE, 14, 8, 12},
      {"Paulo", "hero_axi", RarityType::RARE, 9, 1, 3},
      {"Ines", "hero_knox", RarityType::RARE, 27, 10, 12},
      {"the_wall_of_1998", "hero_default", RarityType::COMMON, 3, 4, 1},
      {"小龙", "hero_morso", RarityType::COMMON, 18, 15, 9},
      {"Zoë", "hero_sola", RarityType::LEGENDARY, 40, 5, 13},
      {"Tomasz", "hero_tik", RarityType::EXCLUSIVE, 22, 2, 8},
      {"Nour", "hero_axi", RarityType::RARE, 16, 9, 7},
      {"Emre", "hero_knox", RarityType::RARE, 11, 19, 5},
  };
  const auto& [name, hero, rarity, level, country, league] = PLAYERS[size_t(id - 1) % std::size(PLAYERS)];
  auto item = std::make_shared<Item>();
  item->rarity = rarity;
  item->hero = std::make_shared<Hero>();
  item->hero->key = hero;
  item->level = 3;
  auto player = std::make_shared<Player>();
  player->id = id;
  player->username = name;
  player->level = level;
  player->countryId = country;
  player->leagueId = league;
  // The hero must stay the first item, because MakeSampleUser takes items[0] for it. Its id and
  // type are not set here but there.
  player->items = {item};
  Wear(*player, ItemType::BALL_TRAIL, {nullptr, "bt_fire", "bt_rainbow", "bt_stars"});
  Wear(*player, ItemType::GOAL_EXPLOSION, {nullptr, "ge_fire", "ge_ice", "ge_stars"});
  // The skin goes on last and has a single key that is not null, so it is certain to be the last
  // item, and the next line gives the skin's properties to the right one.
  Wear(*player, ItemType::SKIN, {"skin"});
  player->items.back()->skinProperty = GetSampleSkin(id);
  return player;
}

Ref<User> MakeSampleUser(int id) {
  const Ref<Player> player = MakeSamplePlayer(id);
  auto user = std::make_shared<User>();
  user->id = player->id;
  user->username = player->username;
  user->level = player->level;
  user->countryId = player->countryId;
  user->leagueId = player->leagueId;
  user->userSeason = GetUser()->userSeason;
  user->inventory = std::make_shared<Inventory>();
  const Ref<Item> hero = player->items[0];
  // The same twelve as the rows of the players' table: players 1 and 13 wear the same hero and
  // share item 9300.
  hero->id = 9300 + (id - 1) % 12;
  hero->type = ItemType::HERO;
  // The inventory entry holds only an id, so the item itself has to be registered to be found.
  known.items.AddUnlisted(hero);
  auto entry = std::make_shared<InventoryItem>();
  entry->itemId = hero->id;
  entry->level = hero->level;
  entry->isEquipped = true;
  user->inventory->inventoryItems = {entry};
  // Player 1 has 3920 trophies and player 11 has 1020; 12 leaves no remainder and so has the most,
  // 4210.
  user->rankedTrophy = 4210 - 290 * (id % 12);
  // Gives values from 1 to 4: player 3 has 1, player 4 has 4.
  user->onlineStatus = UserOnlineStatus(4 - id % 4);
  // Every third player is without a club. Whatever all users need must be set above this line, or
  // players 3, 6, 9 and so on would miss it.
  if (id % 3 == 0) return user;
  user->clubMember = std::make_shared<ClubMember>();
  user->clubMember->club = std::make_shared<Club>();
  user->clubMember->club->name = id % 2 ? "Harbour FC" : "Spark United";
  return user;
}
