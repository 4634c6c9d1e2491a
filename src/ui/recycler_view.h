#pragma once

#include "engine/cell_scroller.h"
#include "ui/base_adapter.h"

// A long list that makes only the rows in sight, out of what its adapter says. In a layout:
//
//   <RecyclerView name="List" anchor="stretch" spacing="14"/>
class RecyclerView : public CellScroller {
 public:
  // The adapter is a field of the screen that has the list, or outlives it otherwise.
  void SetAdapter(BaseAdapter& adapter);
  virtual void ClearItems();
  int GetCount() const { return mAdapter ? mAdapter->GetCount() : 0; }

  // After a change of the adapter's list. With true the rows in sight stay where they are although others
  // came before them, as in a chat.
  void NotifyDataSetChanged(bool isAddSizeDiffToScrollPosCorrection = false);

 protected:
  BaseAdapter* mAdapter = nullptr;
};
