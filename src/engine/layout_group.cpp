/*
 * Sizes and places child rectangles in rows, columns and grids, and fits a rectangle to its
 * content. For one axis at a time, a group gathers its members, has the concrete group compute
 * their places, and writes them only if something differs from the last pass. Widths have to be
 * settled before heights, since the height of a content is measured at its rectangle's current
 * width.
 */
#include "engine/layout_group.h"

#include <algorithm>

#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(LayoutRule, Component).Needs<Rectangle>();
REGISTER(LayoutGroup, LayoutRule).Set("padding", &LayoutGroup::padding).Set("align", &LayoutGroup::alignment);
REGISTER(LinearGroup, LayoutGroup).Set("spacing", &LinearGroup::spacing).Set("expand", &LinearGroup::expand);
REGISTER(HorizontalGroup, LinearGroup);
REGISTER(VerticalGroup, LinearGroup);
REGISTER(GridGroup, LayoutGroup)
    .Set("cell", &GridGroup::cell)
    .Set("spacing", &GridGroup::spacing)
    .Set("columns", &GridGroup::columns)
    .Set("start", &GridGroup::start)
    .Set("rest-centered", &GridGroup::isRestCentered)
    .Set("fills-rows", &GridGroup::isFillingRows);
REGISTER(SizeFitter, LayoutRule)
    .Set("fit", &SizeFitter::fit)
    .Set("min", &SizeFitter::min)
    .Set("max", &SizeFitter::max);

namespace {

float Measure(const PreferredSize& content, float Vec2::* axis, const Rectangle& rectangle) {
  return axis == &Vec2::x ? content.GetPreferredWidth() : content.GetPreferredHeight(rectangle.GetSize().x);
}

}  // namespace

// ---- All groups

std::vector<Rectangle*> LayoutGroup::GetMembers(Axis axis) const {
  std::vector<Rectangle*> members;
  for (const Node* child : GetNode().GetChildren()) {
    Rectangle* rectangle = child->GetRectangle();
    if (!rectangle || rectangle->IsFloating() || !child->IsActive() || child->IsGone()) continue;
    // A child whose anchors differ on this axis is stretched by them and isn't the group's to
    // size. It may still be a member on the other axis.
    if (rectangle->GetAnchorMin().*axis == rectangle->GetAnchorMax().*axis) members.push_back(rectangle);
  }
  return members;
}

float LayoutGroup::GetPadding(Axis axis) const {
  // The padding's width and height are the right and top margins.
  return axis == WIDTH ? padding.x + padding.width : padding.y + padding.height;
}

float LayoutGroup::GetRoom(Axis axis) const {
  return GetNode().GetRectangle()->GetSize().*axis - GetPadding(axis);
}

float LayoutGroup::GetShareBefore(Axis axis) const {
  // Alignments are numbered row by row, three to a row. Number 5 is column 2, row 1: all free
  // width goes before the content, and half of the free height. Row 0 gives 1, all free height
  // below, because heights count from the bottom.
  int column = int(alignment) % 3, row = int(alignment) / 3;
  return axis == WIDTH ? column * 0.5f : 1 - row * 0.5f;
}

float LayoutGroup::GetContentSize(Axis axis) const {
  return GetMembersSize(axis, GetMembers(axis)) + GetPadding(axis);
}

void LayoutGroup::PlaceChildren(Axis axis, bool isForced) {
  std::vector<Rectangle*> members = GetMembers(axis);
  std::vector<Place> places = GetPlaces(axis, members);
  float room = GetRoom(axis), before = axis == WIDTH ? padding.x : padding.y;
  Placed& placed = mPlaced[axis == HEIGHT];
  // The members' sizes are compared too, but not their positions: a child moved by something else
  // stays where it is until a size, the room or the membership changes.
  bool isSame =
      !isForced && placed.room == room && placed.places == places && members.size() == placed.members.size();
  for (size_t i = 0; isSame && i < members.size(); i++) {
    isSame = placed.members[i] == members[i] && members[i]->GetSizeDelta().*axis == places[i].size;
  }
  if (isSame) return;

  float whole = GetNode().GetRectangle()->GetSize().*axis;
  for (size_t i = 0; i < members.size(); i++) {
    Rectangle& member = *members[i];
    Vec2 size = member.GetSizeDelta(), position = member.GetAnchoredPosition();
    size.*axis = places[i].size;
    // From the group's lower edge to an offset from the anchor. With a margin of 10, start 20,
    // size 40, pivot 0.5, and an anchor at 0.5 of 200: 10 + 20 + 20 - 100 = -50.
    position.*axis = before + places[i].start + places[i].size * member.GetPivot().*axis -
                     whole * member.GetAnchorMin().*axis;
    member.SetSizeDelta(size);
    member.SetAnchoredPosition(position);
  }
  // Remembered for the comparison in the next pass; the places are moved away only after their
  // last use.
  placed = {room, {members.begin(), members.end()}, std::move(places)};
}

