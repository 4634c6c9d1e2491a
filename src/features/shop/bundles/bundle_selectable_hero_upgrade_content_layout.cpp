#include "features/shop/bundles/bundle_selectable_hero_upgrade_content_layout.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/collection/hero_records.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/shop/bundle_records.h"
#include "ui/fx.h"

REGISTER(BundleSelectableHeroUpgradeContentLayout, BundleBaseContentLayout);

using HeroPage = BundleSelectableHeroUpgradeContentLayout;

HeroPage::Heroes HeroPage::FindHeroes(const Bundle& bundle) {
  return bundle.GetSelectableHeroUpgradeBundleHeroListItems(
      CharacterManager::GetInstance()->GetHeroListItems());
}

Ref<HeroListItem> HeroPage::FindSelected(const Heroes& heroes) {
  const auto found =
      std::ranges::find_if(heroes, [](const auto& item) { return item->hero->id == sSelectedHeroId; });
  return found == heroes.end() ? heroes.back() : *found;
}

bool HeroPage::SetBundle(const Ref<Bundle>& bundle) {
  mHeroes = FindHeroes(*bundle);
  if (mHeroes.empty()) return false;
  mHero = FindSelected(mHeroes);
  sSelectedHeroId = mHero->hero->id;
  return BundleBaseContentLayout::SetBundle(bundle);
}

void HeroPage::Hear(Ears& on) {
  BundleBaseContentLayout::Hear(on);
  on(InventoryManager::EVENT_HERO_CLAIMED, &HeroPage::HandleClaimed);
  // A hero that is claimed later, elsewhere, starts no purchase.
  on([this](const Failed<ClaimHeroRequest>&) { mClaimedHeroId = -1; });
  on([this](const ClaimHeroRequest&, const ClaimHeroResponse& response) {
    if (response.isNotEnoughBalance) mClaimedHeroId = -1;
  });
}

void HeroPage::SetListeners() {
  BundleBaseContentLayout::SetListeners();
  btnNextHero->SetOnClickAction([this] { Step(1); });
  btnPrevHero->SetOnClickAction([this] { Step(-1); });
}

void HeroPage::PrepareUi() {
  BundleBaseContentLayout::PrepareUi();
  Fx::Bob(*trFloat, -20, 2.5f).Ease(Ease::IN_OUT_QUAD);
}

// ---- The choice

void HeroPage::Step(int way) {
  const int count = int(mHeroes.size()), place = int(std::ranges::find(mHeroes, mHero) - mHeroes.begin());
  Select(mHeroes[size_t((place + way + count) % count)]);
}

void HeroPage::Select(const Ref<HeroListItem>& hero) {
  mHero = hero;
  mClaimedHeroId = -1;
  sSelectedHeroId = hero->hero->id;
  SendEvent(EVENT_HERO_SELECTED, hero);
  Refresh();
}

void HeroPage::Refresh() {
  BundleBaseContentLayout::Refresh();
  tintGround->Show(mHero->rarity);
  tintPlatform->Show(mHero->rarity);
  btnNextHero->SetVisible(mHeroes.size() > 1);
  btnPrevHero->SetVisible(mHeroes.size() > 1);
  ShowLevels();

  mIsLastLookShown = false;
  ivHero->SetHero(mHero->hero, mHero->GetLevel(), false);
  ivContentHero->SetHero(mHero->hero, mHero->GetLevel(), false);
  usHero->Stop();
  Tween::Kill(ivHero->GetNode());
  Fx::DropIn(ivHero->GetNode());
  AudioManager::Play(AudioType::CARD_OPEN);
  CancelDelayedAction({this, &HeroPage::ChangeLook});
  InvokeRepeatingAction(CHANGE_HERO_LEVEL_INTERVAL, {this, &HeroPage::StartChange});
}

void HeroPage::ShowLevels() {
  const Ref<HeroLevel> current = mHero->GetCurrentHeroLevel(), next = mHero->GetNextHeroLevel();
  tvHeroName->SetText(mHero->hero->name);
  tvLevel->SetText(GetString(StringKey::PROFILE_DIALOG_LEVEL) + " " + std::to_string(mHero->GetLevel()));
  tvCurrentPower->SetText(current ? current->GetPowerStr() : "");
  tvNextPower->SetText(next->GetPowerStr());
  tvCurrentLevel->SetText(std::to_string(mHero->GetLevel()));
  tvNextLevel->SetText(std::to_string(next->level));
  tvCardsTitle->SetString(StringKey::BUNDLE_DIALOG_HERO_NAME_CARDS, mHero->hero->name);
  tvCardsCount->SetText(ToStringFormatted(next->requiredCardCount));
  tvCoinCount->SetText(ToStringFormatted(next->upgradePrice));
}

// ---- What the hero will become, now and then

void HeroPage::StartChange() {
  Tween::Kill(ivHero->GetNode());
  ivHero->GetNode().SetScale(1);
  Tween::Scale(ivHero->GetNode(), 1.2f, 0.5f).Ease(Ease::IN_QUART);
  usHero->PlayOnce();
  InvokeDelayedAction(0.5f, {this, &HeroPage::ChangeLook});
}

void HeroPage::ChangeLook() {
  const int LAST_LOOK = 6;  // a level
  mIsLastLookShown = !mIsLastLookShown;
  usHero->Stop();
  Tween::Scale(ivHero->GetNode(), 1, 0.5f).Ease(Ease::OUT_ELASTIC);
  ivHero->SetHero(mHero->hero, mIsLastLookShown ? LAST_LOOK : mHero->GetLevel(), false);
}

// ---- Buying

HeroPage::Price HeroPage::GetPrice() const {
  const Ref<SelectableHeroUpgradeBundleProperty> price = mBundle->GetSelectableHeroUpgradeProperty(*mHero);
  return {price->price, price->priceType, price->discount,
          mBundle->GetSelectableHeroUpgradeAnalyticsKey(*mHero)};
}

void HeroPage::Buy() {
  if (mHero->isClaimed || !mHero->isClaimable)
    return BundleManager::GetInstance()->BuySelectableHeroUpgradeBundle(*mBundle, *mHero);
  mClaimedHeroId = mHero->hero->id;
  CharacterManager::GetInstance()->SendClaimHeroRequest(mHero, true);
}

void HeroPage::HandleClaimed(const Ref<HeroListItem>& hero) {
  if (!hero || hero->hero->id != std::exchange(mClaimedHeroId, -1)) return;
  mHeroes = FindHeroes(*mBundle);
  if (mHeroes.empty()) return;
  mHero = FindSelected(mHeroes);
  BundleManager::GetInstance()->BuySelectableHeroUpgradeBundle(*mBundle, *mHero);
}
