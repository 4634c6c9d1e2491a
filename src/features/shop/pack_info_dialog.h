#pragma once

#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

class BaseActivity;
struct BuyRequest;
struct Offer;
struct PackInfo;

// What is in a pack, before it is bought. A free one is the player's after an ad, once its time has come.
class PackInfoDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity, const Ref<Offer>& offer, const Ref<PackInfo>& packInfo);
  void SetData(const Ref<Offer>& offer, const Ref<PackInfo>& packInfo);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnLayoutReady() override;

 private:
  void RefreshCardPack();
  void RefreshContent();
  void RefreshButtons();
  bool IsFreeNow() const;
  void Buy();
  void HandleAnswer(const BuyRequest& request);

  Child<DefaultButton> btnFree{this, "FreeButton"}, btnBuy{this, "BuyButton"};
  Child<Image> imgCardPack{this, "CardPack"};
  Child<TextView> tvCardCount{this, "CardCount/Text"}, tvCardCountTitle{this, "CardCount/Title"};
  Child<TextView> tvContentText{this, "Right/ContentText"}, tvNextFree{this, "NextFree"};
  Child<Node> trFxPurp{this, "Left/Fx/Purp"}, trFxYellow{this, "Left/Fx/Yellow"};
  Child<PriceLayout> buyPriceLayout{this, "BuyButton/PriceLayout"};

  Ref<Offer> mOffer;
  Ref<PackInfo> mPackInfo;
};
