#include "app/sample_parts.h"
#include "app/samples.h"
#include "core/device/addressable_manager.h"
#include "core/device/preference_helper.h"
#include "core/network_hooks.h"
#include "engine/template.h"
#include "engine/tween.h"
#include "features/account/country_manager.h"
#include "features/account/select_country_dialog.h"
#include "features/account/user_manager.h"
#include "features/start/config_manager.h"
#include "features/start/data_manager.h"
#include "model/api_types.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "ui/widgets/character_layout.h"

// The game's own screens, with a player who has come some way.

namespace {

Ref<Hero> MakeHero(const char* key) {
  auto hero = std::make_shared<Hero>();
  hero->key = key;
  return hero;
}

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
  };
  auto response = std::make_shared<GetCountriesResponse>();
  for (const auto& [flag, name] : countries) {
    auto country = std::make_shared<Country>();
    country->id = int(response->countries.size()) + 1;
    country->name = name;
    country->flagName = flag;
    response->countries.push_back(country);
  }
  CountryManager::GetInstance()->OnApiResponseReceive(ApiMethodType::GET_COUNTRIES, response, true);
}

}  // namespace

void FillWorldWithSamples() {
  // There are no servers: nobody has to hear of it, and no picture waits for its download.
  NetworkHooks::sShowMediatorDisconnect = [] {};
  AddressableManager::GetInstance()->StartRemoteAddressable();
  PreferenceHelper::SetFirstLogin(false);
  AddCountries();
  known.config = std::make_shared<Config>();
  known.config->discordUrl = "https://chat.vexokick.example/";
  auto user = std::make_shared<User>();
  user->id = 1;
  user->username = "Lena";
  user->level = 24;
  user->currentLevelExperience = 620;
  user->nextLevelExperience = 1000;
  user->unreadFriendRequestCount = 3;
  user->inventory = std::make_shared<Inventory>();
  user->inventory->coin = 18400;
  user->inventory->gem = 326;
  user->inventory->cash = 40;
  UserManager::GetInstance()->SetMyUser(user);
  DataManager::GetInstance()->onlinePlayerCount = 12480;
}

void FillSelectCountryDialog(Node& screen) {
  Templates::Instantiate("MainFragment", screen.GetParent()).SetSiblingIndex(0);
  screen.GetComponent<SelectCountryDialog>()->SetSelectedCountryId(11);
}

void FillHeroOnBall(Node& screen) {
  GetPart<CharacterLayout>(screen, "CharacterLayout").SetHero(MakeHero("hero_sola"), 3, false, false);
}

// An evening: alone at first, then with one friend, with three, and on the way to a match. A shot picks its moment.
void FillMainFragment(Node& screen) {
  using Type = MediatorSocketDataType;
  auto join = [](const Ref<Player>& player, bool isReady) {
    PlayerJoinedToPartyData joined;
    joined.player = player;
    player->isReady = isReady;
    HearFromMediator(Type::PLAYER_JOINED_TO_PARTY, joined);
  };
  Tween::After(screen, 2, [join] {
    CreatePartyResponseData created;
    created.isSuccess = true;
    created.party = std::make_shared<Party>();
    created.party->players = {MakeSamplePlayer(1)};
    HearFromMediator(Type::CREATE_PARTY_RESPONSE, created);
    join(MakeSamplePlayer(4), false);
  });
  Tween::After(screen, 4, [join] {
    join(MakeSamplePlayer(3), true);
    join(MakeSamplePlayer(5), true);
  });
  Tween::After(screen, 6, [] {
    for (int id : {1, 3, 4, 5}) {
      PlayerSettedReadyForPartyData ready;
      ready.playerId = id;
      HearFromMediator(Type::PLAYER_SETTED_READY_FOR_PARTY, ready);
    }
  });
  Tween::After(screen, 8,
               [] { HearFromMediator(Type::PARTY_MATCH_MAKING_STARTED, BaseMediatorSocketData()); });
  Tween::After(screen, 10, [] {
    PartyMatchFoundData found;
    found.rankedLobby = std::make_shared<RankedLobby>();
    found.rankedLobby->isPlayingInGameServer = true;
    HearFromMediator(Type::PARTY_MATCH_FOUND, found);
  });
  Tween::After(screen, 12, [] {
    ListenerSource<GameSocketListener>::sCurrent->ForEach(
        [](GameSocketListener& listener) { listener.OnGameSocketConnect(); });
  });
}
