#pragma once

#include <functional>
#include <memory>

#include "engine/action.h"
#include "engine/ease.h"
#include "engine/math.h"
#include "engine/object.h"

class GroupFader;
class Graphic;
class Image;
class Node;
class ScrollView;
struct TweenState;

// Up to four numbers that run together: a length, a point, a colour.
struct TweenValue {
  float x = 0, y = 0, z = 0, w = 0;

  TweenValue() = default;
  TweenValue(float value) : x(value) {}
  TweenValue(Vec2 v) : x(v.x), y(v.y) {}
  TweenValue(Vec3 v) : x(v.x), y(v.y), z(v.z) {}
  TweenValue(const Color& c) : x(c.r), y(c.g), z(c.b), w(c.a) {}
  operator float() const { return x; }
  operator Vec2() const { return {x, y}; }
  operator Vec3() const { return {x, y, z}; }
  operator Color() const { return {x, y, z, w}; }
};

// How a tween reads and writes what it changes.
struct TweenProperty {
  TweenValue (*get)(Object&);
  void (*set)(Object&, const TweenValue&);
};

// A change that runs over time. Each function that makes one starts it too: it moves from the next frame on.
//
//   Tween::Scale(panel, 1, 0.3f).From(0.9f).Ease(Ease::OUT_BACK);
//   Tween::Alpha(*mDim, 0, 0.2f).OnComplete({this, &AlertDialog::Close});
//   Tween::Sequence(*this)
//       .Append(Tween::AnchoredX(banner, 0, 0.3f))
//       .Join(Tween::Alpha(fader, 1, 0.3f))
//       .Wait(2)
//       .Append(Tween::AnchoredX(banner, 2000, 0.3f));
//
// It changes one object, its target, and ends without a word when that is gone; so what an action captures of
// the target is there when the action runs. A Tween is a handle: keep it to stop the change later, or drop
// it. Using one that has ended, or an empty one, does nothing.
//
// How a frame moves them (tween_state.h):
//   1. Every tween that runs by itself moves its time on by the frame, back when it plays backwards.
//   2. Its place follows from that time alone: first the delay, then the loops, each eased by itself. So
//      nothing is lost between loops, however long the frame was, and a tween can be put anywhere and turned
//      round at any time.
//   3. A sequence is a tween whose place is the time of those within it. They pass in order, each to its end.
//   4. Actions run as their moment is passed. They may start, stop and destroy what they like: what is
//      stopped moves no more, what is started waits for the next frame.
class Tween {
 public:
  Tween() = default;

  // ---- Nodes
  static Tween Position(Node& node, Vec2 end, float seconds);  // in the world; on a canvas screen pixels
  static Tween LocalPosition(Node& node, Vec2 end, float seconds);
  static Tween Anchored(Node& node, Vec2 end, float seconds);
  static Tween AnchoredX(Node& node, float end, float seconds);
  static Tween AnchoredY(Node& node, float end, float seconds);
  static Tween Size(Node& node, Vec2 end, float seconds);  // the rectangle's size delta
  static Tween Scale(Node& node, Vec2 end, float seconds);
  static Tween Scale(Node& node, float end, float seconds) { return Scale(node, Vec2{end, end}, seconds); }
  static Tween Rotation(Node& node, float degrees, float seconds);  // 720 turns twice

  // Swings that die away and end where they began. `vibrato` is how many there are in a second.
  static Tween PunchScale(Node& node, Vec2 strength, float seconds, int vibrato = 10, float elasticity = 1);
  static Tween PunchRotation(Node& node, float degrees, float seconds, int vibrato = 10,
                             float elasticity = 1);
  // The same in directions left to chance: up to `randomness` degrees off the way back.
  static Tween ShakePosition(Node& node, Vec2 strength, float seconds, int vibrato = 10,
                             float randomness = 90, bool isFading = true);
  static Tween ShakeScale(Node& node, Vec2 strength, float seconds, int vibrato = 10, float randomness = 90,
                          bool isFading = true);
  static Tween ShakeRotation(Node& node, float degrees, float seconds, int vibrato = 10,
                             float randomness = 90, bool isFading = true);

  // ---- Looks
  static Tween Color(Graphic& graphic, const ::Color& end, float seconds);
  static Tween Alpha(Graphic& graphic, float end, float seconds);
  static Tween Alpha(GroupFader& fader, float end, float seconds);
  static Tween Fill(Image& image, float amount, float seconds);

  static Tween Scroll(ScrollView& view, float normalizedPosition, float seconds);

  // ---- Anything else
  // What a component reads and writes: Tween::To<&Camera::GetSize, &Camera::SetSize>(camera, 12.f, 0.5f).
  template <auto GET, auto SET, class T>
  static Tween To(T& object, const TweenValue& end, float seconds) {
    static constexpr TweenProperty property{
        [](Object& o) { return TweenValue((static_cast<T&>(o).*GET)()); },
        [](Object& o, const TweenValue& value) { (static_cast<T&>(o).*SET)(value); },
    };
    return Start(object, property, end, seconds);
  }
  // A number that is handed to a function. Here and below the owner is the target.
  static Tween Number(Object& owner, float start, float end, float seconds, std::function<void(float)> set);
  static Tween After(Object& owner, float seconds, Action action);  // with Loops: again and again

  // ---- Sequences, which are tweens too. What is put into one no longer runs by itself.
  static Tween Sequence(Object& owner);
  Tween& Append(const Tween& tween);                 // after all the others
  Tween& Join(const Tween& tween);                   // together with the one put in last
  Tween& Insert(float seconds, const Tween& tween);  // at a time of the sequence
  Tween& Wait(float seconds);

  // ---- Options, to be set before it moves
  enum LoopMode {
    RESTART,
    YOYO,       // there and back: two loops
    INCREMENT,  // each loop goes on from where the last one ended
  };
  static constexpr int ENDLESS = -1;

  // Sets the start at once. Without it, it starts from what it finds when its time comes.
  Tween& From(const TweenValue& start);
  Tween& Ease(const ::Ease& ease);
  Tween& Delay(float seconds);  // once, before the first loop
  Tween& Loops(int count, LoopMode mode = RESTART);
  Tween& Unscaled();                        // by the clock that neither pauses nor speeds up with the game
  Tween& BoundTo(const Object& companion);  // ends with this object too
  Tween& OnUpdate(Action action);           // after each move
  Tween& OnLoop(Action action);             // at the end of each loop, the last included
  Tween& OnComplete(Action action);         // never after Kill
  Tween& OnRewind(Action action);           // back at the start, when played backwards
  // Can be played again after its end, for as long as somebody holds it.
  Tween& Keep();

  // ---- Control
  void Kill();      // leaves everything as it is
  void Complete();  // jumps to the end (of the running loop if it is endless) and ends
  void Restart();
  void PlayBackwards();
  void PlayForwards();
  bool IsRunning() const;

  // The tweens that change this very object: a node's moves, or a graphic's colour.
  static void Kill(const Object& target);
  static void Complete(const Object& target);
  static bool IsRunning(const Object& target);
  static bool IsAnyEnding();  // something is on its way to an end: the screen doesn't stand still yet

 private:
  friend class Loop;

  explicit Tween(std::shared_ptr<TweenState> state);
  static Tween Start(Object& target, const TweenProperty& property, const TweenValue& end, float seconds);
  static void Update(float delta, float unscaledDelta);
  static void Clear();

  std::shared_ptr<TweenState> mState;
};
