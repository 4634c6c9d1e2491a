/*
 * Opens the inventory on a given tab and keeps one page visible at a time. Start stores the tab,
 * which PrepareUi later selects.
 */
#include "features/collection/inventory/inventory_fragment.h"

#include "ui/base_activity.h"
#include "ui/fragment_stack_manager.h"

REGISTER(InventoryFragment, BaseFragment);

void InventoryFragment::Start(BaseActivity& activity, InventoryTabType tabType) {
  activity.StartFragment<InventoryFragment>(FragmentStackManager::FLAG_BRING_FROM_STACK).mInitialTabType =
      tabType;
}

void InventoryFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
}

void InventoryFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  tabView->SetSelectedIndex(int(mInitialTabType));
}

void InventoryFragment::OnTabSelect(int index) {
  // The tab's index is also the page's, so pages must keep the order of InventoryTabType.
  for (int i = 0; i < int(std::size(pages)); i++) pages[i]->SetVisibility(i == index);
}
