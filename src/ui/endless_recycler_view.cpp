#include "ui/endless_recycler_view.h"

REGISTER(EndlessRecyclerView, RecyclerView);

void EndlessRecyclerView::Created() {
  RecyclerView::Created();
  OnScrolled([this](ScrollView&) { OnScrollerScrolled(); });
}

void EndlessRecyclerView::Reset() {
  mCurrentPage = mStartingPageIndex;
  mPreviousTotalItemCount = mLastLoadedItemCount = 0;
  mIsLoading = true;
}

void EndlessRecyclerView::ClearItems() {
  RecyclerView::ClearItems();
  Reset();
}

void EndlessRecyclerView::OnError() {
  mIsLoading = false;
  mCurrentPage--;
}

void EndlessRecyclerView::OnScrollerScrolled() {
  int count = GetCount();
  if (count < mPreviousTotalItemCount) {  // somebody emptied or cut the list
    mPreviousTotalItemCount = count;
    mCurrentPage = mStartingPageIndex;
    if (count == 0) mIsLoading = true;
  }
  if (mIsLoading) {
    if (count <= mPreviousTotalItemCount) return;
    mIsLoading = false;
    mLastLoadedItemCount = count - mPreviousTotalItemCount;
    mPreviousTotalItemCount = count;
  }
  bool isNearEnd = count > 0 && GetLastVisibleIndex() + mVisibleThreshold > count;
  if (!isNearEnd || mLastLoadedItemCount < mPageLimit) return;
  mIsLoading = true;
  mCurrentPage++;
  if (mListener) mListener->OnLoadMore(mCurrentPage, *this);
}
