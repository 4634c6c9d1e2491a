#include "ui/groups/search_list_layout.h"

#include "core/tools/layout_extension.h"

REGISTER(SearchListLayout, BaseLayout);

void SearchListLayout::SetListeners() {
  BaseLayout::SetListeners();
  ifSearch->SetValueChangeListener(this);
  recyclerView->SetListener(this);
  recyclerView->SetPageLimit(PAGING_LIMIT);
}

void SearchListLayout::SetVisibility(bool isVisible) {
  if (isVisible && (std::exchange(mIsFirstVisible, false) || !IsLoadedOnce())) Load();
  SetCanvasVisibility(*this, isVisible);
}

void SearchListLayout::Load() { Send(0); }

void SearchListLayout::Send(int page) {
  CancelDelayedAction({this, &SearchListLayout::Load});
  GiveUp();
  if (page == 0) recyclerView->ClearItems();
  trEmpty->SetActive(false);
  mLastSearchValue = mCurrentSearchedValue;
  mIsAwaiting = true;
  Ask(mLastSearchValue, page * PAGING_LIMIT, PAGING_LIMIT);
}

void SearchListLayout::OnInputValueChange(InputField&, const std::string& text) {
  const float PAUSE = 0.5f;
  mCurrentSearchedValue = text;
  CancelDelayedAction({this, &SearchListLayout::Load});
  // The text may be the same as before, when a letter was added and taken back during the load: the list is
  // still wanted then.
  const bool isInterrupted = std::exchange(mIsAwaiting, false);
  if (isInterrupted) GiveUp();
  if (isInterrupted || text != mLastSearchValue) InvokeDelayedAction(PAUSE, {this, &SearchListLayout::Load});
}

void SearchListLayout::OnLoadMore(int page, EndlessRecyclerView&) {
  if (!mLastSearchValue.empty()) Send(page);
}

void SearchListLayout::NotifyPage() {
  mIsAwaiting = false;
  recyclerView->NotifyDataSetChanged();
  trEmpty->SetActive(recyclerView->GetCount() == 0);
}

void SearchListLayout::NotifyFailure() {
  mIsAwaiting = false;
  recyclerView->OnError();
}
