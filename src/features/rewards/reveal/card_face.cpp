/*
 * Draws a card and lets two subclasses add how many there are. Their SetData stores its own fields
 * and calls SetCard, which keeps the card and posts Refresh. Refresh is virtual, so the posted
 * call lands in the subclass, which first runs the base version for picture, name, values, rarity
 * and ground, and then sets its own parts.
 */
#include "features/rewards/reveal/card_face.h"

#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "engine/rectangle.h"
#include "features/collection/character_manager.h"
#include "features/rewards/pictures/rarity_palette.h"

REGISTER(CardFace, BaseController).Needs<Rectangle>();
REGISTER(CardLayout, CardFace);
REGISTER(BundleItemCardLayout, CardFace);

void CardFace::SetCard(const Card& card) {
  mCard = card;
  Post({this, &CardFace::Refresh});
}

void CardFace::Refresh() {
  if (const Ref<Hero>& hero = mCard.hero) {
    const CharacterManager& characters = *CharacterManager::GetInstance();
    ivHero->SetHero(hero, mCard.level, false);
    tvName->SetText(hero->name);
    ShowValue("Strength", characters.GetHeroStrength(hero->id, mCard.level), true);
    ShowValue("Agility", characters.GetHeroAgility(hero->id, mCard.level), true);
    ShowValue("Flair", characters.GetHeroFlair(hero->id, mCard.level), true);
  } else if (const Ref<Accessory>& accessory = mCard.accessory) {
    ivHero->SetImage(accessory->key + "_ui");
    tvName->SetText(accessory->name);
    // An accessory's 0 counts as not there and shows a faded "-"; a hero's 0 is shown as a number.
    ShowValue("Strength", accessory->strength, accessory->strength != 0);
    ShowValue("Agility", accessory->agility, accessory->agility != 0);
    ShowValue("Flair", accessory->flair, accessory->flair != 0);
  }
  // NAME and CARD both give null for a rarity beyond the four, so one check covers text and
  // colour.
  if (const char* name = RarityPalette::NAME.Get(mCard.rarity)) {
    tvRarity->SetString(name);
    tvRarity->SetColor(RarityPalette::CARD.Get(mCard.rarity));
  }
  SpritePtr ground =
      GetSpriteFromAtlas(std::string("pack_card_") + mCard.GetRarityColorName(), AtlasType::PACK);
  for (Image* image : {imgBgFront.Get(), imgBgBackLeft.Get(), imgBgBackRight.Get()}) image->SetSprite(ground);
}

void CardFace::ShowValue(const char* name, int value, bool isThere) {
  Node& node = Find<Node>(name);
  Find<TextView>(std::string(name) + "/Text").SetText(isThere ? std::to_string(value) : "-");
  SetVisibility(node, isThere ? 1 : 0.5f);
}

// ---- In packs

CardLayout& CardLayout::Create(Node& parent, const Card& card, bool isForRewardList) {
  auto& layout = CreatePrefab<CardLayout>(&parent);
  layout.SetData(card, 1, isForRewardList);
  return layout;
}

void CardLayout::SetData(const Card& card, int rewardedCardCount, bool isForRewardList) {
  // Set before SetCard, whose posted Refresh reads both fields.
  mRewardedCardCount = rewardedCardCount;
  mIsForRewardList = isForRewardList;
  SetCard(card);
}

void CardLayout::Refresh() {
  CardFace::Refresh();
  trLevel->SetActive(mCard.hero != nullptr);
  tvLevel->SetText(std::to_string(mCard.level));
  // The pile grows with the count: 1 shows the front alone, 2 adds the shadow and the right back,
  // 3 or more the left one too.
  SetActive(trShadow, mRewardedCardCount > 1);
  SetActive(imgBgBackRight, mRewardedCardCount > 1);
  SetActive(imgBgBackLeft, mRewardedCardCount > 2);

  // Outside a list, index 2 gives "x3"; index 0 gives "x1", which is hidden below.
  const int count = mIsForRewardList ? mRewardedCardCount : mCard.index + 1;
  tvCount->SetText("x" + std::to_string(count));
  // In a list the number stays visible even at 1, and does not spring up.
  if (mIsForRewardList) return;
  tvCount->SetVisible(count > 1);
  Tween::Scale(tvCount->GetNode(), 1, 0.25f).From(Vec2{0, 0});
}

// ---- In bundles

BundleItemCardLayout& BundleItemCardLayout::Create(Node& parent, const Card& card, int count) {
  auto& layout = CreatePrefab<BundleItemCardLayout>(&parent);
  layout.SetData(card, count);
  return layout;
}

void BundleItemCardLayout::SetData(const Card& card, int count) {
  mCount = count;
  SetCard(card);
}

void BundleItemCardLayout::Refresh() {
  CardFace::Refresh();
  tvCount->SetString(StringKey::BUNDLE_DIALOG_CARDS, mCount);
}
