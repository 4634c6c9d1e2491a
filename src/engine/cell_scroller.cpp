#include "engine/cell_scroller.h"

#include <algorithm>
#include <stdexcept>

#include "engine/rectangle.h"
#include "engine/template.h"

REGISTER(CellScroller, ScrollView)
    .Set("spacing", &CellScroller::spacing)
    .Set("padding-start", &CellScroller::paddingStart)
    .Set("padding-end", &CellScroller::paddingEnd)
    .Set("look-ahead", &CellScroller::lookAhead);

// ---- Places

void CellScroller::Measure() {
  mEnds.clear();
  int count = mSource ? mSource->GetNumberOfCells(*this) : 0;
  float end = paddingStart;
  for (int i = 0; i < count; i++) {
    end += (i > 0 ? spacing : 0) + mSource->GetCellViewSize(*this, i);
    mEnds.push_back(end);
  }
  Rectangle& content = *GetContent().GetRectangle();
  Vec2 across{1, 1}, size;
  across.*GetAxis() = 0;
  size.*GetAxis() = end + paddingEnd;
  Vec2 middle = (Vec2{1, 1} - across) / 2;
  content.SetAnchors(middle, middle + across);
  content.SetPivot({0.5f, 0.5f});
  content.SetSizeDelta(size);
}

int CellScroller::FindRowAt(float position) const {
  return int(std::upper_bound(mEnds.begin(), mEnds.end(), position) - mEnds.begin());
}

float CellScroller::GetPositionOf(int dataIndex) const {
  if (dataIndex <= 0 || mEnds.empty()) return 0;
  return std::min(GetStart(std::min(dataIndex, GetNumberOfCells() - 1)), GetScrollSize());
}

int CellScroller::GetFirstVisibleIndex() const {
  int index = FindRowAt(GetScrollPosition());
  bool isVisible = index < GetNumberOfCells() && GetStart(index) < GetScrollPosition() + GetViewportSize();
  return isVisible ? index : -1;
}

int CellScroller::GetLastVisibleIndex() const {
  float limit = GetScrollPosition() + GetViewportSize();
  int index = std::min(FindRowAt(limit), GetNumberOfCells() - 1);
  if (index >= 0 && GetStart(index) >= limit) index--;
  return index >= 0 && mEnds[index] > GetScrollPosition() ? index : -1;
}

void CellScroller::JumpToDataIndex(int dataIndex) { SetScrollPosition(GetPositionOf(dataIndex)); }

// ---- Data

void CellScroller::SetSource(CellSource* source) {
  mSource = source;
  Reload();
}

void CellScroller::Reload(float position) {
  if (mIsRefreshing) {
    mMustReload = true;
    return;
  }
  Measure();
  ReloadAt(position);
}

void CellScroller::ReloadInPlace(Added added) {
  if (mIsRefreshing) {
    mMustReload = true;
    return;
  }
  float sizeBefore = GetScrollSize();
  float position = std::clamp(GetScrollPosition(), 0.f, sizeBefore);
  float past = GetScrollPosition() - position;  // a finger or the spring holds it beyond an end
  Measure();
  if (added == Added::IN_FRONT) position = sizeBefore > 0 ? position + GetScrollSize() - sizeBefore : 0;
  ReloadAt(std::clamp(position, 0.f, GetScrollSize()) + past);
}

// Every row is asked for again. Set aside in order, the cells mostly get the rows that they had.
void CellScroller::ReloadAt(float position) {
  mIsRefreshing = true;
  for (const Row& row : mRows) SetAside(row);
  mRows.clear();
  mIsRefreshing = false;
  SetScrollPosition(position);
}

void CellScroller::LateUpdate() {
  if (std::exchange(mMustReload, false)) ReloadInPlace();
  ScrollView::LateUpdate();
}

// ---- Rows

