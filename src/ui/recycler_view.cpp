/*
 * Stands between a scroller that asks for cells and an adapter that fills them: a cell is taken by
 * the name of the row's template and then bound to the row's data.
 */
#include "ui/recycler_view.h"

#include <algorithm>

REGISTER(BaseListItemLayout, BaseController);
REGISTER(RecyclerView, CellScroller);

// A row without a template name gets no cell and isn't bound.
Cell* BaseAdapter::GetCellView(CellScroller& scroller, int dataIndex, int cellIndex) {
  std::string prefabName = GetViewPrefabName(dataIndex);
  if (prefabName.empty()) return nullptr;
  Cell& cell = scroller.TakeCell(prefabName);
  BindView(cell, dataIndex);
  return &cell;
}

void RecyclerView::SetAdapter(BaseAdapter& adapter) {
  mAdapter = &adapter;
  SetSource(&adapter);
}

void RecyclerView::ClearItems() {
  if (mAdapter) mAdapter->Clear();
  Reload();
}

void RecyclerView::NotifyDataSetChanged(bool isAddSizeDiffToScrollPosCorrection) {
  // Read before the reload and set again after it, less its negative parts: (0, -300) becomes (0,
  // 0).
  Vec2 velocity = GetVelocity();
  ReloadInPlace(isAddSizeDiffToScrollPosCorrection ? Added::IN_FRONT : Added::BEHIND);
  // A list that rolls on towards its new rows goes on; one that rolls back has arrived.
  SetVelocity({std::max(0.f, velocity.x), std::max(0.f, velocity.y)});
}
