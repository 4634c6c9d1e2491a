/*
 * Draws the ground from back to front: crowd, floor, boards. SetPitch has to come first, as it
 * picks the floor and copies the outlines, and Draw does nothing without a floor. The floor is
 * built as a mesh of coloured cells that is cut to the field's outline, while the boards are laid
 * side by side along the outline of the players' area. Both rely on the outlines being clockwise,
 * which is how GetOutwards knows the outer side.
 */
#include "features/match/pitch/pitch_ground.h"

#include <cmath>
#include <numbers>

#include "engine/geometry.h"
#include "engine/texture.h"
#include "match_sim/pitch.h"

REGISTER(PitchGround, WorldGraphic);

namespace {

// Farther than any camera sees.
constexpr float CROWD_REACH = 240;
constexpr float SHADOW_DEPTH = 1.1f;

// The way from a side's middle out of the field.
Vec2 GetOutwards(Vec2 from, Vec2 to) {
  // A quarter turn to the left: a top side that runs to the right, (1, 0), gives (0, 1). The two
  // points must differ.
  const Vec2 way = to - from;
  return Vec2{-way.y, way.x} / way.Length();
}

void AddPolygon(Geometry& geometry, const std::vector<Vec2>& corners, const Color& color) {
  // A fan around the first corner, which fills convex outlines: four corners give two triangles,
  // and fewer than three give none.
  for (size_t i = 2; i < corners.size(); i++) {
    geometry.AddTriangle({corners[0], {}, color}, {corners[i - 1], {}, color}, {corners[i], {}, color});
  }
}

}  // namespace

const PitchGround::Floor& PitchGround::GetFloor(const Pitch& pitch) {
  // These are static because mFloor keeps a pointer to the chosen one.
  static const Color GRASS = Color::Rgb(0x2FA84F), DARK_GRASS = Color::Rgb(0x2A9A48);
  static const Floor STRIPES{GRASS, DARK_GRASS, Color::Rgb(0x23893F), {5, 0}};
  static const Floor CHECKS{GRASS, DARK_GRASS, Color::Rgb(0x23893F), {8, 8}};
  static const Floor BROAD{Color::Rgb(0x31A552), Color::Rgb(0x2A9848), Color::Rgb(0x23893F), {10, 0}};
  static const Floor PARQUET{Color::Rgb(0xD79B5B), Color::Rgb(0xCF9252), Color::Rgb(0x2A7F9E), {1.6f, 0}};
  static const Floor ASH{Color::Rgb(0x7E93A8), Color::Rgb(0x788DA2), Color::Rgb(0x5F7388), {6, 6}};
  static const Floor LAWN{Color::Rgb(0x35AE73), Color::Rgb(0x2FA269), Color::Rgb(0x258A58), {4, 4}};
  static const Floor DUSK{Color::Rgb(0x2B9A8C), Color::Rgb(0x278E82), Color::Rgb(0x1F7A70), {4, 4}};
  const MapMode* mode = pitch.map->mapMode;
  if (mode == MapMode::REAL_SOCCER) return BROAD;
  if (mode == MapMode::LEAGUE) return CHECKS;
  if (mode == MapMode::FUTSAL) return PARQUET;
  if (mode == MapMode::HEAVY_BALL) return ASH;
  if (mode == MapMode::JAPAN) return LAWN;
  if (mode == MapMode::JAPAN_ELIMINATION) return DUSK;
  return STRIPES;
}

void PitchGround::SetPitch(const Pitch& pitch) {
  mFloor = &GetFloor(pitch);
  mFieldOutline = pitch.ballAreaOutline;
  mOutline = pitch.playerAreaOutline;
  mStand = FindSprite("stand");
  mBoard = FindSprite("AaGameAtlas/hoarding");
  mBoardShadow = FindSprite("AaGameAtlas/hoarding_shadow");
  // Draw asks for texture coordinates far beyond 1, which need a repeating texture.
  if (mStand) mStand->texture->SetRepeated(true);
}

void PitchGround::Draw(Painter& painter) {
  if (!mFloor) return;
  if (mStand) {
    // How often the picture fits into the 480 units: at 16 pixels per unit, one 256 pixels wide
    // fits 30 times. The same count is used for the height.
    const float tiles = 2 * CROWD_REACH * Sprite::PIXELS_PER_UNIT / mStand->GetSize().x;
    painter.Quad(mStand->texture, {-CROWD_REACH, -CROWD_REACH, 2 * CROWD_REACH, 2 * CROWD_REACH},
                 {0, 0, tiles, tiles}, GetColor());
  }
  DrawFloor(painter);
  DrawBoards(painter);
}

