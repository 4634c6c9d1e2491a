/*
 * Builds a field's parts from one row of measures. GetOutline gives the sides as distances and
 * directions from the centre, and walls, goals and line triggers are laid out in a side's own
 * frame, where x points outwards from the line and y runs along it. Build adds the walls first, as
 * the painted border later uses the outline that they leave behind. The teams' areas and the
 * midfield are put straight into field coordinates and start disabled, until the match world
 * switches them on.
 */
#include "match_sim/pitch_builder.h"

#include <algorithm>
#include <numbers>

#include "match_sim/arc_collider.h"

namespace {

using Type = PitchPart::Type;

// So thick that nothing squeezed against a wall ends up behind it.
constexpr float WALL_THICKNESS = 10;
constexpr float POST_RADIUS = 0.6f;
constexpr float NET_DEPTH = 5;
// The gap in the ball's walls is wider than the goal by this much on each side, so that the side
// nets fit into it.
constexpr float NET_THICKNESS = 0.5f;
constexpr float NET_BOUNCE = 0.1f;
// The ball is in when it has crossed the line wholly: its front then is its own width behind it.
constexpr float GOAL_TRIGGER_START = 2;
// Wide enough for the fastest ball not to jump over it between two steps.
constexpr float LINE_TRIGGER_WIDTH = 8;

constexpr float SPOT_RADIUS = 0.4f;
constexpr float CORNER_RADIUS = 1.8f;

// Shares of the ball area.
constexpr float RING_RADIUS = 0.08f;
constexpr float OUT_SPOT_DEPTH = 0.08f;
// On a field of 120 by 70 this makes a box 16.08 deep and 35 high.
constexpr Vec2 PENALTY_BOX{0.134f, 0.5f};
// Shallower than the second row of a kick-off, since only three may stand in it.
constexpr Vec2 DEFENCE_BOX{0.165f, 0.8f};

// The step is the angle of one piece of the arc, so 180 degrees at the default step make 18
// pieces. The division is whole, so the degrees should be a multiple of the step.
std::vector<Vec2> GetArc(float radius, int from, int degrees, int step = 10) {
  return ArcCollider2D{
      .radius = radius, .smoothness = degrees / step, .totalAngle = degrees, .offsetRotation = from}
      .getPoints();
}

// What is only seen is rounder than what collides.
std::vector<Vec2> GetPaintedArc(float radius, int from, int degrees) {
  return GetArc(radius, from, degrees, 3);
}

std::vector<Vec2> Move(std::vector<Vec2> points, Vec2 by) {
  for (Vec2& point : points) point += by;
  return points;
}

}  // namespace

PitchBuilder::PitchBuilder(const MapType* map, const PitchRow& row) : mRow(row) {
  mPitch.map = map;
  mPitch.isOpen = row.isOpen;
  // The circle's parts are built wherever the row has a radius; this decides whether the match
  // uses them or the box.
  mPitch.isPenaltyAreaRound = row.penaltyRadius > 0 && map->gameMode == GameMode::CLASSIC;
}

Pitch PitchBuilder::Build() {
  AddWalls();
  for (const Side& side : GetOutline(0)) {
    if (side.goal) AddGoal(side);
  }
  if (mRow.isOpen) AddLineTriggers();
  if (mRow.goals == 2) AddMidfield();
  if (!mPitch.map->mapMode->isFFA) {
    AddAreas(Team::RED);
    AddAreas(Team::BLUE);
  }
  AddFieldLines();
  // Moves the field out, so a builder can build only once.
  return std::move(mPitch);
}

// Goes clockwise from the left. Two goals with a height give directions 180, 90, 0 and -90, a
// rectangle; three goals without one give 180, 60 and -60, a triangle. Growth moves every side
// outwards by the same distance. Two goals need a height, since opposite sides are parallel and
// never meet in a corner.
std::vector<PitchBuilder::Side> PitchBuilder::GetOutline(float growth) const {
  const float width = mRow.width / 2 + growth, height = mRow.height / 2 + growth;
  std::vector<Side> sides;
  for (int i = 0; i < mRow.goals; i++) {
    const double turn = 360.0 / mRow.goals, degrees = 180 - i * turn;
    sides.push_back({width, degrees, i + 1});
    if (mRow.height > 0) sides.push_back({height, degrees - turn / 2, 0});
  }
  // Neighbours meet in a corner. Both corners of a side are as far from its middle, so one tells its length.
  for (size_t i = 0; i < sides.size(); i++) {
    const Side& next = sides[(i + 1) % sides.size()];
    const double angle = (sides[i].degrees - next.degrees) * std::numbers::pi / 180;
    // For sides 60 and 35 from the centre at a right angle this is (35 - 0) / 1 = 35. In a
    // triangle with all sides at 30 the angle is 120 degrees, giving (30 + 15) / 0.866, about 52.
    sides[i].halfLength =
        float((next.distance - sides[i].distance * std::cos(angle)) / std::abs(std::sin(angle)));
  }
  return sides;
}

