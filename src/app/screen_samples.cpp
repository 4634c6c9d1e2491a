#include "account/config_manager.h"
#include "account/country_manager.h"
#include "account/data_manager.h"
#include "account/select_country_dialog.h"
#include "account/user_manager.h"
#include "app/sample_parts.h"
#include "app/samples.h"
#include "core/network_hooks.h"
#include "core/preference_helper.h"
#include "engine/template.h"
#include "model/api_types.h"
#include "model/config_records.h"
#include "model/hero_records.h"
#include "model/item_records.h"
#include "model/responses/startup_responses.h"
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
  NetworkHooks::sShowMediatorDisconnect = [] {};  // there are no servers, and nobody has to hear of it
  PreferenceHelper::SetFirstLogin(false);
  AddCountries();
  ConfigManager::GetInstance()->config = std::make_shared<Config>();
  ConfigManager::GetInstance()->config->discordUrl = "https://chat.vexokick.example/";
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
