/*
 * Builds the visible side of a pitch as a tree of nodes. CreateMapNodes fixes the layer order,
 * lays the ground, then makes one node per part, with a line or a spot where the part is a line.
 * After that the Dress functions find the finished nodes by name and add pictures and controllers.
 * They depend on the parts being there first, since they look up both the node and the part of the
 * same path, and most of these lookups have to succeed.
 */
#include "features/match/pitch/map_nodes.h"

#include <array>

#include "engine/line.h"
#include "engine/node.h"
#include "engine/world_sprite.h"
#include "features/match/pitch/field_area_controller.h"
#include "features/match/pitch/goal_controller.h"
#include "features/match/pitch/match_layers.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/pitch_ground.h"
#include "match_sim/pitch.h"

namespace {

// In world units, for the field's own lines and the midfield marks alike.
constexpr float LINE_WIDTH = 0.35f;
const Color LINE_COLOR{1, 1, 1, 0.92f};
// How far the picture of a goal's frame reaches over its net, above, below and behind.
constexpr float FRAME_ROOM = 16 / Sprite::PIXELS_PER_UNIT;
// To the right and down in world axes, so the shadows of goals on opposite sides fall the same
// way.
constexpr Vec2 GOAL_SHADOW{0.45f, -0.5f};

// Walks the path one name at a time and creates just what is missing, so parts may share parents:
// after "Goals/Goal1/Bg", the path "Goals/Goal1/TopPost" adds a single node. An empty path gives
// the root itself.
Node& MakeNode(Node& root, std::string_view path) {
  Node* node = &root;
  while (!path.empty()) {
    const size_t slash = path.find('/');
    const std::string name(path.substr(0, slash));
    Node* child = node->FindChild(name);
    node = child ? child : &Node::Create(name, node);
    path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
  }
  return *node;
}

// Returns the sprite so that the caller can still set its order or type.
WorldSprite& AddSprite(Node& node, const std::string& sprite, const char* layer, Vec2 size = {}) {
  auto& graphic = node.AddComponent<WorldSprite>();
  graphic.SetSpriteName(sprite);
  graphic.SetLayer(layer);
  graphic.SetSize(size);
  return graphic;
}

// Both ends get the same colour, so the line has no gradient.
Line& AddLine(Node& node, std::vector<Vec2> points, const Color& color) {
  auto& line = node.AddComponent<Line>();
  line.SetPoints(std::move(points));
  line.SetWidth(LINE_WIDTH);
  line.SetColor(color);
  line.SetEndColor(color);
  line.SetLayer(MatchLayers::LINES);
  return line;
}

// Of a closed ring, whose last point is its first.
Vec2 GetMiddle(const std::vector<Vec2>& ring) {
  // The sum starts at the second point because the first is there again at the end: a square ring
  // has five points, and four are added and divided by four. Needs at least two points.
  Vec2 sum;
  for (size_t i = 1; i < ring.size(); i++) sum += ring[i];
  return sum / float(ring.size() - 1);
}

// The colours of the teams' own areas and marks.
Color GetSideColor(bool isRed) { return isRed ? Color::Rgb(0xFF4757) : Color::Rgb(0x2E86FF); }

// Expects a part and a node for the goal's "Bg", and nodes for both posts.
void DressGoal(const Pitch& pitch, Node& goal) {
  const std::string path = "Goals/" + goal.GetName();
  const PitchPart& part = *pitch.Find(path + "/Bg");
  const bool isFFA = pitch.map->mapMode->isFFA;
  const std::string color = isFFA ? "white" : goal.GetName() == "Goal1" ? "red" : "blue";
  // Of length 1 when the goal's node is at the middle of its mouth: with a depth of 6, the middle
  // of "Bg" lies 3 behind it, and 3 / (6 / 2) is 1.
  const Vec2 outwards = (part.position - goal.GetPosition().XY()) / (part.size.x / 2);

  Node& frame = *goal.FindChild("Bg");
  // The frame grows by FRAME_ROOM in depth and moves back by half of that, so its front edge stays
  // at the mouth and all the extra lies behind.
  frame.SetPosition(part.position + outwards * (FRAME_ROOM / 2));
  frame.SetRotation(part.degrees);
  const Vec2 frameSize = part.size + Vec2{FRAME_ROOM, 2 * FRAME_ROOM};
  WorldSprite& picture = AddSprite(frame, "AaGameAtlas/goal_frame_" + color, MatchLayers::GOALS, frameSize);
  picture.SetType(SpriteType::SLICED);

  Node& net = Node::Create("NetPicture", &frame);
  // Takes back the frame's shift, so the net covers the part's exact place. Its layer is below
  // players and ball, while the frame's is above them.
  net.SetLocalPosition({-FRAME_ROOM / 2, 0});
  AddSprite(net, "AaGameAtlas/goal_net", MatchLayers::LINES, part.size).SetOrder(-1);

  Node& shadow = Node::Create("Shadow", &goal);
  shadow.SetPosition(part.position + GOAL_SHADOW);
  shadow.SetRotation(part.degrees);
  AddSprite(shadow, "AaGameAtlas/goal_shadow", MatchLayers::SHADOWS, part.size + Vec2{0.8f, 0.8f})
      .SetType(SpriteType::SLICED);

  for (const char* post : {"TopPost", "BottomPost"}) {
    AddSprite(*goal.FindChild(post), "AaGameAtlas/goal_post", MatchLayers::GOALS).SetOrder(1);
  }
  goal.AddComponent<GoalController>();
}

// Seen while the area is closed to me.
void DressArea(const Pitch& pitch, Node& area) {
  const bool isRed = area.GetName().starts_with("Red");
  // An area has some of these backgrounds, and those without a node are skipped. One that has a
  // node also needs a part at the same path, which gives the size.
  for (const char* path : {"Bg", "Box/Bg", "Circle/Bg"}) {
    Node* background = area.FindChild(path);
    if (!background) continue;
    const bool isRound = std::string_view(path).starts_with("Circle");
    const std::string sprite = isRound ? std::string("ball_lock_area_") + (isRed ? "red" : "blue")
                                       : std::string("AaGameAtlas/area_") + (isRed ? "1" : "2");
    AddSprite(*background, sprite, MatchLayers::LINES, pitch.Find(area.GetName() + "/" + path)->size);
    // Hidden at first.
    background->SetActive(false);
  }
  if (area.GetName().ends_with("PenaltyArea")) {
    area.AddComponent<PenaltyAreaController>();
  } else {
    area.AddComponent<DefenceAreaController>();
  }
}

// Lines that glow while they hold players back.
void DressMidfield(const Pitch& pitch, Node& midfield) {
  // For the lines that concern both teams; the arcs take the colour of their side.
  const Color both{1, 0.88f, 0.29f, 1};
  for (auto [path, color] : {std::pair{"Lines/Top", both},
                             {"Lines/Bottom", both},
                             {"RedArc", GetSideColor(true)},
                             {"BlueArc", GetSideColor(false)}}) {
    // Order 1 puts the marks above the field's white lines, which share their layer.
    AddLine(*midfield.FindChild(path), pitch.Find(std::string("Midfield/") + path)->points, color)
        .SetOrder(1);
  }
  midfield.AddComponent<MidfieldController>();
}

}  // namespace

