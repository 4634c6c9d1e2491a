#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

class BaseActivity;
struct BuyRequest;
struct Offer;
struct PackInfo;
struct PackSlot;
struct PackType;

// What is in a pack, and what can be done with it: one of the shop is bought, or taken after an ad once its time has come;
// a won one is started, opens by time, ads or gems, and is claimed. Each second it looks at the time again.
class PackInfoDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<Offer>& offer, const Ref<PackInfo>& packInfo);
  static void Show(BaseActivity& activity, const Ref<PackSlot>& cardPackSlot);
  void SetData(const Ref<Offer>& offer, const Ref<PackInfo>& packInfo);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  const PackType& GetPackType() const;
  void RefreshCardPack();
  void RefreshContent();
  void RefreshButtons();
  void ShowOfferButtons();
  void ShowSlotButtons();
  bool IsFreeNow() const;
  bool IsMySlot(const Ref<PackSlot>& slot) const;
  void Buy();
  void OpenNow();
  void HandleAnswer(const BuyRequest& request);

  Child<DefaultButton> btnFree{this, "FreeButton"}, btnSpeedUp{this, "SpeedUpButton"};
  Child<DefaultButton> btnUnlock{this, "UnlockButton"}, btnOpenNow{this, "OpenNowButton"};
  Child<DefaultButton> btnClaim{this, "ClaimButton"}, btnBuy{this, "BuyButton"};
  Child<Image> imgCardPack{this, "CardPack"};
  Child<TextView> tvCardCount{this, "CardCount/Text"}, tvCardCountTitle{this, "CardCount/Title"};
  Child<TextView> tvSpeedUpTime{this, "SpeedUpButton/Time"}, tvUnlockTime{this, "UnlockButton/Time"};
  Child<TextView> tvOpenNowTime{this, "OpenNowButton/Time/Text"};
  Child<TextView> tvContentText{this, "Right/ContentText"}, tvNextFree{this, "NextFree"};
  Child<Node> trFxPurp{this, "Left/Fx/Purp"}, trFxYellow{this, "Left/Fx/Yellow"};
  Child<Node> trOpenNowTime{this, "OpenNowButton/Time"};
  Child<Node> trRight{this, "Right"};
  Child<PriceLayout> openNowPriceLayout{this, "OpenNowButton/PriceLayout"};
  Child<PriceLayout> buyPriceLayout{this, "BuyButton/PriceLayout"};

  Ref<PackSlot> mCardPackSlot;  // null for a pack of the shop
  Ref<Offer> mOffer;            // null when a won pack's isn't known
  Ref<PackInfo> mPackInfo;
};
