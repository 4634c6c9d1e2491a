/*
 * Fills the account with a newcomer's data and opens the screen for each of the guide's dialogs.
 * BeANewcomer sets the common ground, the Show functions add what their screen needs and start it,
 * and SAMPLES ties each to a dialog's name. The data has to be in place before a fragment starts,
 * so each function fills first.
 */
#include "features/collection/character_manager.h"
#include "features/collection/characters/character_fragment.h"
#include "features/main_screen/main_fragment.h"
#include "features/samples/sample_collection.h"
#include "features/samples/sample_shop.h"
#include "features/samples/sample_world.h"
#include "features/shop/pack_info_dialog.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/passes/records.h"
#include "model/shop/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

// A newcomer's screens, each with the light that the guide then puts there.

namespace {

// The order matters, as BeANewcomer compares these with <.
enum Hero { UNKNOWN, CLAIMABLE, CLAIMED, EQUIPPED };  // the second one

void BeANewcomer(int matchCount, Hero hero) {
  const int MORSO = 2;
  FillWorldWithSamples();
  FillSampleCollection();
  User& me = *GetUser();
  me.level = 1;
  me.userStatistic = std::make_shared<UserStatistics>();
  me.userStatistic->totalMatch = matchCount;
  known.userPass = std::make_shared<UserPass>();
  known.packSlots = {};
  known.packSlots.clear();
  std::erase_if(GetInventory()->inventoryItems, [=](const Ref<InventoryItem>& entry) {
    const Ref<Item> item = entry->GetItem();
    const bool isOwned = item->type == ItemType::HERO;
    // Heroes past the second go. Of the second, the HERO item stays from CLAIMED on and other
    // items from CLAIMABLE on: with CLAIMABLE the hero itself is removed, as 1 < 2, but its other
    // items stay, as 1 < 1 is false.
    return !item->hero || item->hero->sortOrder > MORSO ||
           (item->hero->sortOrder == MORSO && hero < (isOwned ? CLAIMED : CLAIMABLE));
  });
  // Sets the flag on all entries, so what the samples had equipped before is cleared.
  for (const Ref<InventoryItem>& entry : GetInventory()->inventoryItems)
    entry->isEquipped = entry->itemId == (hero == EQUIPPED ? MORSO : 1);
}

void ShowMainScreen(int matchCount, Hero hero) {
  BeANewcomer(matchCount, hero);
  // Finishes the practice state by state; the loop ends only because SetStateDone moves the state
  // on.
  while (TutorialManager::GetCurrentTutorialState() < TutorialState::END_OF_GAME_PLAY)
    TutorialManager::GetInstance()->SetStateDone();
  BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
}

void ShowHeroes(Hero hero, bool isSelected) {
  BeANewcomer(1, hero);
  auto& page = BaseController::GetCurrentActivity()->StartFragment<CharacterFragment>();
  if (!isSelected) return;
  // The selection comes as an event, so the page must be listening by then.
  Tween::After(page, 0.4f, [] {
    SendEvent(HeroListItemLayout::EVENT_SELECTED, CharacterManager::GetInstance()->GetTutorialHeroListItem());
  });
}

Ref<PackSlot> WinPack(int secondsLeft) {
  BeANewcomer(1, UNKNOWN);
  const Ref<PackSlot> slot = MakeSampleSlot(1, secondsLeft);
  slot->isFirstSlotPacket = true;
  // Has to follow BeANewcomer, which empties the slots.
  known.packSlots = {slot};
  return slot;
}

void ShowPack(int secondsLeft) {
  // The samples use 0 for the dialog about unlocking and -1 for the one about opening.
  const Ref<PackSlot> slot = WinPack(secondsLeft);
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  activity.StartFragment<MainFragment>();
  PackInfoDialog::Show(activity, slot);
}

const Sample SAMPLES[] = {
    {"TutorialStartMatch1Dialog", [] { ShowMainScreen(0, UNKNOWN); }},
    {"TutorialSlotDialog",
     [] {
       // Here the main screen is shown without the pack's dialog, unlike in ShowPack.
       WinPack(0);
       BaseController::GetCurrentActivity()->StartFragment<MainFragment>();
     }},
    {"TutorialPackInfoUnlockDialog", [] { ShowPack(0); }},
    {"TutorialPackInfoOpenDialog", [] { ShowPack(-1); }},
    {"TutorialMainCharactersButtonDialog", [] { ShowMainScreen(1, CLAIMABLE); }},
    {"TutorialCharacterFragmentHeroListItemDialog", [] { ShowHeroes(CLAIMABLE, false); }},
    {"TutorialCharacterFragmentClaimDialog", [] { ShowHeroes(CLAIMABLE, true); }},
    {"TutorialCharacterFragmentSelectDialog", [] { ShowHeroes(CLAIMED, true); }},
    {"TutorialStartMatch2Dialog", [] { ShowMainScreen(1, EQUIPPED); }},
};

}  // namespace
