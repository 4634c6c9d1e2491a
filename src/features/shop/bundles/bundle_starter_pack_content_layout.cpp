#include "features/shop/bundles/bundle_starter_pack_content_layout.h"

#include <algorithm>

#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/rewards/pictures/ball_view.h"
#include "features/rewards/pictures/effect_views.h"
#include "features/rewards/pictures/score_banner_view.h"
#include "model/account/user_records.h"
#include "model/collection/cosmetic_items.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "ui/widgets/character_layout.h"

REGISTER(BundleStarterPackContentLayout, BundleBaseContentLayout);

void BundleStarterPackContentLayout::Refresh() {
  BundleBaseContentLayout::Refresh();
  const struct {
    ItemType type;
    const char *node, *text;
  } currencies[] = {{ItemType::GEM, "Items/Gem", StringKey::BUNDLE_DIALOG_STARTER_PACK_GEM},
                    {ItemType::COIN, "Items/Coin", StringKey::BUNDLE_DIALOG_STARTER_PACK_COIN},
                    {ItemType::CASH, "Items/Cash", StringKey::BUNDLE_DIALOG_STARTER_PACK_CASH}};
  for (const auto& [type, node, text] : currencies) {
    if (TakeItem(type, {node}))
      Find<TextView>(std::string(node) + "/Text")
          .SetString(text, ToStringFormatted(mBundle->GetBundleItemByItemType(type)->count));
  }
  auto isThere = [this](auto&& isOfKind) {
    return std::ranges::any_of(mBundle->bundleItems, [&](const Ref<BundleItem>& item) {
      return item->GetProductType() && isOfKind(*item->GetProductType());
    });
  };
  Find<Node>("Items/CardPack").SetActive(isThere([](const ProductType& type) {
    return type.IsCharacterPack();
  }));
  Find<Node>("Items/EmojiBox").SetActive(isThere([](const ProductType& type) { return type.IsEmojiBox(); }));

  if (const auto item =
          TakeItem(ItemType::GOAL_CELEBRATION, {"GoalCelebrationView", "Arrows/GoalCelebration"}))
    goalCelebrationView->SetKey(item->key);
  if (const auto item = TakeItem(ItemType::GOAL_EXPLOSION, {"GoalExplosionView", "Arrows/GoalExplosion"}))
    goalExplosionView->SetKey(item->key, false);
  if (const auto item = TakeItem(ItemType::BALL_TRAIL, {"BallTrailView", "Arrows/BallTrail"}))
    ballTrailView->SetKey(item->key);
  if (const auto item = TakeItem(ItemType::BALL, {"Arrows/Ball"})) ballView->SetKey(item->key);
  ShowHero();
  Tween::Color(*tvPreview, tvPreview->GetColor(), 0.25f)
      .From(Color())
      .Ease(Ease::LINEAR)
      .Loops(Tween::ENDLESS, Tween::YOYO);
  ShowInfo();
}

// Null when it isn't in the offer: then what would show it is hidden.
Ref<Item> BundleStarterPackContentLayout::TakeItem(ItemType type, std::initializer_list<const char*> nodes) {
  const Ref<BundleItem> item = mBundle->GetBundleItemByItemType(type);
  for (const char* node : nodes) Find<Node>(node).SetActive(item != nullptr);
  return item ? item->GetItem() : nullptr;
}

void BundleStarterPackContentLayout::ShowHero() {
  const Ref<Item> item = TakeItem(ItemType::HERO, {"Arrows/Hero"});
  const Ref<Hero> hero = item ? item->hero : nullptr;
  const int level = item ? mBundle->GetBundleItemByItemType(ItemType::HERO)->count : 1;
  characterLayout->SetHero(hero, level, false, false);
  Find<TextView>("Arrows/Hero/Name").SetText(hero ? hero->name : "");
  Find<TextView>("Arrows/Hero/Level").SetText("LVL " + std::to_string(level));

  Ref<Accessory> glasses, collar;
  for (const Ref<BundleItem>& worn : mBundle->GetBundleItemsByItemType(ItemType::ACCESSORY)) {
    const Ref<Accessory> accessory = worn->GetItem()->accessory;
    if (!accessory) continue;
    Ref<Accessory>& place = accessory->type == AccessoryType::GLASSES ? glasses : collar;
    if (!place) place = accessory;
  }
  characterLayout->SetGlasses(glasses, false);
  characterLayout->SetCollar(collar, false);
  for (const auto& [node, accessory] :
       {std::pair("Arrows/Glasses", glasses), std::pair("Arrows/Collar", collar)}) {
    Find<Node>(node).SetActive(accessory != nullptr);
    if (accessory) Find<TextView>(std::string(node) + "/Name").SetText(accessory->name);
  }
  if (const Ref<Item> banner = TakeItem(ItemType::SCORE_BANNER, {"Banner", "Arrows/ScoreBanner"}))
    scoreBannerView->SetData(banner->ToScoreBanner(), hero, level, glasses, collar, GetUser()->username);
}

// ---- The show. What moves stands in the template; here is what is heard, and what bursts

void BundleStarterPackContentLayout::ShowInfo() {
  skShow->Continue("info").OnComplete({this, &BundleStarterPackContentLayout::ShowPreview});
  ballView->SetSpeed(BallView::SLOW);
  goalExplosionView->PlayParticleAnim();
  InvokeDelayedAction(2, [this] { goalExplosionView->PlayParticleAnim(); });
  std::vector<Node*> things = trArrows->GetChildren();
  std::ranges::copy(trItems->GetChildren(), std::back_inserter(things));
  for (size_t i = 0; i < things.size(); i++) {
    Tween::After(*things[i], 0.5f + 0.1f * float(i), [thing = things[i]] {
      if (!thing->IsActiveInHierarchy()) return;
      AudioManager::Play(AudioType::CARD_COUNTER);
      Tween::PunchScale(*thing, {0.2f, 0.2f}, 0.2f);
    });
  }
}

void BundleStarterPackContentLayout::ShowPreview() {
  const float KICK = 0.8f, GOAL = 1.3f;  // when the ball is hit, and is in
  skShow->Continue("preview").OnComplete({this, &BundleStarterPackContentLayout::ShowInfo});
  goalExplosionView->StopParticleAnim();
  InvokeDelayedAction(KICK, [this] { ballView->SetSpeed(BallView::FAST); });
  InvokeDelayedAction(GOAL, [this] {
    ballView->SetSpeed(BallView::SLOW);
    goalExplosionView->PlayParticleAnim();
    AudioManager::Play(AudioType::SCORE);
  });
}
