#pragma once

#include "ui/recycler_view.h"

// A list that comes in pages: near its end it asks for the next one.
//
// The listener's side, for a first page that was asked for by Reset or ClearItems, and for all later ones:
//   1. OnLoadMore(page): fetch that page
//   2. it arrives: append its items to the adapter's list, then NotifyDataSetChanged
//   3. it fails: OnError, and the page is asked for again when the player scrolls on
// A page with fewer items than the limit is the last one.
class EndlessRecyclerView : public RecyclerView {
 public:
  static constexpr int DEFAULT_VISIBLE_THRESHOLD = 5, DEFAULT_PAGE_LIMIT = 20;

  class OnLoadMoreListener {
   public:
    virtual void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) = 0;
  };
  void SetListener(OnLoadMoreListener* listener) { mListener = listener; }
  void SetVisibleThreshold(int rows) { mVisibleThreshold = rows; }  // how many rows before the end it asks
  void SetStartingPageIndex(int page) { mStartingPageIndex = page; }
  void SetPageLimit(int items) { mPageLimit = items; }

  void Reset();  // awaits the first page
  void ClearItems() override;
  void OnError();

  void Created() override;

 private:
  void OnScrollerScrolled();

  OnLoadMoreListener* mListener = nullptr;
  int mVisibleThreshold = DEFAULT_VISIBLE_THRESHOLD, mPageLimit = DEFAULT_PAGE_LIMIT, mStartingPageIndex = 0;
  int mCurrentPage = 0;  // the last one asked for
  int mPreviousTotalItemCount = 0, mLastLoadedItemCount = 0;
  bool mIsLoading = true;
};
