#include "engine/scroll_view.h"
#include "features/account/login_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/character_fragment.h"
#include "features/main_screen/main_fragment.h"
#include "features/passes/pass_dialog.h"
#include "features/passes/pass_ended_dialog.h"
#include "features/passes/pass_fragment.h"
#include "features/passes/trophy_road_badge_up_dialog.h"
#include "features/passes/trophy_road_fragment.h"
#include "features/samples/sample_roads.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/passes/trophy_road_records.h"
#include "model/shop/types.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/sample.h"

namespace {

BaseActivity& Activity() { return *BaseUtilityController::GetCurrentActivity(); }

void OpenBadgeUp() {
  auto badge = std::make_shared<TrophyRoadBadge>();
  badge->id = TrophyBadgeType::KING_OF_THE_PITCHES_2->id;
  TrophyRoadBadgeUpDialog::Show(Activity(), badge);
}

// A road, scrolled to a share of its length.
template <class Page>
void OpenRoad(const SampleRoads& roads, float place) {
  FillSampleRoads(roads);
  auto& page = Activity().StartFragment<Page>();
  if (place >= 0)
    Tween::After(page, 0.5f,
                 [&page, place] { page.template Find<ScrollView>("Rewards").SetNormalizedPosition(place); });
}

void OpenMainScreen(const SampleRoads& roads) {
  SignInSamplePlayer();
  SendEvent(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED);
  FillSampleRoads(roads);
  Activity().StartFragment<MainFragment>();
}

// What the character screen says of a hero that the pass gives.
void OpenPassHero(const SampleRoads& roads) {
  FillSampleRoads(roads);
  known.heroes.clear();
  for (const Ref<Item>& item : known.items.GetAll())
    if (item->type == ItemType::HERO) known.heroes.push_back(item);
  auto& page = Activity().StartFragment<CharacterFragment>();
  Tween::After(page, 0.5f, [] {
    for (const Ref<HeroListItem>& hero : CharacterManager::GetInstance()->GetHeroListItems())
      if (hero->isPassItem) SendEvent(HeroListItemLayout::EVENT_SELECTED, hero);
  });
}

void OpenPassEnded() {
  DialogQueueManager::GetInstance()->AddDialog<PassEndedDialog>(
      Activity(), [](PassEndedDialog& dialog) { dialog.SetData(PassType::PREMIUM); });
}

const Sample SAMPLES[] = {
    {"TrophyRoadBadgeUpDialog", OpenBadgeUp},
    {"TrophyRoadFragment", [] { OpenRoad<TrophyRoadFragment>({}, -1); }},
    {"TrophyRoadFragmentStart", [] { OpenRoad<TrophyRoadFragment>({.trophy = 20, .maxTrophy = 70}, 0); }},
    {"TrophyRoadFragmentEnd", [] { OpenRoad<TrophyRoadFragment>({.trophy = 1500, .maxTrophy = 1520}, 1); }},
    {"PassFragment", [] { OpenRoad<PassFragment>({}, 0.2f); }},
    {"PassFragmentStart", [] { OpenRoad<PassFragment>({.passPoints = 0}, 0); }},
    {"PassFragmentEnd", [] { OpenRoad<PassFragment>({.passPoints = 1460, .isPassPremium = true}, 1); }},
    {"PassFragmentLong", [] { OpenRoad<PassFragment>({.steps = 100}, 0); }},
    {"PassFragmentPremium", [] { OpenRoad<PassFragment>({.isPassPremium = true}, 0.45f); }},
    {"MainFragmentRoads", [] { OpenMainScreen({}); }},
    {"MainFragmentRoadsPremium",
     [] { OpenMainScreen({.trophy = 1465, .maxTrophy = 1470, .passPoints = 420, .isPassPremium = true}); }},
    {"PassDialog",
     [] {
       FillSampleRoads();
       PassDialog::Show(Activity());
     }},
    {"PassEndedDialog", OpenPassEnded},
    {"CharacterFragmentPass", [] { OpenPassHero({.passPoints = 0}); }},
    {"CharacterFragmentPassClaimable",
     [] { OpenPassHero({.passPoints = 350, .isPassPremium = true, .isFetched = false}); }},
};

}  // namespace
