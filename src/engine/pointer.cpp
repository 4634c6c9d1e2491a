#include "engine/pointer.h"

#include <algorithm>

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/hit_test.h"

namespace {

const float DRAG_INCHES = 0.05f;
const double TAP_SECONDS = 0.1;
const double SECOND_TAP_SECONDS = 0.4;
const float SECOND_TAP_DISTANCE = 60;  // canvas units

struct TouchInput {
  TouchPhase phase;
  Vec2 position;
  int64_t source;
  double time;
};

struct Finger {
  int64_t source;
  Touch touch;
  Vec2 start;
  bool hasMoved = false;  // in this frame
  bool isDragging = false;
  double pressTime = 0;
  Handle<Node> target, pressed, clicked, dragged;

  PointerEvent GetEvent() const {
    return {touch.finger, touch.position, start, target.Get(), isDragging, {}, pressTime};
  }
  void Deliver();
  void Press();
  void Move();
  void Release();
};

struct ClickNote {
  Handle<Node> node;
  Vec2 position;
  double time = -SECOND_TAP_SECONDS;
};

struct PointerState {
  std::vector<TouchInput> inputs;  // not taken up yet
  std::vector<Finger> fingers;
  ClickNote lastClick;
  Vec2 position, wheel;
  float pixelsPerInch = 96;
  int64_t lastScripted = -1000;  // sources of their own for scripted fingers
  int nextFinger = 0;  // who asks by a number doesn't mistake the next finger for the one that has gone
};

PointerState sPointer;

void Finger::Deliver() {
  if (touch.phase == TouchPhase::BEGAN) return Press();
  if (touch.phase == TouchPhase::CANCELED) isDragging = true;  // so that nobody takes it for a click
  if (hasMoved) Move();
  if (!touch.IsDown()) Release();
}

void Finger::Press() {
  pressTime = Clock::GetTime();
  target = HitTest::GetFirst(touch.position);
  PointerEvent event = GetEvent();
  dragged = Pointer::FindHandler<DragHandler>(
      event.target, [&](DragHandler& handler) { return handler.CatchesFinger(event); });
  if (dragged) {
    isDragging = true;
    Pointer::Send(*dragged, &DragHandler::OnDragBegin, GetEvent());
    return;
  }
  clicked = Pointer::FindHandler<ClickHandler>(event.target);
  pressed = Pointer::SendUp(event.target, &PressHandler::OnPointerDown, event);
}

void Finger::Move() {
  if (!isDragging) {
    if ((touch.position - start).Length() < Pointer::GetDragThreshold()) return;
    PointerEvent event = GetEvent();
    dragged = Pointer::FindHandler<DragHandler>(
        event.target, [&](DragHandler& handler) { return handler.WantsDrag(event); });
    if (!dragged) return;
    isDragging = true;
    if (pressed && pressed != dragged) {
      Pointer::Send(*pressed, &PressHandler::OnPointerUp, GetEvent());
      pressed = nullptr;
    }
    Pointer::Send(*dragged, &DragHandler::OnDragBegin, GetEvent());
  }
  if (dragged) Pointer::Send(*dragged, &DragHandler::OnDrag, GetEvent());
}

void Finger::Release() {
  bool isCanceled = touch.phase == TouchPhase::CANCELED;
  if (pressed) Pointer::Send(*pressed, &PressHandler::OnPointerUp, GetEvent());
  if (clicked && !isDragging) {
    Node* under = Pointer::FindHandler<ClickHandler>(HitTest::GetFirst(touch.position));
    if (clicked == under) Pointer::Send(*clicked, &ClickHandler::OnPointerClick, GetEvent());
  }
  if (!dragged) return;
  if (!isCanceled) Pointer::SendUp(HitTest::GetFirst(touch.position), &DropHandler::OnDrop, GetEvent());
  if (dragged) Pointer::Send(*dragged, &DragHandler::OnDragEnd, GetEvent());
}

// False when the finger has already begun or ended in this frame: who asks once a frame would miss that, so
// the rest of what it did waits for the next one.
bool Apply(const TouchInput& input) {
  auto finger = std::find_if(sPointer.fingers.begin(), sPointer.fingers.end(),
                             [&](const Finger& finger) { return finger.source == input.source; });
  if (finger == sPointer.fingers.end()) {
    if (input.phase == TouchPhase::BEGAN) {
      sPointer.fingers.push_back(
          {input.source, {sPointer.nextFinger++, TouchPhase::BEGAN, input.position}, input.position});
    }
    if (sPointer.fingers.empty()) sPointer.position = input.position;
    return true;
  }
  Touch& touch = finger->touch;
  if (touch.phase == TouchPhase::BEGAN || !touch.IsDown()) return false;
  if (input.phase == TouchPhase::BEGAN) return true;  // it is down already
  touch.phase = input.phase;
  finger->hasMoved = finger->hasMoved || touch.position != input.position;
  touch.position = input.position;
  return true;
}

}  // namespace

