#include "features/main_screen/main_fragment.h"

#include "core/controller/ears.h"
#include "features/collection/inventory/inventory_fragment.h"
#include "features/friends/friend_manager.h"
#include "features/friends/friends_fragment.h"
#include "features/party/party_manager.h"
#include "features/party/party_match_starting_layout.h"
#include "features/shop/bundles/bundle_dialog.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/shop_fragment.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/shop/types.h"
#include "ui/fx.h"

REGISTER(MainFragment, BaseFragment);

void MainFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(BundleManager::EVENT_AVAILABLE_BUNDLES_CHANGED, &MainFragment::RefreshBundles);
  on(FriendManager::EVENT_FRIEND_REQUEST_COUNT_CHANGED, &MainFragment::RefreshBadge);
}

void MainFragment::SetListeners() {
  BaseFragment::SetListeners();
  btnShop->SetOnClickAction([this] { ShopFragment::Start(*GetActivity(), ShopMenuType::CARD_PACK); });
  btnInventory->SetOnClickAction([this] { StartFragment<InventoryFragment>(); });
  btnFriends->SetOnClickAction([this] { StartFragment<FriendsFragment>(); });
  btnBundles->SetOnClickAction([this] { BundleDialog::Show(*GetActivity()); });
  btnMenu->SetOnClickAction([this] { rightMenuLayout->Show(); });
}

void MainFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  RefreshBadge();
  RefreshBundles();
  const float PAUSE = 5;  // seconds
  InvokeRepeatingAction(PAUSE, [this] { Fx::Punch(btnBundles->GetNode(), 0.05f).Loops(2); }, true);
}

void MainFragment::RefreshBadge() { bvMenu->SetCount(GetUser() ? GetUser()->unreadFriendRequestCount : 0); }

void MainFragment::RefreshBundles() {
  btnBundles->SetVisible(!BundleManager::GetInstance()->GetAvailableBundles().empty());
}

void MainFragment::OnResume() {
  BaseFragment::OnResume();
  rightMenuLayout->PrepareEntries();
  SendEvent(EVENT_ON_RESUME);
}

bool MainFragment::OnBackPress() {
  if (!PartyMatchStartingLayout::IsVisible()) return BaseFragment::OnBackPress();
  PartyManager::GetInstance()->SendUnready();
  return true;
}
