/*
 * Runs the screen on which a player pays to raise a hero. The power panel sends the request and
 * hears the answer: it slides away, or gives its button back when the upgrade did not go through.
 * The screen itself hears that the hero was upgraded, blocks the way back and lets the stage play
 * the change. At the end GoOn either closes the screen or brings the panel back with the numbers
 * of the following level, so the round can start again.
 */
#include "features/collection/characters/hero_upgrade_fragment.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/collection/character_manager.h"
#include "features/collection/characters/power_rows.h"
#include "features/collection/inventory_manager.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER(HeroUpgradeFragment, BaseFragment).Needs<GroupFader>();
REGISTER(HeroUpgradeFragmentPowerLayout, BaseController);

// ---- The screen

void HeroUpgradeFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(InventoryManager::EVENT_HERO_UPGRADED, &HeroUpgradeFragment::HandleUpgraded);
}

void HeroUpgradeFragment::OnAwake() {
  BaseFragment::OnAwake();
  Tween::Alpha(*cgThis, 1, 0.2f).From(0.f);
}

void HeroUpgradeFragment::SetData(const Ref<HeroListItem>& hero, const Ref<AccessoryListItem>& glasses,
                                  const Ref<AccessoryListItem>& collar) {
  mHero = hero;
  mGlasses = glasses;
  mCollar = collar;
  Post({this, &HeroUpgradeFragment::Refresh});
}

void HeroUpgradeFragment::Refresh() {
  powerLayout->SetData(mHero, mGlasses, mCollar);
  // The stage wants the accessories themselves, not their list items, and takes null for one that
  // isn't worn.
  stage->SetHero(*mHero, mGlasses ? mGlasses->accessory : nullptr, mCollar ? mCollar->accessory : nullptr);
}

// The list item that is shown here, and no other.
void HeroUpgradeFragment::HandleUpgraded(const Ref<HeroListItem>& item) {
  if (item != mHero) return;
  // Stays true until GoOn has decided what comes next; OnBackPress swallows the presses in
  // between.
  mIsGrowing = true;
  AudioManager::Play(AudioType::HERO_UPGRADE);
  Tween::Scale(GetBackButton()->GetNode(), 0, 0.2f).Ease(Ease::OUT_QUAD);
  // The list item has its new level by now, while the stage still counts from the level it showed
  // last. The difference is the number of stars to add.
  stage->LevelUp(mHero->GetLevel(), 0, {this, &HeroUpgradeFragment::GoOn});
}

void HeroUpgradeFragment::GoOn() {
  // Nothing more to buy here: the new look stays for another 1.5 s, with the back button still
  // shrunk to 0 and mIsGrowing still true, and then the screen closes.
  if (mHero->IsMaxLevel() || !mHero->IsUpgradable()) {
    InvokeDelayedAction(1.5f, [this] {
      mIsGrowing = false;
      Finish();
    });
    return;
  }
  mIsGrowing = false;
  Tween::Scale(GetBackButton()->GetNode(), 1, 0.2f).Ease(Ease::OUT_QUAD);
  // The panel was hidden with the numbers of the level just reached; it gets those of the one
  // after it before it slides in.
  powerLayout->SetData(mHero, mGlasses, mCollar);
  powerLayout->Show();
}

// While the hero grows there is no way back.
bool HeroUpgradeFragment::OnBackPress() { return mIsGrowing || BaseFragment::OnBackPress(); }

// ---- The next level

void HeroUpgradeFragmentPowerLayout::Hear(Ears& on) {
  on([this](const UpgradeHeroRequest&, const UpgradeHeroResponse& response) {
    // Without enough balance the panel stays, and the button can be pressed again. Any other
    // answer sends the panel away, and its button is enabled only by the next Show.
    response.isNotEnoughBalance ? btnUpgrade->SetEnable(true) : Hide();
  });
  on([this](const Failed<UpgradeHeroRequest>&) { btnUpgrade->SetEnable(true); });
}

void HeroUpgradeFragmentPowerLayout::AssignObjects() {
  BaseController::AssignObjects();
  // Has to be read before PrepareUi moves the panel aside, or Show would slide it to a place 1000
  // units off.
  mInitialPosition = GetNode().GetRectangle()->GetAnchoredPosition().x;
}

void HeroUpgradeFragmentPowerLayout::SetListeners() {
  BaseController::SetListeners();
  btnUpgrade->SetOnClickAction({this, &HeroUpgradeFragmentPowerLayout::SendUpgradeRequest});
}

static const float WAY_OUT = 1000;

void HeroUpgradeFragmentPowerLayout::PrepareUi() {
  BaseController::PrepareUi();
  SetAnchoredPositionX(this, mInitialPosition + WAY_OUT);
  Show();
}

void HeroUpgradeFragmentPowerLayout::Show() {
  btnUpgrade->SetEnable(true);
  // Show and Hide move the same x, so whichever comes later must end the other's tween first.
  Tween::Kill(GetNode());
  Tween::AnchoredX(GetNode(), mInitialPosition, 0.25f).Ease(Ease::OUT_BACK);
}

void HeroUpgradeFragmentPowerLayout::Hide() {
  Tween::Kill(GetNode());
  Tween::AnchoredX(GetNode(), mInitialPosition + WAY_OUT, 0.25f).Ease(Ease::IN_BACK);
}

void HeroUpgradeFragmentPowerLayout::SetData(const Ref<HeroListItem>& hero,
                                             const Ref<AccessoryListItem>& glasses,
                                             const Ref<AccessoryListItem>& collar) {
  mHero = hero;
  mGlasses = glasses;
  mCollar = collar;
  Post({this, &HeroUpgradeFragmentPowerLayout::Refresh});
}

void HeroUpgradeFragmentPowerLayout::Refresh() {
  const Ref<HeroLevel> next = mHero->GetNextHeroLevel();
  // There is no next level at the top, and the texts then stay as they are.
  if (!next) return;
  plUpgrade->SetData(next->upgradePriceType, ToStringFormatted(next->upgradePrice));
  btnUpgrade->SetText(GetString(StringKey::HERO_UPGRADE_DIALOG_UPGRADE_BUTTON, next->level));
  // The same amount goes into both numbers, so the difference between them is the hero's own gain.
  float added = GetAddedPower(mCollar, mGlasses);
  tvPreviousPower->SetText(WritePower(mHero->GetPower() + added));
  tvNextPower->SetText(WritePower(next->GetPower() + added));
  for (const PowerRow& row : POWER_ROWS) {
    int accessories = row.OfAccessories(mCollar, mGlasses);
    int now = row.OfHero(*mHero, mHero->GetLevel()) + accessories;
    // With a strength of 40 now, 46 at the next level and 5 from accessories, now is 45 and then
    // is 51. The bar gets 45 and a gain of 6.
    int then = row.OfHero(*mHero, next->level) + accessories;
    row.Show(GetNode(), now, now, then - now, GetPlayerPowerConfig().maxPower);
  }
}

void HeroUpgradeFragmentPowerLayout::SendUpgradeRequest() {
  // Keeps a second tap from sending the request twice while the first is under way.
  btnUpgrade->SetEnable(false);
  CharacterManager::GetInstance()->SendUpgradeHeroRequest(mHero);
}