// The reference lasts until the next part is added, as the vector may then move its contents.
// Finish one part before adding another.
PitchPart& PitchBuilder::Add(std::string path, Type type, Vec2 position) {
  PitchPart part;
  part.path = std::move(path);
  part.type = type;
  part.position = position;
  mPitch.parts.push_back(std::move(part));
  return mPitch.parts.back();
}

// Low and high are opposite corners in the side's frame. The part keeps the middle in field
// coordinates, the size unturned and the side's direction as its turn.
PitchPart& PitchBuilder::AddBox(std::string path, const Side& side, Vec2 low, Vec2 high) {
  PitchPart& part = Add(std::move(path), Type::BOX, side.ToField((low + high) * 0.5f));
  part.size = high - low;
  part.degrees = float(side.degrees);
  return part;
}

void PitchBuilder::AddLine(std::string path, std::vector<Vec2> points) {
  Add("FieldLines/" + path, Type::LINE, {}).points = std::move(points);
}

void PitchBuilder::AddWalls() {
  auto addWall = [&](const std::string& area, GameObjectLayer layer, const Side& side, float from, float to) {
    // The number of parts so far keeps growing, which gives each wall a path of its own, though
    // not one without gaps.
    const int number = int(mPitch.parts.size());
    PitchPart& wall = AddBox(area + "/Wall" + std::to_string(number), side, {0, from}, {WALL_THICKNESS, to});
    wall.layer = layer;
    if (layer == GameObjectLayer::BALL_AREA) {
      wall.tag = GameObjectTag::BALL_AREA_WALL;
      wall.bounce = Pitch::WALL_BOUNCE;
    }
  };
  for (const Side& side : GetOutline(mRow.isOpen ? mRow.apron : 0)) {
    // Walls run past the corner by their own thickness, so that neighbours overlap there and leave
    // no hole.
    const float end = side.halfLength + WALL_THICKNESS;
    // With a half length of 35 and a goal 16 wide, the gap is 8.5 and the two pieces run from -45
    // to -8.5 and from 8.5 to 45. On an open field the ball's walls stand out at the apron, behind
    // the goals, and need no gap.
    const float gap = side.goal && !mRow.isOpen ? mRow.goalWidth / 2 + NET_THICKNESS : 0;
    if (gap == 0) {
      addWall("BallArea", GameObjectLayer::BALL_AREA, side, -end, end);
      continue;
    }
    addWall("BallArea", GameObjectLayer::BALL_AREA, side, -end, -gap);
    addWall("BallArea", GameObjectLayer::BALL_AREA, side, gap, end);
  }
  // The players' walls have no gap at the goals; they stand further out by the apron, so players
  // can walk behind the lines.
  for (const Side& side : GetOutline(mRow.apron)) {
    const float end = side.halfLength + WALL_THICKNESS;
    addWall("PlayerArea", GameObjectLayer::PLAYER_AREA, side, -end, end);
  }

  // The areas' sizes are those of the rectangles around them, the origin in their middle.
  auto addSize = [&](const std::string& area, float growth, std::vector<Vec2>& outline) {
    Vec2 half;
    for (const Side& side : GetOutline(growth)) {
      const Vec2 corner = side.ToField({0, side.halfLength});
      outline.push_back(corner);
      // Takes the farthest corner on each axis, counted from the origin, so the rectangle is
      // centred even around a triangle.
      half = {std::max(half.x, std::abs(corner.x)), std::max(half.y, std::abs(corner.y))};
    }
    PitchPart& indicator = Add(area + "/SizeIndicator", Type::BOX, {});
    indicator.size = half * 2;
    indicator.isEnabled = false;
    return indicator.size;
  };
  mPitch.ballAreaSize = addSize("BallArea", 0, mPitch.ballAreaOutline);
  mPitch.playerAreaSize = addSize("PlayerArea", mRow.apron, mPitch.playerAreaOutline);
}

