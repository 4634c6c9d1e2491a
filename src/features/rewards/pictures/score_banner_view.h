#pragma once

#include "model/collection/cosmetic_items.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

// What stands behind a scorer's name, with the hero who has scored.
class ScoreBannerView final : public View {
 public:
  void SetData(const ScoreBanner& scoreBanner, const Ref<Hero>& hero, int heroLevel,
               const Ref<Accessory>& glasses, const Ref<Accessory>& collar, const std::string& username);
  void SetMine(const ScoreBanner& scoreBanner);  // with the player's own hero and name
  void SetMine(const std::string& key);

 private:
  Child<AddressableImageView> ivBg{this, "Bg"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<TextView> tvUsername{this, "Username"};
};