void PitchGround::DrawFloor(Painter& painter) const {
  // Shared by all grounds and used for two meshes in turn, so it is cleared before each.
  static Geometry geometry;
  geometry.Clear();
  // The apron fills the whole players' area; the field is then painted over it.
  AddPolygon(geometry, mOutline, mFloor->apron);
  painter.Mesh(nullptr, geometry.vertices, geometry.indices);

  geometry.Clear();
  Vec2 end;
  // Half the field's width and height, for a field around the origin.
  for (Vec2 corner : mFieldOutline) {
    end = {std::max(end.x, std::abs(corner.x)), std::max(end.y, std::abs(corner.y))};
  }
  // Without a height, one cell spans the whole field, which makes stripes.
  const Vec2 cell{mFloor->cell.x, mFloor->cell.y > 0 ? mFloor->cell.y : 2 * end.y};
  const int columns = int(std::ceil(end.x / cell.x)), rows = int(std::ceil(end.y / cell.y));
  // Rows line up with the origin: with a half height of 30 and cells of 8 there are 4 rows below
  // it, starting at -32. The overhang is cut off later.
  const float bottom = mFloor->cell.y > 0 ? -float(rows) * cell.y : -end.y;
  for (int column = -columns; column < columns; column++) {
    for (int row = 0; bottom + float(row) * cell.y < end.y; row++) {
      // Neighbours differ in both directions, also left of the middle, as -1 & 1 is 1.
      const Color& color = (column + row) & 1 ? mFloor->light : mFloor->dark;
      geometry.AddQuad({float(column) * cell.x, bottom + float(row) * cell.y, cell.x, cell.y}, {}, color);
    }
  }
  for (size_t i = 0; i < mFieldOutline.size(); i++) {
    const Vec2 corner = mFieldOutline[i];
    // Each side cuts off what lies beyond it. For a top side at y = 30, inwards is (0, -1) and the
    // limit -30, so points up to 30 stay.
    const Vec2 inwards = -GetOutwards(corner, mFieldOutline[(i + 1) % mFieldOutline.size()]);
    geometry.Cut(inwards, Dot(corner, inwards));
  }
  // The light comes from above.
  for (Vertex& vertex : geometry.vertices) {
    // From 1 at the bottom edge over 1.05 in the middle to 1.1 at the top.
    const float light = 1 + 0.05f * (1 + vertex.position.y / end.y);
    vertex.color = vertex.color * Color{light, light, light};
  }
  painter.Mesh(nullptr, geometry.vertices, geometry.indices);
}

// Their text is read from the side from which it isn't upside down.
void PitchGround::DrawBoards(Painter& painter) const {
  if (!mBoard || !mBoardShadow) return;
  const Affine space = painter.GetTransform();
  const Vec2 board = mBoard->GetSize() / Sprite::PIXELS_PER_UNIT;
  for (size_t i = 0; i < mOutline.size(); i++) {
    const Vec2 from = mOutline[i], to = mOutline[(i + 1) % mOutline.size()];
    const Vec2 outwards = GetOutwards(from, to), middle = (from + to) / 2;
    // Longer by a board's height at each end, so that the boards of two sides meet at a corner.
    const float length = (to - from).Length() + 2 * board.y;
    float degrees = std::atan2(outwards.y, outwards.x) * 180 / std::numbers::pi_v<float> - 90;
    // Top gives 0 degrees and right -90, which stay; bottom and left are turned to 0 and -90. The
    // margins of 0.01 keep rounding from flipping an upright side.
    const bool isTurned = degrees < -90.01f || degrees >= 89.99f;
    if (isTurned) degrees += degrees < 0 ? 180 : -180;
    painter.SetTransform(space * Affine::Of(middle, degrees, {1, 1}));
    // Sides that face up cast a shadow into the field. None of them is turned, so negative y is
    // inwards here.
    if (outwards.y > 0.3f) {
      painter.Quad(mBoardShadow->texture, {-length / 2, -SHADOW_DEPTH, length, SHADOW_DEPTH},
                   mBoardShadow->GetUv(), GetColor());
    }
    // The middle of a board at the middle of the side, and what is left of others around it.
    for (float x = -std::ceil(length / 2 / board.x + 0.5f) * board.x + board.x / 2; x < length / 2;
         x += board.x) {
      // With a length of 20 and boards of 8, x is -12, -4 and 4. The first is cut to -10 to -4, so
      // its picture starts a quarter in and keeps three quarters.
      const float start = std::max(x, -length / 2), end = std::min(x + board.x, length / 2);
      if (start >= end) continue;
      Rect uv = mBoard->GetUv();
      uv.x += uv.width * (start - x) / board.x;
      uv.width *= (end - start) / board.x;
      painter.Quad(mBoard->texture, {start, isTurned ? -board.y : 0, end - start, board.y}, uv, GetColor());
    }
  }
}

void PitchGround::CopyFrom(const Component& other) {
  WorldGraphic::CopyFrom(other);
  auto& from = static_cast<const PitchGround&>(other);
  // Copying the pointer is enough, as the floors are static.
  mFloor = from.mFloor;
  mFieldOutline = from.mFieldOutline;
  mOutline = from.mOutline;
  mStand = from.mStand;
  mBoard = from.mBoard;
  mBoardShadow = from.mBoardShadow;
}