// The remembered places aren't copied: they point to the other group's children.
void LayoutGroup::CopyFrom(const Component& other) {
  auto& from = static_cast<const LayoutGroup&>(other);
  padding = from.padding;
  alignment = from.alignment;
}

// ---- Rows and columns

bool LinearGroup::IsExpanding(Axis axis) const {
  return expand == Sides::BOTH || expand == (axis == WIDTH ? Sides::WIDTH : Sides::HEIGHT);
}

bool LinearGroup::IsGivingWay(const Rectangle& member) {
  const PreferredSize* content = member.GetNode().GetComponent<PreferredSize>();
  return content && content->IsGivingWay();
}

// A member that was stretched before still counts with what it needs, or the group could never shrink again.
float LinearGroup::GetSize(Axis axis, const Rectangle& member) const {
  if (!IsExpanding(axis)) return member.GetSize().*axis;
  const PreferredSize* content = member.GetNode().GetComponent<PreferredSize>();
  // In an expanding group, a member without content needs nothing and gets only its share of what
  // is left.
  return content ? Measure(*content, axis, member) : 0;
}

float LinearGroup::GetMembersSize(Axis axis, const std::vector<Rectangle*>& members) const {
  // Three members have two gaps. The empty case is apart because size() - 1 would wrap around.
  float sum = members.empty() ? 0 : spacing * float(members.size() - 1), largest = 0;
  for (const Rectangle* member : members) {
    float size = GetSize(axis, *member);
    sum += size;
    largest = std::max(largest, size);
  }
  return axis == mLine ? sum : largest;
}

std::vector<LayoutGroup::Place> LinearGroup::GetPlaces(Axis axis,
                                                       const std::vector<Rectangle*>& members) const {
  std::vector<Place> places;
  float room = GetRoom(axis);
  // Across the line each member stands alone: it fills the room or is aligned in it by itself.
  if (axis != mLine) {
    for (const Rectangle* member : members) {
      float size = IsExpanding(axis) ? room : GetSize(axis, *member);
      places.push_back({(room - size) * GetShareBefore(axis), size});
    }
    return places;
  }
  float left = room - GetMembersSize(axis, members), extra = 0;
  // Room 300 with two members of 100 and spacing 20 leaves 80, so each gets 40 more. Nothing is
  // left then for the alignment to distribute.
  if (IsExpanding(axis) && left > 0 && !members.empty())
    extra = std::exchange(left, 0) / float(members.size());
  float yielding = 0;
  // Only widths are squeezed, and only those of members that can give way.
  if (axis == WIDTH && left < 0) {
    for (const Rectangle* member : members) yielding += IsGivingWay(*member) ? GetSize(axis, *member) : 0;
  }
  // If 50 are missing and 100 can yield, kept is 0.5 and left returns to 0. If only 40 can yield,
  // kept stops at 0 and left stays at -10, which runs over according to the alignment.
  float kept = yielding > 0 ? std::max(0.f, 1 + left / yielding) : 1;
  left += yielding * (1 - kept);
  float start = left * GetShareBefore(axis);
  // Here start is the upper edge of the next member, and it moves down. With 80 left, alignment at
  // the top starts at room, at the bottom at room - 80.
  if (axis == HEIGHT) start = room - left * (1 - GetShareBefore(axis));  // a column begins at its top
  for (const Rectangle* member : members) {
    float size = GetSize(axis, *member) + extra;
    if (kept < 1 && IsGivingWay(*member)) size *= kept;
    places.push_back({axis == HEIGHT ? start - size : start, size});
    start += axis == HEIGHT ? -size - spacing : size + spacing;
  }
  return places;
}

