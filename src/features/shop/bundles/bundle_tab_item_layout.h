#pragma once

#include "ui/offer_tab_layout.h"
#include "ui/widgets/character_layout.h"

struct Bundle;
struct HeroListItem;

class BundleStandardTabItemLayout : public OfferTabLayout {
 public:
  virtual bool SetBundle(const Bundle& bundle);  // false when there is nothing in it for the player
};

// Isn't there when the player has all that is in its boxes.
class BundleEmojiBoxTabItemLayout final : public BundleStandardTabItemLayout {
 public:
  bool SetBundle(const Bundle& bundle) override;
};

// Shows the hero that is chosen on its page.
class BundleSelectableHeroUpgradeTabItemLayout final : public BundleStandardTabItemLayout {
 public:
  bool SetBundle(const Bundle& bundle) override;
  void Hear(Ears& on) override;

 private:
  void ShowHero(const Ref<HeroListItem>& hero);

  Child<AddressableImageView> ivBg{this, "Bg"};
  Child<HeroImageLayout> ivHero{this, "Hero"};
};
