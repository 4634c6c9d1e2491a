#pragma once

#include <limits>
#include <vector>

#include "engine/layout.h"
#include "engine/preferred_size.h"

class Rectangle;

enum class Sides { NONE, WIDTH, HEIGHT, BOTH };
inline std::span<const char* const> AttributeNames(Sides*) {
  static constexpr const char* names[] = {"none", "width", "height", "both"};
  return names;
}

enum class Corner { TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT };
inline std::span<const char* const> AttributeNames(Corner*) {
  static constexpr const char* names[] = {"top-left", "top-right", "bottom-left", "bottom-right"};
  return names;
}

enum class Alignment { TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT };
inline std::span<const char* const> AttributeNames(Alignment*) {
  static constexpr const char* names[] = {"top-left", "top",         "top-right", "left",        "center",
                                          "right",    "bottom-left", "bottom",    "bottom-right"};
  return names;
}

// Places the active children of its node beside each other. On an axis on which a child's anchors stretch it
// follows those instead; one that stretches on both is a background and takes no part.
class LayoutGroup : public LayoutRule, public PreferredSize {
 public:
  Rect padding;                               // left, bottom, right, top
  Alignment alignment = Alignment::TOP_LEFT;  // of all children together, in the room that they leave

  float GetPreferredWidth() const override { return GetContentSize(WIDTH); }
  float GetPreferredHeight(float width) const override { return GetContentSize(HEIGHT); }
  void CopyFrom(const Component& other) override;

 protected:
  // Where a child lies on an axis, counted from the group's left or lower edge.
  struct Place {
    float start, size;
    bool operator==(const Place&) const = default;
  };
  std::vector<Rectangle*> GetMembers(Axis axis) const;
  float GetPadding(Axis axis) const;      // of both edges
  float GetRoom(Axis axis) const;         // what the padding leaves
  float GetShareBefore(Axis axis) const;  // of the free room: 0 to 1, from the left or lower edge
  float GetContentSize(Axis axis) const;

  virtual float GetMembersSize(Axis axis, const std::vector<Rectangle*>& members) const = 0;
  virtual std::vector<Place> GetPlaces(Axis axis, const std::vector<Rectangle*>& members) const = 0;

 private:
  void PlaceChildren(Axis axis, bool isForced) override;

  struct Placed {
    float room = -1;
    std::vector<Handle<Rectangle>> members;
    std::vector<Place> places;
  };
  Placed mPlaced[2];  // by the last layout, widths first
};

// Children in a row or a column, each as large as it is. On the sides that `expand` names they are as large
// as their content and share what room is left along the line; across it they fill the group. In a row without
// room for all, texts that can shrink or be cut give way, those that are wider more.
class LinearGroup : public LayoutGroup {
 public:
  float spacing = 0;
  Sides expand = Sides::NONE;
  void CopyFrom(const Component& other) override;

 protected:
  explicit LinearGroup(Axis line) : mLine(line) {}

 private:
  float GetMembersSize(Axis axis, const std::vector<Rectangle*>& members) const override;
  std::vector<Place> GetPlaces(Axis axis, const std::vector<Rectangle*>& members) const override;
  float GetSize(Axis axis, const Rectangle& member) const;
  bool IsExpanding(Axis axis) const;
  static bool IsGivingWay(const Rectangle& member);

  Axis mLine;
};

class HorizontalGroup final : public LinearGroup {
 public:
  HorizontalGroup() : LinearGroup(WIDTH) {}
};

class VerticalGroup final : public LinearGroup {
 public:
  VerticalGroup() : LinearGroup(HEIGHT) {}
};

// Children in rows of equal cells.
class GridGroup final : public LayoutGroup {
 public:
  Vec2 cell{100, 100}, spacing;
  int columns = 0;  // 0: as many as fit
  Corner start = Corner::TOP_LEFT;
  bool isRestCentered = false;  // a last row that isn't full stands in the middle
  bool isFillingRows = false;   // the cells grow in width until a row has no room left
  void CopyFrom(const Component& other) override;

 private:
  float GetMembersSize(Axis axis, const std::vector<Rectangle*>& members) const override;
  std::vector<Place> GetPlaces(Axis axis, const std::vector<Rectangle*>& members) const override;
  int GetFittingColumns() const;
  int GetColumns(size_t count) const;
  Vec2 GetCell() const;
};

// Makes its rectangle as large as its content: the text or the layout group on the same node.
class SizeFitter : public LayoutRule {
 public:
  Sides fit = Sides::BOTH;
  Vec2 min, max{std::numeric_limits<float>::infinity(), std::numeric_limits<float>::infinity()};
  void CopyFrom(const Component& other) override;

 private:
  void FitContent(Axis axis) override;
};
