/*
 * Lists the heroes' screens and dialogs as samples, each in a state worth seeing. Each sample
 * first fills the collection with sample data, since the heroes and accessories are then picked by
 * their place in the lists. Where a tap or a server's answer would be needed, the matching event
 * or response is sent from here after a short wait.
 */
#include "core/controller/telling.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/character_fragment.h"
#include "features/collection/characters/hero_level_info_dialog.h"
#include "features/collection/characters/hero_upgrade_fragment.h"
#include "features/collection/characters/hero_upgrade_reward_dialog.h"
#include "features/samples/sample_collection.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

// The index isn't checked: FillSampleCollection has to run first and give at least that many
// heroes.
Ref<HeroListItem> GetHero(int index) {
  return CharacterManager::GetInstance()->GetHeroListItems()[size_t(index)];
}

// The screen with a hero, or a tab, that has been tapped.
void ShowHero(int index) {
  FillSampleCollection();
  auto& page = BaseController::GetCurrentActivity()->StartFragment<CharacterFragment>();
  // The wait leaves the page half a second to build itself up before the selection reaches it.
  Tween::After(page, 0.5f, [index] { SendEvent(HeroListItemLayout::EVENT_SELECTED, GetHero(index)); });
}

void ShowTab(int tab, int index) {
  FillSampleCollection();
  auto& page = BaseController::GetCurrentActivity()->StartFragment<CharacterFragment>();
  Tween::After(page, 0.5f, [&page, tab, index] {
    // The tab is changed before the item is selected, so the selection meets the list it belongs
    // to.
    page.Find<TabView>("Tab").SetSelectedIndex(tab);
    const CharacterManager& characters = *CharacterManager::GetInstance();
    // Tab 1 has the collars; any other number picks from the glasses.
    auto items = tab == 1 ? characters.GetCollarListItems() : characters.GetGlassesListItems();
    SendEvent(AccessoryListItemLayout::EVENT_SELECTED, items[size_t(index)]);
  });
}

// One of the moments at which a hero grows: a shot picks it. It begins after a second.
void ShowUpgrade() {
  FillSampleCollection();
  Ref<HeroListItem> hero = GetHero(2);
  auto& page = BaseController::GetCurrentActivity()->StartFragment<HeroUpgradeFragment>();
  const CharacterManager& characters = *CharacterManager::GetInstance();
  page.SetData(hero, characters.GetGlassesListItems()[0], characters.GetCollarListItems()[0]);
  Tween::After(page, 1, [hero] {
    // No request goes out. The answer is made up here and told as if it had arrived, so that its
    // hearers do what they would do after a real upgrade.
    auto request = std::make_shared<UpgradeHeroRequest>();
    request->heroListItem = hero;
    auto response = std::make_shared<UpgradeHeroResponse>();
    response->success = true;
    response->coin = 13400;
    // Listeners get the request along with the response, and the request is what names the hero.
    response->SetRequest(request);
    TellAnswer(response);
  });
}

// The indices refer to the sample collection: a change in its order changes what these names show.
const Sample SAMPLES[] = {
    {"CharacterFragment", [] { ShowHero(0); }},
    {"CharacterFragmentUpgradable", [] { ShowHero(2); }},
    {"CharacterFragmentClaimable", [] { ShowHero(3); }},
    {"CharacterFragmentExclusive", [] { ShowHero(4); }},
    {"CharacterFragmentLocked", [] { ShowHero(5); }},
    {"CharacterFragmentCollars", [] { ShowTab(1, 1); }},
    {"CharacterFragmentGlasses", [] { ShowTab(2, 0); }},
    {"HeroUpgradeFragment", ShowUpgrade},
    {"HeroUpgradeRewardDialog",
     [] {
       FillSampleCollection();
       // Raises the hero to level 6, so the number of new stars depends on its level in the sample
       // data.
       HeroUpgradeRewardDialog::Show(*BaseController::GetCurrentActivity(), GetHero(1), 6, 0);
     }},
    {"HeroLevelInfoDialog",
     [] {
       FillSampleCollection();
       HeroLevelInfoDialog::Show(*BaseController::GetCurrentActivity(), GetHero(2));
     }},
};

}  // namespace
