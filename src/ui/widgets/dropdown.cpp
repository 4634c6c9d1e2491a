/*
 * Fills a list with one copied line per text, opens and closes it, and keeps the chosen line in
 * step with the text on the drop-down. The lines and the drop-down itself all report their taps to
 * OnClick, which either chooses a line or toggles the list. ShowPanel sizes and places the list
 * anew at each opening, and HideDropdownPanel is the one way to close it.
 */
#include "ui/widgets/dropdown.h"

#include <algorithm>

#include "core/tools/layout_extension.h"
#include "engine/canvas.h"
#include "engine/layout_group.h"
#include "engine/rectangle.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "ui/base_activity.h"

REGISTER(DropdownItem, View);
REGISTER(Dropdown, View);

namespace {

const float GAP = 20;  // between the drop-down and its list

}  // namespace

void DropdownItem::SetData(const std::string& text, bool isSelected) {
  mText = text;
  textView->SetText(text);
  SetSelected(isSelected);
}

void DropdownItem::SetSelected(bool isSelected) {
  textView->SetColor(isSelected ? SELECTED_COLOR : UNSELECTED_COLOR);
  if (trMark) trMark->SetActive(isSelected);
}

void Dropdown::AssignObjects() {
  View::AssignObjects();
  // Has to be read here, since PlacePanel later overwrites the panel's height with that of the
  // lines.
  mGreatestHeight = rtPanel->GetSize().y;
  mItemPrefab->SetVisible(false);
  HideDropdownPanel();
}

void Dropdown::SetListeners() {
  View::SetListeners();
  SetOnClickListener(this);
}

// ---- Its lines

void Dropdown::SetData(std::vector<std::string> items, int selectedItemIndex) {
  mItemStrings = std::move(items);
  // CreateItems reads mItemStrings when the posted task runs, so until then GetSelectedIndex still
  // speaks of the former lines.
  Post([=, this] { CreateItems(selectedItemIndex); });
}

void Dropdown::CreateItems(int selectedItemIndex) {
  for (const Handle<DropdownItem>& item : mItems) item->Destroy();
  mItems.clear();
  mSelectedItem = nullptr;
  for (const std::string& text : mItemStrings) {
    Node& row = Templates::Copy(mItemPrefab->GetNode(), trListContent.Get());
    DropdownItem& item = *row.GetComponent<DropdownItem>();
    // The count of lines made so far is the index of this one, as it is added further down. With
    // -1 or an index past the end no line is chosen, and the text on the drop-down stays as it
    // was.
    bool isSelected = int(mItems.size()) == selectedItemIndex;
    item.SetOnClickListener(this);
    item.SetData(text, isSelected);
    item.SetVisible(true);
    mItems.push_back(item);
    if (!isSelected) continue;
    mSelectedItem = item;
    tvSelectedValue->SetText(text);
  }
}

int Dropdown::GetSelectedIndex() const {
  auto item = std::find(mItems.begin(), mItems.end(), mSelectedItem);
  return mSelectedItem && item != mItems.end() ? int(item - mItems.begin()) : -1;
}

void Dropdown::OnClick(View& view) {
  // The cast holds because the listener is set on nothing but this view and the lines made in
  // CreateItems.
  if (&view != this) return Select(static_cast<DropdownItem&>(view));
  // A tap while the list is still unfolding does nothing.
  if (mShowAnimation.IsRunning()) return;
  rtPanel->GetNode().IsActive() ? HideDropdownPanel() : ShowPanel();
}

void Dropdown::Select(DropdownItem& item) {
  if (mSelectedItem) mSelectedItem->SetSelected(false);
  mSelectedItem = item;
  item.SetSelected(true);
  // The listener hears of it before the drop-down shows the new text and the list closes, and also
  // when the chosen line is tapped again.
  if (mListener) mListener->OnDropdownItemSelect(*this, GetSelectedIndex());
  tvSelectedValue->SetText(item.GetText());
  HideDropdownPanel();
}

// ---- The list

void Dropdown::HideDropdownPanel() {
  // A tween still running would go on changing the scale that is set to 0 here, from which
  // ShowPanel unfolds the list next time.
  mShowAnimation.Kill();
  rtPanel->GetNode().SetActive(false);
  SetLocalScaleY(rtPanel, 0);
}

void Dropdown::ShowPanel() {
  Node& panel = rtPanel->GetNode();
  panel.SetActive(true);
  PlacePanel();
  // Made now, its canvas is newer than that of the page, and lies above it with the same order.
  auto& canvas = panel.EnsureComponent<Canvas>();
  canvas.SetOverridingSorting(true);
  if (const Canvas* page = Canvas::Above(panel)) canvas.SetSortingOrder(page->GetSortingOrder());
  mShowAnimation = Tween::Scale(panel, {panel.GetScale().x, 1}, 0.25f).Ease(Ease::OutBack(0.7f));
}

// As high as its lines, and on the side where it has room.
void Dropdown::PlacePanel() {
  RebuildLayout(trListContent);
  Rectangle& window = *trListContent->GetParent()->GetRectangle();
  // What the panel needs around its window. A panel of 500 with a window of 460 gives 40, so lines
  // of 210 make a panel of 250, as long as mGreatestHeight allows it.
  float frame = rtPanel->GetSize().y - window.GetSize().y;
  float height = std::min(mGreatestHeight, frame + trListContent->GetRectangle()->GetSize().y);
  rtPanel->SetSize({rtPanel->GetSize().x, height});

  BaseActivity* activity = GetActivity();
  Node* page = activity ? activity->GetPageContainer() : nullptr;
  float ownHeight = GetRectTransform()->GetSize().y;
  bool isAbove = false;
  if (page && page->GetRectangle()) {
    float y = GetLocalPositionByRectTransform(*GetRectTransform(), *page->GetRectangle()).y;
    // Adds up how far the list would reach below the page's middle, with a fifth of its height to
    // spare. For a drop-down of 80 at y -300 and a list of 300 that is 80 + 300 + 20 + 360 = 760:
    // on a page of 1600 it stays under 800 and opens below. At y -400 it is 860, and opens above.
    isAbove = ownHeight - y + GAP + 1.2f * height >= page->GetRectangle()->GetSize().y / 2;
  }
  rtPanel->SetAnchors({0, isAbove ? 1.f : 0}, {1, isAbove ? 1.f : 0});
  // The pivot is the edge next to the drop-down, so the scale tween unfolds the list away from it.
  rtPanel->SetPivot({0.5f, isAbove ? 0 : 1.f});
  SetAnchoredPositionY(rtPanel, isAbove ? GAP : -GAP);
}

void Dropdown::OnUpdate() {
  View::OnUpdate();
  if (!rtPanel->GetNode().IsActive() || !Pointer::WentDown()) return;
  Vec2 finger = Pointer::GetPosition();
  // A press on the drop-down itself is left to OnClick. Closed here, the list would be opened
  // again by the click that follows.
  if (!rtPanel->ContainsWorldPoint(finger) && !GetRectTransform()->ContainsWorldPoint(finger))
    HideDropdownPanel();
}
