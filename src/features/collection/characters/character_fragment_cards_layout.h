#pragma once

#include "engine/canvas.h"
#include "engine/image.h"
#include "model/collection/hero_records.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/progress_bar.h"

enum class CardAction;

// How far the cards of the chosen hero or accessory have come, and the one button for what can be done with it now: see
// card_state.h.
class CharacterFragmentCardsLayout final : public BaseController {
 public:
  static inline const Event<> EVENT_UPGRADE_BUTTON_CLICKED;

  void SetHeroListItem(const Ref<HeroListItem>& item);
  void SetAccessoryListItem(const Ref<AccessoryListItem>& item);  // null hides the panel
  const Ref<HeroListItem>& GetHeroListItem() const { return mHeroListItem; }
  void SendClaimRequest();

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void Show(CardAction action, bool isAnimate);
  void ShowPrice(CardAction action);
  void Do(CardAction action);
  void OfferPass();
  void ClaimFree();
  void Buy();
  void Animate();

  Child<GroupFader> cgThis{this, ""};
  Child<Image> imgUp{this, "Up"}, imgCards{this, "Cards"};
  Child<Image> imgProgressFill{this, "ProgressBar/Fill"};
  Child<HeroImageLayout> ivHero{this, "Hero"};
  Child<AddressableImageView> ivAccessory{this, "Accessory"};
  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<PriceLayout> plClaim{this, "ClaimButton/PriceLayout"}, plBuy{this, "BuyButton/PriceLayout"};
  Child<TextView> tvLockedButton{this, "LockedButton/Text"};

  Ref<HeroListItem> mHeroListItem;  // either of them
  Ref<AccessoryListItem> mAccessoryListItem;
};
