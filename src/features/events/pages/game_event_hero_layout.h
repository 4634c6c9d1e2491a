#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/default_button.h"

struct HeroEvent;
struct HeroListItem;

// The hero of an event, who counts double: to be worn with one tap, or the way to its cards.
class GameEventHeroLayout final : public BaseLayout {
 public:
  void SetHeroEvent(const HeroEvent& event);

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void RefreshButtons();
  void Select();
  void GetCards();

  Child<TextView> tvHeroName{this, "HeroName"}, tvBenefit{this, "Benefit/Text"};
  Child<HeroImageLayout> heroImageLayout{this, "HeroImage"};
  Child<DefaultButton> btnSelect{this, "SelectButton"}, btnGetCards{this, "GetCardsButton"};
  Child<Node> trSelected{this, "Selected"};

  Ref<Hero> mHero;
  std::optional<int> mBundleId;
  bool mIsWaitingForHeroClaim = false;
};
