/*
 * Plays a hero's rise to a new level as a chain of timed tweens on one node. SetHero has to come
 * first, because it stores the hero and the star count from which LevelUp goes on. LevelUp then
 * schedules the light, the trembling, the new look and the end. Reveal schedules one AddStar for
 * each level gained, and each of those moves mStars up by one, so a second LevelUp can follow
 * without another SetHero.
 */
#include "features/collection/characters/hero_level_up_stage.h"

#include <cmath>

#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "engine/image.h"

REGISTER(HeroLevelUpStage, BaseController);

void HeroLevelUpStage::PrepareUi() {
  BaseController::PrepareUi();
  for (const auto* light : {&cgArrowFx, &cgFx2, &cgFx4}) (*light)->alpha = 0;
  mFigureScale = trFigure->GetScale();
}

void HeroLevelUpStage::SetHero(const HeroListItem& hero, const Ref<Accessory>& glasses,
                               const Ref<Accessory>& collar) {
  mHero = hero.hero;
  mStars = hero.GetLevel();
  for (const auto* tint : {&bg, &podium, &ribbon}) (*tint)->Show(hero.rarity, false);
  starsLayout->SetLevel(mStars);
  characterLayout->SetHero(hero.hero, mStars, false, false);
  characterLayout->SetGlasses(glasses, false);
  characterLayout->SetCollar(collar, false);
}

void HeroLevelUpStage::LevelUp(int newLevel, float starDelay, Action onDone) {
  mNewLevel = newLevel;
  ShowLight(1, 0);
  Tween::Number(*this, 0, 1, 2, [this](float share) { Charge(share); }).Delay(1);
  Tween::After(*this, 3, [this, starDelay] { Reveal(starDelay); });
  Tween::After(*this, 3.5f, [this] { usHero->PlayOnce(); });
  // Stars with a long delay may still be on their way when onDone is called: a delay of 1 s puts
  // the first at 4 s.
  Tween::After(*this, 3.7f, [this, onDone] {
    usRibbon->PlayOnce();
    if (onDone) onDone();
  });
}

void HeroLevelUpStage::ShowLight(float alpha, float delay) {
  for (const auto* light : {&cgArrowFx, &cgFx2, &cgFx4}) Tween::Alpha(**light, alpha, 1).Delay(delay);
}

// Whiter and whiter, and less and less still.
void HeroLevelUpStage::Charge(float share) {
  characterLayout->GetNode().Walk([share](Node& node) {
    if (auto* image = node.GetComponent<Image>()) image->SetFlash(share);
  });
  // The swing widens with the share, to 8 units at 0.5 and 16 at 1. At 0 it is exactly 0, so
  // Charge(0) also puts the figure back in its place.
  SetAnchoredPositionX(characterLayout, 16 * share * std::sin(250 * share));
}

void HeroLevelUpStage::Reveal(float starDelay) {
  Charge(0);
  characterLayout->SetHero(mHero, mNewLevel, false, false);
  Tween::Kill(*trFigure);
  // A killed tween can leave the figure between two sizes, so the pulse begins again from the
  // scale kept in PrepareUi.
  trFigure->SetScale(mFigureScale);
  Tween::Scale(*trFigure, mFigureScale * 1.2f, 0.2f).Loops(2, Tween::YOYO);
  psDustFx->Restart();
  ShowLight(0, 0.5f);
  // From level 2 to 5 with a starDelay of 0.4, three stars come 0.4, 0.6 and 0.8 s after the new
  // look.
  for (int i = 0; i < mNewLevel - mStars; i++)
    Tween::After(*this, starDelay + 0.2f * float(i), {this, &HeroLevelUpStage::AddStar});
}

void HeroLevelUpStage::AddStar() {
  AudioManager::Play(AudioType::HERO_UPGRADE_STAR);
  starsLayout->SetLevel(++mStars);
  Node* star = starsLayout->GetNode().FindChild("Star" + std::to_string(mStars));
  if (!star) return;
  const int LAST = 100;
  star->SetSiblingIndex(LAST);  // over its neighbours while it is large
  Tween::Kill(*star);
  Tween::Scale(*star, 1, 0.1f).From(Vec2{10, 10}).Ease(Ease::OUT_QUAD).OnComplete([this, star] {
    MatchPosition(psBurst, star);
    psBurst->Restart();
  });
}