// GetOutline hands out the goals in rising number, so goal N ends up at place N - 1 of
// mPitch.goals, where GetKickOffPlace looks for it.
void PitchBuilder::AddGoal(const Side& side) {
  const std::string path = "Goals/Goal" + std::to_string(side.goal);
  const float half = mRow.goalWidth / 2, end = half + NET_THICKNESS;
  Add(path, Type::PLACE, side.ToField({0, 0}));
  PitchPart& background = Add(path + "/Bg", Type::PLACE, side.ToField({NET_DEPTH / 2, 0}));
  background.size = {NET_DEPTH, mRow.goalWidth};
  background.degrees = float(side.degrees);

  Vec2 top = side.ToField({0, half}), bottom = side.ToField({0, -half});
  // Which end of a side's y axis is the upper one depends on where the side faces, so the posts
  // are sorted by their height on the field.
  if (top.y < bottom.y) std::swap(top, bottom);
  mPitch.goals.push_back({side.ToField({0, 0}), top, bottom});
  for (auto [name, position] : {std::pair{"/TopPost", top}, {"/BottomPost", bottom}}) {
    PitchPart& post = Add(path + name, Type::CIRCLE, position);
    post.radius = POST_RADIUS;
    post.tag = GameObjectTag::GOAL_POST;
    post.bounce = Pitch::WALL_BOUNCE;
  }

  auto addNet = [&](const char* name, Vec2 low, Vec2 high) {
    PitchPart& net = AddBox(path + name, side, low, high);
    net.tag = GameObjectTag::GOAL_WALL;
    net.bounce = NET_BOUNCE;
  };
  addNet("/Net/Side1", {0, half}, {NET_DEPTH, end});
  addNet("/Net/Side2", {0, -end}, {NET_DEPTH, -half});
  // On walled fields the back of the net fills the room behind it, where a ball would be lost.
  addNet("/Net/Back", {NET_DEPTH, -end}, {mRow.isOpen ? NET_DEPTH + 1 : mRow.apron, end});

  // Reaches from 2 behind the line to the back net at 5: for a goal line at x -60 that is from -62
  // to -65.
  PitchPart& trigger =
      AddBox(path + "/GoalLine/Trigger", side, {GOAL_TRIGGER_START, -half}, {NET_DEPTH, half});
  trigger.layer = GameObjectLayer::GOAL_LINE;
  trigger.isTrigger = true;
}

// They lie inside the lines: the ball has left the field when it leaves one of them outwards.
void PitchBuilder::AddLineTriggers() {
  int touchLines = 0, outLines = 0;
  // The goal mouth is left out, so that a ball going into the goal doesn't leave through an
  // OutLine. With a half length of 35 and a goal 16 wide, the two pieces cover 8 to 35 and -35 to
  // -8.
  for (const Side& side : GetOutline(0)) {
    auto add = [&](const std::string& name, float from, float to) {
      PitchPart& trigger = AddBox("BallArea/" + name, side, {-LINE_TRIGGER_WIDTH, from}, {0, to});
      trigger.layer = GameObjectLayer::GOAL_LINE;
      trigger.isTrigger = true;
    };
    if (side.goal) {
      add("OutLine" + std::to_string(++outLines), mRow.goalWidth / 2, side.halfLength);
      add("OutLine" + std::to_string(++outLines), -side.halfLength, -mRow.goalWidth / 2);
    } else {
      add("TouchLine" + std::to_string(++touchLines), -side.halfLength, side.halfLength);
    }
  }
}

// At a kick-off the halfway line stops both teams outside the centre circle. Inside, the kicking team may go
// as far as the far arc, which also keeps the others out.
void PitchBuilder::AddMidfield() {
  // The edge is where the players' walls begin, so nobody gets around the end of the halfway line.
  const float ring = mRow.width * RING_RADIUS, edge = mRow.height / 2 + mRow.apron;
  Add("Midfield", Type::PLACE, {});
  auto add = [&](const char* name, std::vector<Vec2> points) {
    PitchPart& part = Add(name, Type::CHAIN, {});
    part.points = std::move(points);
    part.layer = GameObjectLayer::PLAYER_AREA;
    part.isEnabled = false;
  };
  add("Midfield/Lines/Top", {{0, edge}, {0, ring}});
  add("Midfield/Lines/Bottom", {{0, -edge}, {0, -ring}});
  // The right half of the circle, which is the far one for red coming from the left; BlueArc is
  // the left half.
  add("Midfield/RedArc", GetArc(ring, -90, 180));
  add("Midfield/BlueArc", GetArc(ring, 90, 180));
}