Node& CreateMapNodes(const Pitch& pitch, Node& parent) {
  // From back to front. A layer's place in this list decides what covers what.
  WorldGraphic::SetLayers({MatchLayers::GROUND, MatchLayers::LINES, MatchLayers::SHADOWS,
                           MatchLayers::PLAYERS, MatchLayers::CHARACTERS, MatchLayers::BALL,
                           MatchLayers::GOALS, MatchLayers::SIGNS});
  Node& map = Node::Create(pitch.map->prefabName, &parent);
  Node::Create("Ground", &map).AddComponent<PitchGround>().SetPitch(pitch);
  for (const PitchPart& part : pitch.parts) {
    Node& node = MakeNode(map, part.path);
    node.SetPosition(part.position);
    // A spot comes as a closed outline, but is drawn as a sprite at the outline's middle.
    if (part.path.ends_with("Spot") && part.type == PitchPart::Type::LINE) {
      node.SetPosition(GetMiddle(part.points));
      AddSprite(node, "AaGameAtlas/line_spot", MatchLayers::LINES);
    } else if (part.type == PitchPart::Type::LINE) {
      AddLine(node, part.points, LINE_COLOR);
    }
  }
  // A pitch can have both shapes of a penalty area. The one that isn't used is switched off twice,
  // in the field lines and in the area itself.
  for (const std::string area : {"RedPenaltyArea", "BluePenaltyArea"}) {
    for (auto [line, isShown] :
         {std::pair{"/Circle", pitch.isPenaltyAreaRound}, {"/Box", !pitch.isPenaltyAreaRound}}) {
      if (Node* node = map.FindChild("FieldLines/" + area + line)) node->SetActive(isShown);
      if (Node* node = map.FindChild(area + line)) node->SetActive(isShown);
    }
  }
  // "Goals" has to exist. DressGoal adds nodes below each goal and none to "Goals", so the list
  // doesn't change during the loop.
  for (Node* goal : map.FindChild("Goals")->GetChildren()) DressGoal(pitch, *goal);
  for (const char* name : {"RedPenaltyArea", "BluePenaltyArea", "RedDefenceArea", "BlueDefenceArea"}) {
    if (Node* area = map.FindChild(name)) DressArea(pitch, *area);
  }
  if (Node* midfield = map.FindChild("Midfield")) DressMidfield(pitch, *midfield);
  return map;
}
