#pragma once

#include <cstdint>
#include <vector>

#include "engine/component.h"
#include "engine/log.h"
#include "engine/math.h"
#include "engine/node.h"

// How fingers reach the nodes. The mouse is a finger too.
//   1. A finger goes down on the frontmost node there (hit_test.h). A rolling list above it may catch the
//      finger: it stops and is dragged at once, and nobody hears of a press. Otherwise the nearest node
//      upwards that handles presses gets one.
//   2. When the finger has moved far enough to mean it, the nearest node upwards that wants a drag in this
//      direction takes it. If another one had the press, its press is over: it hears of the release now, with
//      isDragging set, so that it springs back and doesn't take it for a click.
//   3. The finger goes up. Who had the press gets the release, wherever the finger is; who would have had the
//      click gets it if the finger is still there and nothing was dragged; then what lies under a drag gets
//      the drop; last, who was dragged hears that it ended.
//   4. "Handles" means: has an enabled component with that interface. A group that isn't interactable is
//      passed over: those above it still hear.
struct PointerEvent {
  int finger = 0;          // a number that no other has had
  Vec2 position;           // on the screen, in pixels
  Vec2 pressPosition;      // where it went down
  Node* target = nullptr;  // the frontmost node where it went down; null when there was none, or it is gone
  bool isDragging = false;
  Vec2 wheel;            // lines, for OnWheel; up and right are positive
  double pressTime = 0;  // when it went down, by Clock::GetTime
};

// ---- What a component may implement to be touched

class PressHandler {
 public:
  virtual void OnPointerDown(const PointerEvent& event) {}
  virtual void OnPointerUp(const PointerEvent& event) {}
};

class ClickHandler {
 public:
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class DragHandler {
 public:
  virtual void OnDragBegin(const PointerEvent& event) {}
  virtual void OnDrag(const PointerEvent& event) = 0;
  virtual void OnDragEnd(const PointerEvent& event) {}
  // Whether a drag from the event's press position to its position is for this one or for somebody above.
  virtual bool WantsDrag(const PointerEvent& event) const { return true; }
  // A finger went down on it or below it; true takes it as a drag before it presses anything.
  virtual bool CatchesFinger(const PointerEvent& event) { return false; }
};

class DropHandler {
 public:
  virtual void OnDrop(const PointerEvent& event) = 0;
};

class WheelHandler {
 public:
  virtual void OnWheel(const PointerEvent& event) = 0;
};

// ---- What is down, for those who ask rather than wait

enum class TouchPhase { BEGAN, MOVED, STILL, ENDED, CANCELED };

struct Touch {
  int finger;
  TouchPhase phase;
  Vec2 position;
  bool IsDown() const { return phase < TouchPhase::ENDED; }
};

class Pointer {
 public:
  // In the order in which they went down. One that ended stays for a frame, to be seen.
  static std::vector<Touch> GetTouches();
  // Of the mouse, or of the finger that has been down the longest.
  static Vec2 GetPosition();
  static bool IsDown();
  static bool WentDown();  // in this frame, with no other finger down before

  // ---- Events by hand: Pointer::SendUp(*parent, &PressHandler::OnPointerDown, event)
  // To the components of one node. False when none of them handles it.
  template <class Handler>
  static bool Send(Node& node, void (Handler::*call)(const PointerEvent&), const PointerEvent& event) {
    const auto& components = node.GetComponents();
    bool isHeard = false;
    for (size_t i = 0; i < components.size(); i++) {
      auto* handler =
          components[i]->IsActiveAndEnabled() ? dynamic_cast<Handler*>(components[i].get()) : nullptr;
      if (!handler) continue;
      isHeard = true;
      Guarded("a pointer's event", [&] { (handler->*call)(event); });
    }
    return isHeard;
  }
  // To the nearest node upwards that handles it, which is returned; null when there is none.
  template <class Handler>
  static Node* SendUp(Node* from, void (Handler::*call)(const PointerEvent&), const PointerEvent& event) {
    Node* node = FindHandler<Handler>(from);
    if (node) Send(*node, call, event);
    return node;
  }

  // The node that would get it; with a condition, the nearest one that meets it.
  template <class Handler, class F = bool (*)(Handler&)>
  static Node* FindHandler(Node* from, F&& isWanted = [](Handler&) { return true; }) {
    for (Node* node = from; node; node = node->GetParent()) {
      if (IsDeaf(*node)) continue;
      for (const auto& component : node->GetComponents()) {
        auto* handler = component->IsActiveAndEnabled() ? dynamic_cast<Handler*>(component.get()) : nullptr;
        if (handler && isWanted(*handler)) return node;
      }
    }
    return nullptr;
  }

  // ---- The one way in, for the window's events, for tests and for scripted touches. What is fed is taken up
  // at the start of the next frame, or of the first one at or after `time` (Clock::GetUnscaledTime). A source
  // that moves without being down is a mouse's.
  static void Feed(TouchPhase phase, Vec2 position, int64_t source = 0, double time = 0);
  static void FeedWheel(Vec2 lines);
  static void Tap(Vec2 position, double time);
  static void CancelAll();  // the system took the fingers away: nothing is clicked or dropped

  // ---- People tap twice by accident, and the second tap isn't meant for what the first has just brought up there
  static void NoteClick(Node& node, Vec2 position);
  // Whether a press comes right after the last click, in its place, and isn't for the node that was clicked.
  static bool IsSecondTap(const PointerEvent& press, const Node* node = nullptr);

  static void SetPixelsPerInch(float pixels);
  static float GetDragThreshold();  // pixels; the same way for a finger on every screen

 private:
  friend class Loop;
  static void Take();
  static void Deliver();
  static void Clear();

  static bool IsDeaf(const Node& node);  // in a group that isn't interactable
};
