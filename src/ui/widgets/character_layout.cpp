/*
 * Draws a character from separate pictures: a hero, two halves of a collar, and glasses. The
 * setters store what is to be shown and post a refresh, which reads the members when it runs and
 * so draws their latest state. When a download finishes, the same refreshes run again for the
 * parts that are set. HeroImageLayout turns a hero and level into an image name and chooses
 * between local and addressable images.
 */
#include "ui/widgets/character_layout.h"

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "ui/fx.h"

REGISTER(HeroImageLayout, AddressableImageView);
REGISTER(CharacterLayout, BaseController);

namespace {

const char* const DEFAULT_HERO = "hero_default";  // ships with the game

// Ends a punch that is still running and resets the scale first; otherwise quick changes would
// start from a size in mid-swing and the node could stay too large or small.
void ShowChange(Node& node, bool isAnimate) {
  Tween::Kill(node);
  node.SetScale(1);
  if (isAnimate) Fx::Punch(node, 0.2f);
}

}  // namespace

std::string HeroImageLayout::GetImageName(const std::string& heroKey, int level) {
  // Levels below 3 share stage 1, and 3 to 5 share stage 3; from 6 on the level itself is the
  // stage. So level 2 gives "_1", level 5 "_3" and level 6 "_6".
  int stage = level < 3 ? 1 : level < 6 ? 3 : level;
  return heroKey + "_" + std::to_string(stage);
}

void HeroImageLayout::SetHero(const Ref<Hero>& hero, int level, bool isShowDefaultIfAddressableNotLoaded) {
  Post([=, this] {
    if (!hero) return SetLocalImage(GetImageName(DEFAULT_HERO, level));
    std::string name = GetImageName(hero->key, level), standIn = GetImageName(DEFAULT_HERO, 1);
    if (hero->key.starts_with(DEFAULT_HERO)) return SetLocalImage(name);
    SetImage(name, AtlasType::NONE, {}, {}, isShowDefaultIfAddressableNotLoaded ? standIn : "");
  });
}

CharacterLayout& CharacterLayout::Create(Node& parent, const Character& character, bool alignCenterChildren) {
  const float SHIFT = 60;
  auto& layout = CreatePrefab<CharacterLayout>(&parent);
  if (alignCenterChildren) {
    for (Node* child : layout.GetNode().GetChildren()) {
      Vec3 place = child->GetLocalPosition();
      // Moves each direct child 60 to the left within the layout; the layout's own position stays
      // as it is.
      place.x -= SHIFT;
      child->SetLocalPosition(place);
    }
  }
  layout.SetCharacter(character, false);
  return layout;
}

void CharacterLayout::SetCharacter(const Character& character, bool isShowDefaultHeroIfAddressableNotReady) {
  SetHero(character.hero, character.GetLevel(), false, isShowDefaultHeroIfAddressableNotReady);
  SetCollar(character.collar, false);
  SetGlasses(character.glasses, false);
}

void CharacterLayout::SetPlayer(const Player& player) {
  // A player without a character leaves the layout as it was.
  if (Ref<Character> character = player.GetCharacter()) SetCharacter(*character, true);
}

void CharacterLayout::SetHero(const Ref<Hero>& hero, int level, bool isAnimate,
                              bool isShowDefaultHeroIfAddressableNotReady) {
  // Null isn't skipped: mHero is null from the start, so a first call without a hero would
  // otherwise never draw the default one.
  if (hero && hero == mHero && level == mHeroLevel) return;
  mHero = hero;
  mHeroLevel = level;
  Post([=, this] { RefreshHero(isAnimate, isShowDefaultHeroIfAddressableNotReady); });
}

void CharacterLayout::SetGlasses(const Ref<Accessory>& glasses, bool isAnimate) {
  // Null goes through here as well, as the image has to be hidden even when no glasses were set
  // before.
  if (glasses && glasses == mGlasses) return;
  mGlasses = glasses;
  Post([=, this] { RefreshGlasses(isAnimate); });
}

void CharacterLayout::SetCollar(const Ref<Accessory>& collar, bool isAnimate) {
  if (collar && collar == mCollar) return;
  mCollar = collar;
  Post([=, this] { RefreshCollar(isAnimate); });
}

void CharacterLayout::RefreshHero(bool isAnimate, bool isShowDefault) {
  ivHero->SetHero(mHero, mHeroLevel, isShowDefault);
  ShowChange(ivHero->GetNode(), isAnimate);
}

void CharacterLayout::RefreshGlasses(bool isAnimate) {
  ShowAccessory(*ivGlasses, mGlasses ? mGlasses->key : Text(), isAnimate);
}

void CharacterLayout::RefreshCollar(bool isAnimate) {
  // A collar with the key "red" needs the images "red_l" and "red_r"; without a collar both halves
  // get a null name and are hidden.
  ShowAccessory(*ivCollarLeft, mCollar ? Text(mCollar->key + "_l") : Text(), isAnimate);
  ShowAccessory(*ivCollarRight, mCollar ? Text(mCollar->key + "_r") : Text(), isAnimate);
}

void CharacterLayout::ShowAccessory(AddressableImageView& image, const Text& name, bool isAnimate) {
  image.SetVisible(!name.IsNull());
  if (name.IsNull()) return;
  image.SetImage(name, AtlasType::NONE, {}, {}, "", false);
  ShowChange(image.GetNode(), isAnimate);
}

void CharacterLayout::SetOnClickListener(View::OnClickListener* listener) {
  GetNode().EnsureComponent<View>().SetOnClickListener(listener);
}

void CharacterLayout::SetIdleAnimationEnable(bool isEnable) {
  if (isEnable) {
    // This moves the layout's own node, whereas ShowChange kills tweens on the nodes of the
    // pictures, so a change of hero or accessory doesn't stop the floating.
    Fx::Bob(GetNode(), -20, 2.5f).Ease(Ease::IN_OUT_QUAD);
  } else {
    Tween::Kill(GetNode());
  }
}

void CharacterLayout::Hear(Ears& on) {
  on(AddressableManager::EVENT_DOWNLOAD_FINISHED, &CharacterLayout::ShowWhatIsThere);
}

// What had to be downloaded can be shown now.
void CharacterLayout::ShowWhatIsThere() {
  // Calls the refreshes directly, since the setters would return early for a hero or accessory
  // that hasn't changed. Parts that are null have nothing to wait for.
  if (mHero) RefreshHero(false, false);
  if (mGlasses) RefreshGlasses(false);
  if (mCollar) RefreshCollar(false);
}