void CellScroller::Refresh() {
  if (mIsRefreshing) return;
  mIsRefreshing = true;
  float from = GetScrollPosition() - lookAhead, until = GetScrollPosition() + GetViewportSize() + lookAhead;
  int first = FindRowAt(from), last = FindRowAt(until);  // without the last
  if (last < GetNumberOfCells() && GetStart(last) < until) last++;

  while (!mRows.empty() && mRows.front().index < first) SetAside(mRows.front()), mRows.pop_front();
  while (!mRows.empty() && mRows.back().index >= last) SetAside(mRows.back()), mRows.pop_back();
  if (mRows.empty() && first < last) mRows.push_back(Show(first));
  while (!mRows.empty() && mRows.front().index > first) mRows.push_front(Show(mRows.front().index - 1));
  while (!mRows.empty() && mRows.back().index + 1 < last) mRows.push_back(Show(mRows.back().index + 1));

  for (auto& [name, rows] : mSpare) {
    for (const Row& row : rows) {
      if (row.node) row.node->SetActive(false);
    }
  }
  mIsRefreshing = false;
}

CellScroller::Row CellScroller::Show(int index) {
  mAsked = index;
  Cell* cell = nullptr;
  Guarded("a list's source", [&] { cell = mSource->GetCellView(*this, index, index); });
  mAsked = -1;
  if (!cell) return {index, nullptr, {}};
  cell->active = true;
  Tell(*cell);
  return {index, cell, dynamic_cast<Component&>(*cell).GetNode()};
}

void CellScroller::SetAside(const Row& row) {
  if (!row.node) return;
  row.cell->active = false;
  Tell(*row.cell);
  mSpare[row.cell->cellIdentifier].push_back(row);
}

void CellScroller::Tell(Cell& cell) {
  for (size_t i = 0; i < mWatchers.size(); i++) {
    Guarded("a listener of rows", [&] { mWatchers[i](cell); });
  }
}

Cell& CellScroller::TakeCell(const std::string& templateName, const Maker& make) {
  if (mAsked < 0) throw std::logic_error("cells are taken only when the scroller asks for them");
  Row row;
  std::deque<Row>& spare = mSpare[templateName];
  while (!row.node && !spare.empty()) {
    row = spare.front();
    spare.pop_front();
  }
  if (!row.node) {
    row.node = make ? make(GetContent()) : Templates::Instantiate(templateName, &GetContent());
    row.cell = row.node->GetComponent<Cell>();
    if (!row.cell) throw std::logic_error(templateName + " has no cell");
    row.cell->cellIdentifier = templateName;
  }
  row.cell->dataIndex = row.cell->cellIndex = mAsked;

  Rectangle& content = *GetContent().GetRectangle();
  Rectangle& rectangle = row.node->EnsureComponent<Rectangle>();
  rectangle.SetAnchors(content.GetAnchorMin(), content.GetAnchorMax());
  rectangle.SetPivot({0.5f, 0.5f});
  float start = GetStart(mAsked), size = mEnds[mAsked] - start;
  Vec2 place, extent;
  place.*GetAxis() = GetSign() * (content.GetSizeDelta().*GetAxis() / 2 - start - size / 2);
  extent.*GetAxis() = size;
  rectangle.SetAnchoredPosition(place);
  rectangle.SetSizeDelta(extent);
  row.node->SetActive(true);
  return *row.cell;
}

Cell* CellScroller::GetCell(int dataIndex) const {
  int place = mRows.empty() ? -1 : dataIndex - mRows.front().index;
  bool isThere = place >= 0 && place < int(mRows.size()) && mRows[place].node;
  return isThere ? mRows[place].cell : nullptr;
}

std::vector<Cell*> CellScroller::GetCells() const {
  std::vector<Cell*> cells;
  for (const Row& row : mRows) {
    if (row.node) cells.push_back(row.cell);
  }
  return cells;
}

void CellScroller::CopyFrom(const Component& other) {
  ScrollView::CopyFrom(other);
  auto& from = static_cast<const CellScroller&>(other);
  spacing = from.spacing;
  paddingStart = from.paddingStart;
  paddingEnd = from.paddingEnd;
  lookAhead = from.lookAhead;
}
