#pragma once

#include <vector>

#include "features/shop/bundles/bundle_content_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/rarity_tint.h"

struct ClaimHeroRequest;
struct HeroListItem;

// The next level of a hero whom the player chooses: what it takes, at a price that goes with the hero. Whoever could be
// claimed is claimed first.
class BundleSelectableHeroUpgradeContentLayout final : public BundleBaseContentLayout {
 public:
  static inline const Event<Ref<HeroListItem>> EVENT_HERO_SELECTED;
  static constexpr float CHANGE_HERO_LEVEL_INTERVAL = 4;  // seconds

  using Heroes = std::vector<Ref<HeroListItem>>;
  static Heroes FindHeroes(const Bundle& bundle);
  static Ref<HeroListItem> FindSelected(
      const Heroes& heroes);  // the one chosen last in this run, or else the last

  bool SetBundle(const Ref<Bundle>& bundle) override;
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Select(const Ref<HeroListItem>& hero);
  void Step(int way);
  void Refresh() override;
  void ShowLevels();
  void StartChange();
  void ChangeLook();
  Price GetPrice() const override;
  bool IsNoAdsOnBadge() const override { return false; }
  void Buy() override;
  void HandleClaimed(const Ref<HeroListItem>& hero);

  Child<TextView> tvHeroName{this, "Platform/HeroName"}, tvLevel{this, "Platform/Level"};
  Child<TextView> tvCurrentPower{this, "CurrentPower"}, tvNextPower{this, "NextPower"};
  Child<TextView> tvCurrentLevel{this, "CurrentLevel/Text"}, tvNextLevel{this, "NextLevel/Text"};
  Child<TextView> tvCardsTitle{this, "Content/Cards/Title"}, tvCardsCount{this, "Content/Cards/Count"};
  Child<TextView> tvCoinCount{this, "Content/Coin/Count"};
  Child<View> btnNextHero{this, "NextHeroButton"}, btnPrevHero{this, "PreviousHeroButton"};
  Child<HeroImageLayout> ivHero{this, "Figure/CharacterLayout/Hero"},
      ivContentHero{this, "Content/Cards/Hero"};
  Child<Node> trFloat{this, "Figure/CharacterLayout"};
  Child<Shine> usHero{this, "Figure/CharacterLayout/Hero"};
  Child<RarityTint> tintGround{this, "Bg/RarityBg"}, tintPlatform{this, "Figure/Fx"};

  static inline int sSelectedHeroId = -1;
  Heroes mHeroes;
  Ref<HeroListItem> mHero;
  int mClaimedHeroId = -1;  // whose claim is under way, to be followed by the purchase
  bool mIsLastLookShown = false;
};