void PitchBuilder::AddAreas(Team team) {
  const bool isRed = team == Team::RED;
  // Subtracting side times a length always leads from the goal line into the field. On a width of
  // 120 red's line is at -60 and its penalty box has its middle at -60 + 8.04 = -51.96.
  const float side = isRed ? -1 : 1, line = side * mRow.width / 2;
  const std::string name = isRed ? "Red" : "Blue";
  auto add = [&](const std::string& path, Type type, Vec2 position) -> PitchPart& {
    PitchPart& part = Add(path, type, position);
    // The locker's layer is that of the area's own team, so these shapes hold back the defenders
    // and not the attackers.
    part.layer = isRed ? GameObjectLayer::RED_PLAYER_LOCKER : GameObjectLayer::BLUE_PLAYER_LOCKER;
    part.isEnabled = false;
    return part;
  };
  auto addBox = [&](const std::string& path, Vec2 share) {
    const Vec2 size{mRow.width * share.x, mRow.height * share.y};
    add(path, Type::BOX, {line - side * size.x / 2, 0}).size = size;
    add(path + "/Bg", Type::PLACE, {line - side * size.x / 2, 0}).size = size;
  };

  const std::string area = name + "PenaltyArea";
  add(area, Type::PLACE, {line, 0});
  addBox(area + "/Box", PENALTY_BOX);
  if (mRow.penaltyRadius > 0) {
    // Stands beside the box, not in its place; the match world picks one of the two by
    // isPenaltyAreaRound.
    add(area + "/Circle", Type::CIRCLE, {line, 0}).radius = mRow.penaltyRadius;
    add(area + "/Circle/Bg", Type::PLACE, {line, 0}).size = {mRow.penaltyRadius * 2, mRow.penaltyRadius * 2};
  }
  add(area + "/OutSpot", Type::PLACE, {line - side * mRow.width * OUT_SPOT_DEPTH, 0});
  addBox(name + "DefenceArea", DEFENCE_BOX);
}

void PitchBuilder::AddFieldLines() {
  std::vector<Vec2> border = mPitch.ballAreaOutline;
  // Repeats the first corner to close the line: four corners make five points.
  border.push_back(border.front());
  AddLine("Border", border);
  const float ring = mRow.width * RING_RADIUS;
  AddLine("CentreCircle", GetPaintedArc(ring, 0, 360));
  AddLine("CentreSpot", GetPaintedArc(SPOT_RADIUS, 0, 360));
  if (mRow.goals != 2) return;
  const float x = mRow.width / 2, y = mRow.height / 2;
  AddLine("HalfwayLine", {{0, y}, {0, -y}});
  // The arc starts at 90 + 90 * number, which turns each quarter into the field: corner 1, at the
  // upper right, runs from 180 to 270 degrees, towards left and down.
  for (auto [number, corner] : {std::pair{1, Vec2{x, y}}, {2, {-x, y}}, {3, {-x, -y}}, {4, {x, -y}}}) {
    AddLine("Corner" + std::to_string(number),
            Move(GetPaintedArc(CORNER_RADIUS, 90 + 90 * number, 90), corner));
  }
  if (mPitch.map->mapMode->isFFA) return;

  for (auto [name, side] : {std::pair{"RedPenaltyArea", -1.f}, {"BluePenaltyArea", 1.f}}) {
    const std::string area = name;
    // The same shares as the solid box in AddAreas, so that paint and collision agree. Half the
    // height is enough, as the lines go up and down from the middle.
    const float line = side * x, depth = mRow.width * PENALTY_BOX.x, half = y * PENALTY_BOX.y;
    AddLine(area + "/Box",
            {{line, half}, {line - side * depth, half}, {line - side * depth, -half}, {line, -half}});
    // Also the centre of the ring below. The box's edge is 0.134 - 0.08 = 0.054 widths away and
    // the ring's radius 0.08, so they cross at the angle whose cosine is 0.675, about 48 degrees.
    // That is why 96 degrees are drawn, and why a change to one of these shares needs a new angle.
    const Vec2 spot{line - side * mRow.width * OUT_SPOT_DEPTH, 0};
    AddLine(area + "/Spot", Move(GetPaintedArc(SPOT_RADIUS, 0, 360), spot));
    // What of a ring around the spot lies outside the box.
    AddLine(area + "/Box/Arc", Move(GetPaintedArc(ring, side < 0 ? -48 : 132, 96), spot));
    if (mRow.penaltyRadius > 0) {
      // Only the half on the field's side of the goal line is painted, while the solid circle is
      // whole.
      AddLine(area + "/Circle", Move(GetPaintedArc(mRow.penaltyRadius, side < 0 ? -90 : 90, 180), {line, 0}));
    }
  }
}
