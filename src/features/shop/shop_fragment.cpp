#include "features/shop/shop_fragment.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/fragment_stack_manager.h"

REGISTER(ShopFragment, BaseFragment);

namespace {

ShopFragment& Open(BaseActivity& activity) {
  if (auto* current = dynamic_cast<ShopFragment*>(activity.GetCurrentFragment())) return *current;
  return activity.StartFragment<ShopFragment>(FragmentStackManager::FLAG_BRING_FROM_STACK);
}

}  // namespace

void ShopFragment::Start(BaseActivity& activity, ShopMenuType menuType) {
  Open(activity).SetMenuType(menuType);
}

void ShopFragment::StartForCurrency(BaseActivity& activity, ShopMenuType menuType, PriceType priceType) {
  const bool isOpen = dynamic_cast<ShopFragment*>(activity.GetCurrentFragment());
  ShopFragment& shop = Open(activity);
  shop.SetMenuType(menuType);
  shop.SetPriceType(priceType);
  if (isOpen) shop.ScrollToInitialPriceTypeIfNeeded(priceType);
}

ShopFragment::ShopFragment()
    : mShelves{{ShopMenuType::CARD_PACK, {this, "PackList"}},
               {ShopMenuType::CURRENCY, {this, "CurrencyList"}},
               {ShopMenuType::BOOSTER, {this, "BoosterList"}},
               {ShopMenuType::BALL, {this, "BallList"}},
               {ShopMenuType::BALL_TRAIL, {this, "BallTrailList"}},
               {ShopMenuType::EMOJI, {this, "EmojiList"}},
               {ShopMenuType::GOAL_EMOJI, {this, "GoalEmojiList"}},
               {ShopMenuType::GOAL_CELEBRATION, {this, "GoalCelebrationList"}},
               {ShopMenuType::GOAL_EXPLOSION, {this, "GoalExplosionList"}},
               {ShopMenuType::SCORE_BANNER, {this, "ScoreBannerList"}}},
      mSelectedPriceType(PriceType::GEM) {}

void ShopFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on([this](const GetShopRequest&, const GetShopResponse&) {
    if (mSelectedMenuType != ShopMenuType::CURRENCY) return;
    ScrollToInitialPriceTypeIfNeeded(mSelectedPriceType);
    mSelectedPriceType = PriceType::NONE;
  });
  on([this](const BuyRequest&, const BuyResponse&) { SendGetShopRequest(); });
  on([this](const Failed<BuyRequest>&) { SendGetShopRequest(); });
}

void ShopFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
}

void ShopFragment::OnStart() {
  BaseFragment::OnStart();
  if (mSelectedMenuType == ShopMenuType::NONE) SetMenuType(ShopMenuType::CARD_PACK);
}

void ShopFragment::OnTabSelect(int index) {
  if (index >= 0 && index < int(std::size(mShelves))) SetMenuType(mShelves[index].menuType);
}

void ShopFragment::SetMenuType(ShopMenuType menuType) {
  if (menuType == mSelectedMenuType) return;
  mSelectedMenuType = menuType;
  for (size_t i = 0; i < std::size(mShelves); i++) {
    const bool isSelected = mShelves[i].menuType == menuType;
    if (isSelected) tabView->SetSelectedIndex(int(i));
    mShelves[i].list->SetActive(isSelected);
  }
  SendGetShopRequest();
}

void ShopFragment::SetPriceType(PriceType priceType) {
  if (mSelectedMenuType == ShopMenuType::CURRENCY) mSelectedPriceType = priceType;
}

void ShopFragment::SendGetShopRequest() {
  CancelApiRequest(ApiMethodType::GET_SHOP);
  auto request = std::make_shared<GetShopRequest>();
  request->menuType = mSelectedMenuType;
  SendApiRequest(request);
}

void ShopFragment::ScrollToInitialPriceTypeIfNeeded(PriceType priceType) {
  if (priceType == PriceType::NONE) return;
  InvokeActionInNextFrame([this, priceType] {
    RebuildLayout(srCurrency->GetContent());
    srCurrency->SetNormalizedPosition(priceType == PriceType::GEM    ? 0
                                      : priceType == PriceType::COIN ? 0.5f
                                                                     : 1);
  });
}
