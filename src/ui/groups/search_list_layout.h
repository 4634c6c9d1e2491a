#pragma once

#include "ui/base_layout.h"
#include "ui/endless_recycler_view.h"
#include "ui/widgets/input_field.h"

// A list of suggestions, or of what a search by name finds.
//
//   1. When it is shown it begins anew, unless it IsLoadedOnce.
//   2. While the player types it waits; what was under way is given up. Half a second after the last key it asks.
//   3. Of what was searched for there may be further pages. Suggestions are one.
//   4. A page that fails is asked for again when the list is scrolled on.
class SearchListLayout : public BaseLayout,
                         public InputField::ValueChangeListener,
                         public EndlessRecyclerView::OnLoadMoreListener {
 public:
  static constexpr int PAGING_LIMIT = 20;

  void SetVisibility(bool isVisible);
  void Load();

  void SetListeners() override;
  void OnInputValueChange(InputField& inputField, const std::string& text) override;
  void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) override;

 protected:
  // An empty text wants suggestions. What comes of it is told by the next two.
  virtual void Ask(const std::string& searchText, int offset, int limit) = 0;
  virtual void GiveUp() = 0;  // no answer is to come any more
  void NotifyPage();          // its rows have been added
  void NotifyFailure();

  bool mIsFirstVisible = true;

  Child<EndlessRecyclerView> recyclerView{this, "List"};
  Child<InputField> ifSearch{this, "SearchInput"};
  Child<Node> trEmpty{this, "Empty"};

 private:
  virtual bool IsLoadedOnce() const { return false; }
  void Send(int page);

  std::string mCurrentSearchedValue, mLastSearchValue;  // as it is, and as it was asked for
  bool mIsAwaiting = false;
};
