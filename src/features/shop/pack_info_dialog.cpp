#include "features/shop/pack_info_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/number_extension.h"
#include "features/ads/ad_manager.h"
#include "features/shop/purchase.h"
#include "model/collection/item_types.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER(PackInfoDialog, BaseDialog);

void PackInfoDialog::Show(BaseActivity& activity, const Ref<Offer>& offer, const Ref<PackInfo>& packInfo) {
  auto& dialog = CreateDialog<PackInfoDialog>(&activity);
  dialog.SetCancelable(true);
  dialog.SetData(offer, packInfo);
}

void PackInfoDialog::SetData(const Ref<Offer>& offer, const Ref<PackInfo>& packInfo) {
  mOffer = offer;
  mPackInfo = packInfo;
  Post([this] {
    RefreshCardPack();
    RefreshContent();
  });
}

void PackInfoDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on([this](const BuyRequest& request, const BuyResponse&) { HandleAnswer(request); });
  on([this](const Failed<BuyRequest>& failed) { HandleAnswer(failed.request); });
}

void PackInfoDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnFree->SetOnClickAction({this, &PackInfoDialog::Buy});
  btnBuy->SetOnClickAction({this, &PackInfoDialog::Buy});
}

void PackInfoDialog::OnLayoutReady() {
  BaseDialog::OnLayoutReady();
  InvokeRepeatingAction(1, {this, &PackInfoDialog::RefreshButtons}, true);
}

// ---- What is in it

void PackInfoDialog::RefreshCardPack() {
  const PackType& pack = *mOffer->GetProductType()->packType;
  const bool isGlowing = pack.IsCharacterPack() || pack.IsBallPack();
  trFxPurp->SetActive(isGlowing && pack.rarityType == RarityType::RARE);
  trFxYellow->SetActive(isGlowing && pack.rarityType == RarityType::LEGENDARY);
  if (&pack != PackType::NONE) imgCardPack->SetSprite(GetSpriteFromAtlas(pack.spriteName, AtlasType::PACK));
}

void PackInfoDialog::RefreshContent() {
  const PackType* pack = mOffer->GetProductType()->packType;
  tvCardCount->GetNode().GetParent()->SetActive(mPackInfo != nullptr);
  if (mPackInfo) tvCardCount->SetText(ToStringFormatted(mPackInfo->count));

  if (pack == PackType::CHARACTER_PACK_FREE || pack == PackType::CHARACTER_PACK_COMMON) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_COMMON_PACK_CONTENT);
  } else if (pack == PackType::CHARACTER_PACK_RARE) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_RARE_PACK_CONTENT);
  } else if (pack == PackType::CHARACTER_PACK_COLLECTION) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_COLLECTION_PACK_CONTENT);
  } else if (pack->IsCharacterPack() && pack != PackType::CHARACTER_PACK_PASS) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_LEGENDARY_PACK_CONTENT);
  } else if (pack->IsAccessoryPack()) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_ACCESSORY_PACK_CONTENT);
  } else if (pack->IsEmojiPack()) {
    tvContentText->SetString(StringKey::PACK_INFO_DIALOG_EMOJI_CONTENT,
                             mOffer->GetEmojiType()->GetDisplayName());
  }

  if (pack->IsCharacterPack()) tvCardCountTitle->SetString(StringKey::PACK_INFO_DIALOG_CARD_COUNT_TITLE);
  if (pack->IsBallPack()) tvCardCountTitle->SetString(StringKey::PACK_INFO_DIALOG_BALL_COUNT_TITLE);
  if (pack->IsGcPack()) tvCardCountTitle->SetString(StringKey::PACK_INFO_DIALOG_GOAL_FX_COUNT_TITLE);
  if (pack->IsEmojiPack()) tvCardCountTitle->SetString(StringKey::PACK_INFO_DIALOG_EMOJI_COUNT_TITLE);
}

// ---- What can be done with it

bool PackInfoDialog::IsFreeNow() const { return mPackInfo && mPackInfo->GetRemainingTime() <= 0; }

void PackInfoDialog::RefreshButtons() {
  const bool isForAd = mOffer->priceType == PriceType::REWARDED_AD;
  btnFree->SetVisible(isForAd && IsFreeNow());
  tvNextFree->SetVisible(isForAd && mPackInfo && !IsFreeNow());
  btnBuy->SetVisible(!isForAd);
  buyPriceLayout->SetData(mOffer->priceType, ToStringFormatted(int(mOffer->price)));
  if (mPackInfo) {
    tvNextFree->SetString(StringKey::SHOP_FRAGMENT_NEXT_FREE,
                          DateUtils::GetRemainingTimeStringByEndDate(mPackInfo->endDate));
  }
}

void PackInfoDialog::Buy() {
  const Purchase purchase(*mOffer);
  if (mOffer->priceType != PriceType::REWARDED_AD) return purchase.Confirm();
  if (!IsFreeNow()) return;
  AdManager::GetInstance()->ShowRewarded([purchase] { purchase.Send(); },
                                         [] { Toast::Show(GetString(StringKey::AD_MANAGER_NO_ADS_MESSAGE)); },
                                         AdTag::FREE_CARD_PACK);
}

void PackInfoDialog::HandleAnswer(const BuyRequest& request) {
  if (request.productId == mOffer->id) Hide();
}
