/*
 * Shows the bundles that are available now, each as a tab with a page, and keeps them current
 * while it is open. Refresh takes the list from BundleManager and hands ids and prefab keys to
 * Build; FillTab, FillPage and HandleLook get such an id and find its bundle in mBundles. While
 * the rewards of a bundle are shown, the dialog stays open but can't be seen or touched.
 */
#include "features/shop/bundles/bundle_dialog.h"

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "features/analytics/analytics_ui_event_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/bundles/bundle_base_content_layout.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/bundles/bundle_tab_item_layout.h"
#include "model/rewards/responses.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(BundleDialog, TabbedOffersDialog).Needs<GroupFader>();

BundleDialog::BundleDialog()
    : TabbedOffersDialog({.tab = "bundle_tab_",
                          .page = "bundle_content_",
                          .tabSize = {350, 240},
                          .pages = "BundleContent"}) {}

void BundleDialog::Show(BaseActivity& activity, int bundleId) {
  CreateDialog<BundleDialog>(&activity).Choose(bundleId);
}

void BundleDialog::ShowQueued(BaseActivity& activity, int bundleId) {
  DialogQueueManager::GetInstance()->AddDialog<BundleDialog>(
      activity, [bundleId](BundleDialog& dialog) { dialog.Choose(bundleId); });
}

void BundleDialog::Hear(Ears& on) {
  TabbedOffersDialog::Hear(on);
  // BundleManager sends EVENT_BUNDLE_BOUGHT before it works out anew what is available, so a
  // Refresh within the event would still read the old list.
  auto refreshSoon = [this] { InvokeActionInNextFrame({this, &BundleDialog::Refresh}, true); };
  on(BundleManager::EVENT_AVAILABLE_BUNDLES_CHANGED, refreshSoon);
  on(BundleManager::EVENT_BUNDLE_BOUGHT, refreshSoon);
  using Answer = const Ref<BaseRewardResponse>&;
  on(InventoryManager::EVENT_SHOW_REWARDS_STARTED, [this](Answer answer) { SetOutOfSight(*answer, true); });
  on(InventoryManager::EVENT_SHOW_REWARDS_FINISHED, [this](Answer answer) { SetOutOfSight(*answer, false); });
}

void BundleDialog::PrepareUi() {
  TabbedOffersDialog::PrepareUi();
  SetCancelable(true, false);
  Tween::Rotation(*trLight, -360, 5).Ease(Ease::LINEAR).Loops(Tween::ENDLESS);
  // Comes first, so that Refresh doesn't build offers that have run out since the last check.
  // Refresh is called all the same, as the event comes only when the list has changed.
  BundleManager::GetInstance()->CheckExpirations();
  Refresh();
}

void BundleDialog::Refresh() {
  // Set before Build, since tabs and pages are filled from this list.
  mBundles = BundleManager::GetInstance()->GetAvailableBundles();
  std::vector<Offer> offers;
  for (const Ref<Bundle>& bundle : mBundles) offers.push_back({bundle->id, bundle->prefabKey});
  Build(offers);
}

Ref<Bundle> BundleDialog::FindBundle(int id) const { return FindOrNull(mBundles, id, &Bundle::id); }

// The id has to be one from the last Refresh, as its bundle is dereferenced.
bool BundleDialog::FillTab(OfferTabLayout& tab, int id) {
  auto* bundleTab = dynamic_cast<BundleStandardTabItemLayout*>(&tab);
  return bundleTab && bundleTab->SetBundle(*FindBundle(id));
}

bool BundleDialog::FillPage(Node& page, int id) {
  auto* content = page.GetComponent<BundleBaseContentLayout>();
  return content && content->SetBundle(FindBundle(id));
}

void BundleDialog::HandleLook(int id, bool isFirst) {
  const Ref<Bundle> bundle = FindBundle(id);
  // CheckExpirations sets this flag and StartBundle clears it.
  if (bundle->isStartableWhenViewed) BundleManager::GetInstance()->StartBundle(*bundle);
  if (isFirst) AnalyticsUIEventManager::BundleViewed(id);
}

// While the presents of a purchase are opened.
void BundleDialog::SetOutOfSight(const BaseRewardResponse& response, bool isOutOfSight) {
  if (response.GetProductType() != ProductType::BUNDLE) return;
  fader->alpha = isOutOfSight ? 0 : 1;
  // Without this the unseen dialog would still take touches.
  fader->blocksTouches = !isOutOfSight;
}
