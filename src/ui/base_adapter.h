#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "engine/cell_scroller.h"
#include "ui/base_list_item_layout.h"

// Feeds a RecyclerView: how many rows there are, from which template each is made, how long it is, and what
// it shows.
class BaseAdapter : public CellSource {
 public:
  virtual int GetCount() const = 0;
  virtual void Clear() = 0;                                              // empties the list that it shows
  virtual std::string GetViewPrefabName(int dataIndex) = 0;              // empty: the row stays free
  virtual float GetViewSize(CellScroller& scroller, int dataIndex) = 0;  // along the list
  virtual void BindView(Cell& cell, int dataIndex) = 0;

  int GetNumberOfCells(CellScroller& scroller) final { return GetCount(); }
  float GetCellViewSize(CellScroller& scroller, int dataIndex) final {
    return GetViewSize(scroller, dataIndex);
  }
  Cell* GetCellView(CellScroller& scroller, int dataIndex, int cellIndex) final;
};

// The adapter of lists whose rows are all of one class and size, which is most of them. It shows the caller's
// own list: change that, then tell the view.
//
//   List<Ref<User>> mFriends;
//   ListAdapter<FriendListItemLayout, Ref<User>> mAdapter{mFriends, 200};
//
// A row gets its item by SetData. Adapters that pass more derive from this and override BindView.
template <class Row, class Item>
class ListAdapter : public BaseAdapter {
 public:
  ListAdapter(std::vector<Item>& items, float viewSize) : mItems(items), mViewSize(viewSize) {}

  int GetCount() const override { return int(mItems.size()); }
  void Clear() override { mItems.clear(); }
  std::string GetViewPrefabName(int dataIndex) override { return ClassInfo::Of<Row>().GetName(); }
  float GetViewSize(CellScroller& scroller, int dataIndex) override { return mViewSize; }
  void BindView(Cell& cell, int dataIndex) override {
    if constexpr (requires(Row& row, const Item& item) { row.SetData(item); }) {
      static_cast<Row&>(cell).SetData(mItems[size_t(dataIndex)]);
    }
  }

 protected:
  std::vector<Item>& mItems;

 private:
  const float mViewSize;
};
