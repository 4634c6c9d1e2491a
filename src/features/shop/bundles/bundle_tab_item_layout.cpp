#include "features/shop/bundles/bundle_tab_item_layout.h"

#include "core/controller/ears.h"
#include "features/shop/bundles/bundle_emoji_box_content_layout.h"
#include "features/shop/bundles/bundle_selectable_hero_upgrade_content_layout.h"
#include "model/collection/hero_records.h"
#include "model/shop/bundle_records.h"

REGISTER(BundleStandardTabItemLayout, OfferTabLayout);
REGISTER(BundleEmojiBoxTabItemLayout, BundleStandardTabItemLayout);
REGISTER(BundleSelectableHeroUpgradeTabItemLayout, BundleStandardTabItemLayout);

using HeroPage = BundleSelectableHeroUpgradeContentLayout;

bool BundleStandardTabItemLayout::SetBundle(const Bundle& bundle) {
  SetTitle(bundle.GetName());
  return true;
}

bool BundleEmojiBoxTabItemLayout::SetBundle(const Bundle& bundle) {
  return BundleStandardTabItemLayout::SetBundle(bundle) &&
         !BundleEmojiBoxContentLayout::FindBoxes(bundle).empty();
}

void BundleSelectableHeroUpgradeTabItemLayout::Hear(Ears& on) {
  BundleStandardTabItemLayout::Hear(on);
  on(HeroPage::EVENT_HERO_SELECTED, &BundleSelectableHeroUpgradeTabItemLayout::ShowHero);
}

bool BundleSelectableHeroUpgradeTabItemLayout::SetBundle(const Bundle& bundle) {
  BundleStandardTabItemLayout::SetBundle(bundle);
  const auto heroes = HeroPage::FindHeroes(bundle);
  if (heroes.empty()) return false;
  ShowHero(HeroPage::FindSelected(heroes));
  return true;
}

void BundleSelectableHeroUpgradeTabItemLayout::ShowHero(const Ref<HeroListItem>& hero) {
  ivBg->SetImage(std::string("bundle_tab_bg_selectable_hero_upgrade_") + hero->GetRarityColorName());
  ivHero->SetHero(hero->hero, hero->GetLevel(), false);
}
