#include "ui/widgets/selection_view.h"

#include <algorithm>

REGISTER(SelectionView, View);

void SelectionView::SetListeners() {
  View::SetListeners();
  btnIncrease->SetOnClickListener(this);
  btnDecrease->SetOnClickListener(this);
}

void SelectionView::PrepareUi() {
  View::PrepareUi();
  btnIncrease->SetFastClickEnable(true);
  btnDecrease->SetFastClickEnable(true);
}

void SelectionView::SetItems(std::vector<std::string> items, int selectedIndex) {
  mItems = std::move(items);
  SetSelectedIndex(selectedIndex, false);
}

void SelectionView::SetSelectedIndex(int index, bool isAnimate) {
  mSelectedIndex = index;
  tvValue->SetText(GetValue());
  if (!isAnimate) return;
  Tween::Kill(GetNode());
  Tween::Scale(GetNode(), 1, 1).From(Vec2{1.1f, 1.1f}).Ease(Ease::OutElastic(0.5f, 0.7f));
}

void SelectionView::SetSelectedValue(const std::string& text, bool isAnimate) {
  auto item = std::find(mItems.begin(), mItems.end(), text);
  SetSelectedIndex(item == mItems.end() ? -1 : int(item - mItems.begin()), isAnimate);
}

std::string SelectionView::GetValue() const {
  bool isInList = mSelectedIndex >= 0 && mSelectedIndex < int(mItems.size());
  return isInList ? mItems[size_t(mSelectedIndex)] : "";
}

void SelectionView::SetEnable(bool isEnable) {
  View::SetEnable(isEnable);
  btnIncrease->SetEnable(isEnable);
  btnDecrease->SetEnable(isEnable);
}

void SelectionView::SetButtonsVisible(bool isVisible) {
  btnIncrease->SetVisible(isVisible);
  btnDecrease->SetVisible(isVisible);
}

// From no option, the first step leads to the first or the last one.
void SelectionView::OnClick(View& view) {
  int count = int(mItems.size());
  if (count == 0) return;
  int index = mSelectedIndex;
  if (btnIncrease == &view) {
    index = index + 1 < count ? std::max(index + 1, 0) : 0;
  } else {
    index = index > 0 ? std::min(index, count) - 1 : count - 1;
  }
  SetSelectedIndex(index, false);
  if (mListener) mListener->OnSelectionChange(*this, index);
}
