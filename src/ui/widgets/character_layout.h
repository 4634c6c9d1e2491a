#pragma once

#include "ui/widgets/addressable_image_view.h"

struct Accessory;
struct Character;
struct Hero;
struct Player;

// The picture of a hero at a level: it grows up in three stages.
class HeroImageLayout final : public AddressableImageView {
 public:
  // Without a hero it is the one that ships with the game, which may also stand in for one that is still to be
  // downloaded.
  void SetHero(const Ref<Hero>& hero, int level, bool isShowDefaultIfAddressableNotLoaded);

  static std::string GetImageName(const std::string& heroKey, int level);
};

// A player as everybody sees them: the hero with its glasses and collar. The template "CharacterLayout" brings
// its parts; what is set before the widget is there is drawn when it is.
class CharacterLayout final : public BaseController {
 public:
  static CharacterLayout& Create(Node& parent, const Character& character, bool alignCenterChildren);

  void SetCharacter(const Character& character, bool isShowDefaultHeroIfAddressableNotReady);
  void SetPlayer(const Player& player);
  // An animated change swells a little. Null takes an accessory off.
  void SetHero(const Ref<Hero>& hero, int level, bool isAnimate, bool isShowDefaultHeroIfAddressableNotReady);
  void SetGlasses(const Ref<Accessory>& glasses, bool isAnimate);
  void SetCollar(const Ref<Accessory>& collar, bool isAnimate);

  void SetOnClickListener(View::OnClickListener* listener);
  void SetIdleAnimationEnable(bool isEnable);  // it floats up and down

  void Hear(Ears& on) override;

 private:
  void ShowWhatIsThere();
  void RefreshHero(bool isAnimate, bool isShowDefault);
  void RefreshGlasses(bool isAnimate);
  void RefreshCollar(bool isAnimate);
  static void ShowAccessory(AddressableImageView& image, const Text& name, bool isAnimate);

  Child<HeroImageLayout> ivHero{this, "Hero"};
  Child<AddressableImageView> ivCollarLeft{this, "CollarLeft"};
  Child<AddressableImageView> ivCollarRight{this, "CollarRight"};
  Child<AddressableImageView> ivGlasses{this, "Glasses"};

  Ref<Hero> mHero;
  Ref<Accessory> mGlasses, mCollar;
  int mHeroLevel = 0;
};