void LinearGroup::CopyFrom(const Component& other) {
  LayoutGroup::CopyFrom(other);
  auto& from = static_cast<const LinearGroup&>(other);
  spacing = from.spacing;
  expand = from.expand;
}

// ---- Grids

int GridGroup::GetFittingColumns() const {
  if (columns > 0) return columns;
  // The last column needs no gap after it, hence the added spacing: room 320, cell 100 and spacing
  // 10 give 330 / 110 = 3. The limits avoid a division by zero and a grid without columns.
  return std::max(int((GetRoom(WIDTH) + spacing.x) / std::max(cell.x + spacing.x, 1.f)), 1);
}

int GridGroup::GetColumns(size_t count) const {
  // Two members in a room for three make a grid two wide, so the alignment applies to what is
  // really there. Without members it is still 1, because GetPlaces divides by it.
  return std::clamp(GetFittingColumns(), 1, std::max(int(count), 1));
}

Vec2 GridGroup::GetCell() const {
  if (!isFillingRows) return cell;
  // Uses the columns that fit, not those in use, so a single member doesn't grow over the whole
  // row. Room 350, spacing 10 and 3 columns give 360 / 3 - 10 = 110.
  return {(GetRoom(WIDTH) + spacing.x) / float(GetFittingColumns()) - spacing.x, cell.y};
}

float GridGroup::GetMembersSize(Axis axis, const std::vector<Rectangle*>& members) const {
  if (members.empty()) return 0;
  int across = GetColumns(members.size());
  // Rows are rounded up: 7 members in 3 columns take (7 + 2) / 3 = 3 rows.
  int cells = axis == WIDTH ? across : (int(members.size()) + across - 1) / across;
  return float(cells) * (GetCell().*axis + spacing.*axis) - spacing.*axis;
}

std::vector<LayoutGroup::Place> GridGroup::GetPlaces(Axis axis,
                                                     const std::vector<Rectangle*>& members) const {
  std::vector<Place> places;
  int across = GetColumns(members.size());
  float size = GetMembersSize(axis, members), edge = (GetRoom(axis) - size) * GetShareBefore(axis);
  bool isFromFarEdge = axis == WIDTH ? int(start) % 2 == 1 : int(start) < 2;  // right, top
  int count = int(members.size()), rest = count % across;
  const float length = GetCell().*axis;
  for (int i = 0; i < count; i++) {
    float cells = float(axis == WIDTH ? i % across : i / across);
    // Moves an incomplete last row by half of its empty cells: with 7 members in 3 columns, the
    // last one moves by (3 - 1) / 2 = 1 cell, to the middle.
    if (isRestCentered && axis == WIDTH && i >= count - rest) cells += float(across - rest) / 2;
    float offset = cells * (length + spacing.*axis);
    // From the far edge the offsets are mirrored: in a size of 320 with cells of 100, the first
    // starts at 220.
    places.push_back({edge + (isFromFarEdge ? size - length - offset : offset), length});
  }
  return places;
}

void GridGroup::CopyFrom(const Component& other) {
  LayoutGroup::CopyFrom(other);
  auto& from = static_cast<const GridGroup&>(other);
  cell = from.cell;
  spacing = from.spacing;
  columns = from.columns;
  start = from.start;
  isRestCentered = from.isRestCentered;
  isFillingRows = from.isFillingRows;
}

// ---- Fitters

void SizeFitter::FitContent(Axis axis) {
  if (fit != Sides::BOTH && fit != (axis == WIDTH ? Sides::WIDTH : Sides::HEIGHT)) return;
  const PreferredSize* content = GetNode().GetComponent<PreferredSize>();
  // Without content to measure, the rectangle keeps its size.
  if (!content) return;
  Rectangle& rectangle = *GetNode().GetRectangle();
  Vec2 size = rectangle.GetSize();
  // The minimum is applied last, so it wins if it is above the maximum. A content of 500 with a
  // maximum of 300 and a minimum of 100 becomes 300.
  size.*axis = std::max(min.*axis, std::min(Measure(*content, axis, rectangle), max.*axis));
  rectangle.SetSize(size);
}

void SizeFitter::CopyFrom(const Component& other) {
  auto& from = static_cast<const SizeFitter&>(other);
  fit = from.fit;
  min = from.min;
  max = from.max;
}
