#pragma once

#include <vector>

#include "engine/image.h"
#include "ui/view.h"

// A row of tabs: the views among its children. The chosen one has another background and, if the layout gives
// any, another text colour.
class TabView final : public View, public View::OnClickListener {
 public:
  class OnTabSelectListener {
   public:
    virtual void OnTabSelect(int index) = 0;
  };
  void SetListener(OnTabSelectListener* listener) { mListener = listener; }

  // Tells the listener too, also when that tab is chosen already.
  void SetSelectedIndex(int index);
  int GetSelectedIndex() const { return mSelectedIndex; }
  const std::vector<Handle<View>>& GetTabItems() const { return mTabItems; }

  std::string selectedBg, unSelectedBg;                          // sprites; empty: what a tab has stays
  Color selectedColor{0, 0, 0, 0}, unSelectedColor{0, 0, 0, 0};  // of a tab's "Text"; clear: the same

  void AssignObjects() override;
  void SetListeners() override;
  void OnClick(View& view) override;

 private:
  void ShowSelected();
  static void Show(View& tab, const std::string& bg, const Color& color);

  std::vector<Handle<View>> mTabItems;
  OnTabSelectListener* mListener = nullptr;
  int mSelectedIndex = 0;
};
