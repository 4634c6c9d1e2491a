#pragma once

#include "engine/scroll_view.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"

enum class PriceType : int;
enum class ShopMenuType : int;

// The shop: ten tabs, each with its shelf. The page asks for what the open one sells; the cards and grids on it hear the
// answer themselves. Every purchase loads it anew.
class ShopFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  static void Start(BaseActivity& activity, ShopMenuType menuType);
  // On the currencies it shows the packs of that one.
  static void StartForCurrency(BaseActivity& activity, ShopMenuType menuType, PriceType priceType);

  ShopFragment();

  void SetMenuType(ShopMenuType menuType);
  void SetPriceType(PriceType priceType);  // to scroll to when the currencies arrive

  void Hear(Ears& on) override;
  void SetListeners() override;
  void OnStart() override;
  void OnTabSelect(int index) override;

 private:
  struct Shelf {
    ShopMenuType menuType;
    Child<Node> list;
  };

  void SendGetShopRequest();
  void ScrollToInitialPriceTypeIfNeeded(PriceType priceType);

  Child<TabView> tabView{this, "Tab"};
  Shelf mShelves[10];  // in the order of the tabs
  Child<ScrollView> srCurrency{this, "CurrencyList"};

  ShopMenuType mSelectedMenuType{};
  PriceType mSelectedPriceType;
};
