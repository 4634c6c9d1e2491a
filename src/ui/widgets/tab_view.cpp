#include "ui/widgets/tab_view.h"

#include <algorithm>

#include "core/device/exception_manager.h"
#include "core/device/logger.h"
#include "engine/label.h"

REGISTER(TabView, View)
    .Set("selected-bg", &TabView::selectedBg)
    .Set("unselected-bg", &TabView::unSelectedBg)
    .Set("selected-color", &TabView::selectedColor)
    .Set("unselected-color", &TabView::unSelectedColor);

void TabView::AssignObjects() {
  View::AssignObjects();
  for (Node* child : GetNode().GetChildren()) {
    if (View* tab = child->GetComponent<View>()) mTabItems.push_back(tab);
  }
}

void TabView::SetListeners() {
  View::SetListeners();
  for (const Handle<View>& tab : mTabItems) tab->SetOnClickListener(this);
}

void TabView::OnClick(View& view) {
  auto tab = std::find(mTabItems.begin(), mTabItems.end(), &view);
  if (tab != mTabItems.end()) SetSelectedIndex(int(tab - mTabItems.begin()));
}

void TabView::SetSelectedIndex(int index) {
  mSelectedIndex = index;
  Post({this, &TabView::ShowSelected});
  if (!mListener) return;
  try {
    mListener->OnTabSelect(index);
  } catch (const std::exception& error) {
    L::E("TabView.OnTabSelect Exception: ", error.what());
    ExceptionManager::sSendErrorEvent(std::string("TabView.OnTabSelect exception: ") + error.what());
  }
}

void TabView::ShowSelected() {
  for (size_t i = 0; i < mTabItems.size(); i++) {
    if (!mTabItems[i]) continue;
    bool isSelected = int(i) == mSelectedIndex;
    Show(*mTabItems[i], unSelectedBg, unSelectedColor);
    if (isSelected) Show(*mTabItems[i], selectedBg, selectedColor);
  }
}

void TabView::Show(View& tab, const std::string& bg, const Color& color) {
  Image* image = tab.GetNode().GetComponent<Image>();
  if (image && !bg.empty()) image->SetSpriteName(bg);
  Label* text = ViewUtils::Find<Label>(tab.GetNode(), "Text");
  if (text && color.a > 0) text->SetColor(color);
}
