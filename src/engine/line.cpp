#include "engine/line.h"

#include "engine/clock.h"
#include "engine/node.h"
#include "engine/ribbon.h"

REGISTER(Line, WorldGraphic).Set("width", &Line::SetWidth).Set("end-color", &Line::SetEndColor);
REGISTER(Trail, WorldGraphic)
    .Set("width", &Trail::SetWidth)
    .Set("end-width", &Trail::SetEndWidth)
    .Set("end-color", &Trail::SetEndColor)
    .Set("life", &Trail::SetLife)
    .Set("emitting", &Trail::SetEmitting);

namespace {

void DrawRibbon(Painter& painter, const std::vector<RibbonPoint>& points) {
  static Geometry geometry;
  geometry.Clear();
  AddRibbon(geometry, points, painter.GetPixelSize());
  painter.Mesh(nullptr, geometry.vertices, geometry.indices);
}

struct DebugLine {
  Vec2 from, to;
  Color color;
};
std::vector<DebugLine> sDebugLines;
long sDebugFrame = 0;  // in which they were drawn

void DropOldDebugLines() {
  if (sDebugFrame != Clock::GetFrameCount()) sDebugLines.clear();
  sDebugFrame = Clock::GetFrameCount();
}

}  // namespace

void Line::Draw(Painter& painter) {
  std::vector<RibbonPoint> points;
  for (size_t i = 0; i < mPoints.size(); i++) {
    float share = float(i) / float(std::max<size_t>(mPoints.size() - 1, 1));
    points.push_back({mPoints[i], mWidth, Lerp(GetColor(), mEndColor, share)});
  }
  DrawRibbon(painter, points);
}

void Line::CopyFrom(const Component& other) {
  WorldGraphic::CopyFrom(other);
  auto& from = static_cast<const Line&>(other);
  mPoints = from.mPoints;
  mWidth = from.mWidth;
  mEndColor = from.mEndColor;
}

void Trail::SetEmitting(bool isEmitting) {
  if (isEmitting && !mIsEmitting) Clear();  // or the new piece would be joined to the old one
  mIsEmitting = isEmitting;
}

void Trail::LateUpdate() {
  const float SHORTEST_STEP = 0.05f;  // units
  double now = Clock::GetTime();
  while (!mPoints.empty() && now - mPoints.front().time > mLife) mPoints.pop_front();
  Vec2 position = GetNode().GetPosition().XY();
  bool isStep = mPoints.empty() || (position - mPoints.back().position).Length() >= SHORTEST_STEP;
  if (mIsEmitting && isStep) mPoints.push_back({position, now});
}

void Trail::Draw(Painter& painter) {
  const float unit = GetNode().GetWorldScale().x;
  std::vector<RibbonPoint> points;
  for (const Point& point : mPoints) {
    float age = float(Clock::GetTime() - point.time) / mLife;
    points.push_back({point.position, Lerp(mWidth, mEndWidth, age) * unit, Lerp(GetColor(), mEndColor, age)});
  }
  if (mIsEmitting) points.push_back({GetNode().GetPosition().XY(), mWidth * unit, GetColor()});
  DrawRibbon(painter, points);
}

void Trail::CopyFrom(const Component& other) {
  WorldGraphic::CopyFrom(other);
  auto& from = static_cast<const Trail&>(other);
  mWidth = from.mWidth;
  mEndWidth = from.mEndWidth;
  mEndColor = from.mEndColor;
  mLife = from.mLife;
  mIsEmitting = from.mIsEmitting;
}

void DrawDebugLine(Vec2 from, Vec2 to, const Color& color) {
  DropOldDebugLines();
  sDebugLines.push_back({from, to, color});
}

void PaintDebugLines(Painter& painter, const Affine& worldToScreen) {
  DropOldDebugLines();
  painter.SetTransform(worldToScreen);
  painter.SetEffect({});
  float width = painter.GetPixelSize() * 2;
  for (const DebugLine& line : sDebugLines) {
    DrawRibbon(painter, {{line.from, width, line.color}, {line.to, width, line.color}});
  }
}
