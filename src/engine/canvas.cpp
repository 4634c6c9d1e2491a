/*
 * Keeps a list of the living canvases, fits the root ones to the screen, and picks which are drawn
 * and in what order. Created and Destroyed keep the list that FitScreens and GetSorted walk, while
 * the climb through parent nodes decides which canvas belongs to which.
 */
#include "engine/canvas.h"

#include <algorithm>

#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/screen.h"

// FitScreen relies on this need: it uses the node's rectangle without asking whether there is one.
REGISTER(Canvas, Component)
    .Needs<Rectangle>()
    .Set("order", &Canvas::SetSortingOrder)
    .Set("overriding", &Canvas::SetOverridingSorting)
    .Set("touchable", &Canvas::SetTouchable);

REGISTER(GroupFader, Component)
    .Set("alpha", &GroupFader::alpha)
    .Set("blocks-touches", &GroupFader::blocksTouches)
    .Set("interactable", &GroupFader::isInteractable);

namespace {

std::vector<Canvas*> sCanvases;  // in the order in which they were created

bool IsShown(const Canvas& canvas) {
  if (!canvas.GetNode().IsActiveInHierarchy()) return false;
  // One disabled canvas on the way up hides this one too, even if it sorts by itself.
  for (const Canvas* at = &canvas; at; at = Canvas::Above(at->GetNode())) {
    if (!at->IsEnabled()) return false;
  }
  return true;
}

}  // namespace

float Canvas::GetScaleFactor() {
  // 1920 x 1080 has an aspect of 1.78, so 1080 / 1440 gives 0.75; 1024 x 768 has 1.33, so 1024 /
  // 2560 gives 0.4.
  return Screen::GetAspect() > 1.77f ? Screen::GetHeight() / REFERENCE.y : Screen::GetWidth() / REFERENCE.x;
}

const Canvas* Canvas::Of(const Node& node) {
  for (const Node* at = &node; at; at = at->GetParent()) {
    if (const Canvas* canvas = at->GetComponent<Canvas>()) return canvas;
  }
  return nullptr;
}

const Canvas* Canvas::Above(const Node& node) { return node.GetParent() ? Of(*node.GetParent()) : nullptr; }

bool Canvas::IsRoot() const { return !Above(GetNode()); }

std::vector<Canvas*> Canvas::GetSorted() {
  std::vector<Canvas*> sorted;
  for (Canvas* canvas : sCanvases) {
    if ((canvas->mIsOverridingSorting || canvas->IsRoot()) && IsShown(*canvas)) sorted.push_back(canvas);
  }
  // Stable, so that canvases of equal order stay in the order of their creation.
  std::stable_sort(sorted.begin(), sorted.end(),
                   [](const Canvas* a, const Canvas* b) { return a->mSortingOrder < b->mSortingOrder; });
  return sorted;
}

void Canvas::FitScreens() {
  for (Canvas* canvas : sCanvases) canvas->FitScreen();
}

void Canvas::FitScreen() {
  if (!IsRoot()) return;
  Vec2 pixels{float(Screen::GetWidth()), float(Screen::GetHeight())};
  float factor = GetScaleFactor();
  Rectangle& rectangle = *GetNode().GetRectangle();
  rectangle.SetAnchors({0, 0}, {0, 0});
  rectangle.SetPivot({0.5f, 0.5f});
  // With both anchors in one point this is the full size: 1024 x 768 at 0.4 gives 2560 x 1920
  // units, which the node's scale turns back into pixels.
  rectangle.SetSizeDelta(pixels / factor);
  GetNode().SetScale(factor);
  // The pivot is the middle, so half the screen puts the lower left corner at 0, 0.
  GetNode().SetPosition({pixels / 2, GetNode().GetPosition().z});
}

void Canvas::Created() {
  sCanvases.push_back(this);
  FitScreen();
}

void Canvas::Destroyed() { std::erase(sCanvases, this); }

void Canvas::CopyFrom(const Component& other) {
  auto& from = static_cast<const Canvas&>(other);
  mSortingOrder = from.mSortingOrder;
  mIsOverridingSorting = from.mIsOverridingSorting;
  mIsTouchable = from.mIsTouchable;
}
