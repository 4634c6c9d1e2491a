#pragma once

#include "engine/canvas.h"
#include "engine/particles.h"
#include "engine/shine.h"
#include "features/collection/characters/character_fragment_panels.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/rarity_tint.h"

// Where a hero reaches a new level: its ground, its stars, and the moment itself.
//   0 s    light gathers around it, arrows rise
//   1 s    it begins to tremble and turns white
//   3 s    it is there in its new look, dust flies, and the new stars slam in
//   3.7 s  it is over
class HeroLevelUpStage final : public BaseController {
 public:
  // At its present level; accessories may be null.
  void SetHero(const HeroListItem& hero, const Ref<Accessory>& glasses, const Ref<Accessory>& collar);
  // The first star comes so many seconds after the new look, the others follow by 0.2 s.
  void LevelUp(int newLevel, float starDelay, Action onDone);

  void PrepareUi() override;

 private:
  void ShowLight(float alpha, float delay);
  void Charge(float share);
  void Reveal(float starDelay);
  void AddStar();

  Child<RarityTint> bg{this, "Bg"}, podium{this, "Figure/Fx"}, ribbon{this, "Level/Ribbon"};
  Child<GroupFader> cgArrowFx{this, "ArrowFx"}, cgFx2{this, "Fx2"}, cgFx4{this, "Fx4"};
  Child<Node> trFigure{this, "Figure"};
  Child<CharacterLayout> characterLayout{this, "Figure/CharacterLayout"};
  Child<Shine> usHero{this, "Figure/CharacterLayout/Hero"}, usRibbon{this, "Level/Light"};
  Child<Particles> psDustFx{this, "DustFx"}, psBurst{this, "Level/Stars/Burst"};
  Child<CharacterFragmentStarsLayout> starsLayout{this, "Level/Stars"};

  Ref<Hero> mHero;
  int mStars = 0, mNewLevel = 0;
  Vec2 mFigureScale;
};