// ---- Asking

std::vector<Touch> Pointer::GetTouches() {
  std::vector<Touch> touches;
  for (const Finger& finger : sPointer.fingers) touches.push_back(finger.touch);
  return touches;
}

Vec2 Pointer::GetPosition() { return sPointer.position; }
bool Pointer::IsDown() { return !sPointer.fingers.empty() && sPointer.fingers[0].touch.IsDown(); }
bool Pointer::WentDown() {
  return !sPointer.fingers.empty() && sPointer.fingers[0].touch.phase == TouchPhase::BEGAN;
}

bool Pointer::IsDeaf(const Node& node) {
  for (const Node* at = &node; at; at = at->GetParent()) {
    const GroupFader* fader = at->GetComponent<GroupFader>();
    if (fader && fader->IsEnabled() && !fader->isInteractable) return true;
  }
  return false;
}

// ---- The way in

void Pointer::Feed(TouchPhase phase, Vec2 position, int64_t source, double time) {
  sPointer.inputs.push_back({phase, position, source, time});
}

void Pointer::FeedWheel(Vec2 lines) { sPointer.wheel += lines; }

void Pointer::Tap(Vec2 position, double time) {
  int64_t finger = --sPointer.lastScripted;
  Feed(TouchPhase::BEGAN, position, finger, time);
  Feed(TouchPhase::ENDED, position, finger, time + TAP_SECONDS);
}

void Pointer::CancelAll() {
  for (const Finger& finger : sPointer.fingers) {
    if (finger.touch.IsDown()) Feed(TouchPhase::CANCELED, finger.touch.position, finger.source);
  }
}

void Pointer::NoteClick(Node& node, Vec2 position) {
  sPointer.lastClick = {node, position, Clock::GetTime()};
}

bool Pointer::IsSecondTap(const PointerEvent& press, const Node* node) {
  const ClickNote& last = sPointer.lastClick;
  return Clock::GetTime() - last.time < SECOND_TAP_SECONDS && (!node || last.node != node) &&
         (press.position - last.position).Length() < SECOND_TAP_DISTANCE * Canvas::GetScaleFactor();
}

void Pointer::SetPixelsPerInch(float pixels) { sPointer.pixelsPerInch = pixels; }
float Pointer::GetDragThreshold() { return DRAG_INCHES * sPointer.pixelsPerInch; }

// ---- The frame

void Pointer::Take() {
  std::erase_if(sPointer.fingers, [](const Finger& finger) { return !finger.touch.IsDown(); });
  for (Finger& finger : sPointer.fingers) finger.touch.phase = TouchPhase::STILL, finger.hasMoved = false;
  std::vector<TouchInput> left;
  for (const TouchInput& input : sPointer.inputs) {
    auto isSameFinger = [&](const TouchInput& other) { return other.source == input.source; };
    bool mustWait =
        input.time > Clock::GetUnscaledTime() || std::any_of(left.begin(), left.end(), isSameFinger);
    if (mustWait || !Apply(input)) left.push_back(input);
  }
  sPointer.inputs = std::move(left);
  if (!sPointer.fingers.empty()) sPointer.position = sPointer.fingers[0].touch.position;
}

void Pointer::Deliver() {
  for (size_t i = 0; i < sPointer.fingers.size(); i++) sPointer.fingers[i].Deliver();
  if (sPointer.wheel == Vec2()) return;
  PointerEvent event;
  event.position = event.pressPosition = sPointer.position;
  event.wheel = std::exchange(sPointer.wheel, {});
  SendUp(HitTest::GetFirst(sPointer.position), &WheelHandler::OnWheel, event);
}

void Pointer::Clear() { sPointer = PointerState(); }
