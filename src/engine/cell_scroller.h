#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scroll_view.h"

class CellScroller;

// What a row of a CellScroller is besides a component. The scroller fills this in.
class Cell {
 public:
  virtual ~Cell() = default;
  std::string cellIdentifier;  // the template that it was made from
  int dataIndex = -1;          // which row of the data it shows
  int cellIndex = -1;          // the same as long as no list repeats itself
  bool active = false;         // false from when it leaves the window until it is needed again
};

// The data behind a CellScroller.
class CellSource {
 public:
  virtual ~CellSource() = default;
  virtual int GetNumberOfCells(CellScroller& scroller) = 0;
  virtual float GetCellViewSize(CellScroller& scroller, int dataIndex) = 0;  // along the axis
  // A cell from TakeCell, filled with that row's data; null leaves its room empty.
  virtual Cell* GetCellView(CellScroller& scroller, int dataIndex, int cellIndex) = 0;
};

// A list of any length that makes only the rows in its window.
//   1. Reload asks the source for the number and the sizes of its rows and adds them up, so that the place
//      of every row is known and one at a given place is found by halving.
//   2. Whenever the position changes, rows that have left the window (and the look-ahead around it) are set
//      aside by their template, and the source is asked for those that have come in. It takes them from what
//      was set aside; only when nothing fits is a new one made.
//   3. What is still set aside after that is deactivated.
// Rows stretch across the list and are placed once: scrolling moves only their parent, the content.
class CellScroller : public ScrollView {
 public:
  float spacing = 0;
  float paddingStart = 0, paddingEnd = 0;
  float lookAhead = 100;  // how far outside the window rows are kept ready, on both sides

  void SetSource(CellSource* source);  // which outlives the scroller or is taken off; reloads from the start
  CellSource* GetSource() const { return mSource; }

  // Takes over the source's present rows, from a position on. Asked for while rows are being shown, it waits
  // for the end of the frame's updates.
  void Reload(float position = 0);
  // The same where it is now. With rows added in front, those in view stay where they are.
  enum class Added { BEHIND, IN_FRONT };
  void ReloadInPlace(Added added = Added::BEHIND);

  int GetNumberOfCells() const { return int(mEnds.size()); }
  // Where that row begins at the list's edge; never past the end.
  float GetPositionOf(int dataIndex) const;
  void JumpToDataIndex(int dataIndex);  // below 0: to the start

  // The rows in the window, even with an edge only; -1 when there is none.
  int GetFirstVisibleIndex() const;
  int GetLastVisibleIndex() const;
  Cell* GetCell(int dataIndex) const;  // null when it isn't there now
  std::vector<Cell*> GetCells() const;

  // For sources: a row of that template, used before or new. `make` may build it in place of a layout file.
  using Maker = std::function<Node&(Node& parent)>;
  Cell& TakeCell(const std::string& templateName, const Maker& make = {});

  // A row came into the list or left it; Cell::active says which.
  void OnCellVisibilityChanged(std::function<void(Cell&)> listener) {
    mWatchers.push_back(std::move(listener));
  }

  void CopyFrom(const Component& other) override;

  void LateUpdate() override;

 protected:
  void Moved() override { Refresh(); }

 private:
  struct Row {
    int index = -1;
    Cell* cell = nullptr;  // null: an empty room
    Handle<Node> node;
  };
  float GetStart(int index) const { return index > 0 ? mEnds[index - 1] + spacing : paddingStart; }
  int FindRowAt(float position) const;  // the first that ends after it
  void Measure();
  void ReloadAt(float position);
  void Refresh();
  Row Show(int index);
  void SetAside(const Row& row);
  void Tell(Cell& cell);

  CellSource* mSource = nullptr;
  std::vector<float> mEnds;  // of each row, from the content's start
  std::deque<Row> mRows;     // present, in order and without gaps
  std::map<std::string, std::deque<Row>> mSpare;
  int mAsked = -1;  // the row that the source is asked for
  bool mIsRefreshing = false, mMustReload = false;
  std::vector<std::function<void(Cell&)>> mWatchers;
};
