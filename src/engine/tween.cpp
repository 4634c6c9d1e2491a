/*
 * Starts tweens and moves them frame by frame. A maker fills a state, picks what reads and writes
 * its target, and wraps it in a handle, whose constructor puts it on a shared list. Update goes
 * through that list, moves each state's time on with Go, and then drops what has ended or died.
 * Options are written into the state and should be set before the next frame reads them. Calls
 * that take an object search the same list, parts of sequences included.
 */
#include "engine/tween.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "common/random.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/image.h"
#include "engine/log.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/scroll_view.h"
#include "engine/tween_state.h"

namespace {

// Loops are counted and eased by dividing by the duration, so Make raises a duration of zero to
// this.
const float SHORTEST = 1e-4f;  // seconds: every change has a before and an after

std::vector<std::shared_ptr<TweenState>> sRunning;

// From the next frame on it moves by itself.
void Play(const std::shared_ptr<TweenState>& state, bool isBackwards) {
  if (state->isDead) return;
  state->isRunning = true;
  state->isBackwards = isBackwards;
  // Update passes over a tween started in the current frame, so one restarted by an action also
  // waits for the next.
  state->startFrame = Clock::GetFrameCount();
  // A second entry would move it two steps a frame.
  if (!state->isListed) sRunning.push_back(state);
  state->isListed = true;
}

template <class T>
std::shared_ptr<T> Make(Object& target, float seconds) {
  auto state = std::make_shared<T>();
  state->target = state->companion = target;
  state->duration = std::max(SHORTEST, seconds);
  return state;
}

// Unchecked casts. They hold because the public makers pair each property with the type it needs.
Node& AsNode(Object& object) { return static_cast<Node&>(object); }
// Within a frame the throw ends the tween that Update is moving, as that call is guarded; from
// From it reaches the caller.
Rectangle& AsRectangle(Object& object) {
  if (Rectangle* rectangle = AsNode(object).GetRectangle()) return *rectangle;
  throw std::logic_error(AsNode(object).GetPath() + " has no rectangle to move");
}
GroupFader& AsFader(Object& object) { return static_cast<GroupFader&>(object); }
Graphic& AsGraphic(Object& object) { return static_cast<Graphic&>(object); }

// Depth stays as it is: tweens move in the plane.
const TweenProperty POSITION{
    [](Object& o) { return TweenValue(AsNode(o).GetPosition()); },
    [](Object& o, const TweenValue& v) { AsNode(o).SetPosition({v.x, v.y, AsNode(o).GetPosition().z}); },
};
const TweenProperty LOCAL_POSITION{
    [](Object& o) { return TweenValue(AsNode(o).GetLocalPosition()); },
    [](Object& o, const TweenValue& v) {
      AsNode(o).SetLocalPosition({v.x, v.y, AsNode(o).GetLocalPosition().z});
    },
};
const TweenProperty ANCHORED{
    [](Object& o) { return TweenValue(AsRectangle(o).GetAnchoredPosition()); },
    [](Object& o, const TweenValue& v) { AsRectangle(o).SetAnchoredPosition(v); },
};
// Reads the other axis afresh at each write, so AnchoredX and AnchoredY can run on one node
// together.
const TweenProperty ANCHORED_X{
    [](Object& o) { return TweenValue(AsRectangle(o).GetAnchoredPosition().x); },
    [](Object& o, const TweenValue& v) {
      AsRectangle(o).SetAnchoredPosition({v, AsRectangle(o).GetAnchoredPosition().y});
    },
};
const TweenProperty ANCHORED_Y{
    [](Object& o) { return TweenValue(AsRectangle(o).GetAnchoredPosition().y); },
    [](Object& o, const TweenValue& v) {
      AsRectangle(o).SetAnchoredPosition({AsRectangle(o).GetAnchoredPosition().x, v});
    },
};
const TweenProperty SIZE{
    [](Object& o) { return TweenValue(AsRectangle(o).GetSizeDelta()); },
    [](Object& o, const TweenValue& v) { AsRectangle(o).SetSizeDelta(v); },
};
const TweenProperty SCALE{
    [](Object& o) { return TweenValue(AsNode(o).GetScale()); },
    [](Object& o, const TweenValue& v) { AsNode(o).SetScale(Vec2(v)); },
};
const TweenProperty ROTATION{
    [](Object& o) { return TweenValue(AsNode(o).GetRotation()); },
    [](Object& o, const TweenValue& v) { AsNode(o).SetRotation(v); },
};
// Writes the alpha too, so it and an ALPHA tween on the same graphic overwrite each other.
const TweenProperty COLOR{
    [](Object& o) { return TweenValue(AsGraphic(o).GetColor()); },
    [](Object& o, const TweenValue& v) { AsGraphic(o).SetColor(v); },
};
const TweenProperty ALPHA{
    [](Object& o) { return TweenValue(AsGraphic(o).GetColor().a); },
    [](Object& o, const TweenValue& v) { AsGraphic(o).SetAlpha(v); },
};
const TweenProperty GROUP_ALPHA{
    [](Object& o) { return TweenValue(AsFader(o).alpha); },
    [](Object& o, const TweenValue& v) { AsFader(o).alpha = v; },
};

// At least two, since the peaks divide by the count less one. 10 a second give 5 in 0.5 seconds.
int CountSwings(float seconds, int vibrato) { return std::max(2, int(float(vibrato) * seconds)); }

// Peaks alternate about the start and shrink evenly: five with elasticity 1 are 1, -0.75, 0.5,
// -0.25 and 0 times the strength. With elasticity 0 nothing swings past the start.
std::vector<Vec2> PunchPeaks(Vec2 strength, float seconds, int vibrato, float elasticity) {
  int count = CountSwings(seconds, vibrato);
  std::vector<Vec2> peaks(count);
  for (int i = 0; i < count; i++) {
    float share = 1 - float(i) / float(count - 1);
    peaks[i] = strength * (i % 2 ? -elasticity * share : share);
  }
  return peaks;
}

// The first one goes in `direction`; all are in degrees.
std::vector<Vec2> ShakePeaks(Vec2 strength, float direction, float seconds, int vibrato, float randomness,
                             bool isFading) {
  int count = CountSwings(seconds, vibrato);
  std::vector<Vec2> peaks(count);
  // The last peak stays zero, so the shake ends at its start even when it doesn't fade.
  for (int i = 0; i + 1 < count; i++) {
    float share = isFading ? 1 - float(i) / float(count - 1) : 1;
    float radians = direction * 3.14159265f / 180;
    peaks[i] = strength * Vec2{std::cos(radians), std::sin(radians)} * share;
    // Half a turn leads back across the start: after 30 degrees, with a randomness of 90, the next
    // lies between 120 and 300.
    direction += 180 + Random::ForLooks().Float(-randomness, randomness);
  }
  return peaks;
}

std::shared_ptr<TweenState> Swing(Node& node, const TweenProperty& property, float seconds,
                                  std::vector<Vec2> peaks) {
  auto state = Make<TweenSwing>(node, seconds);
  state->property = &property;
  state->peaks = std::move(peaks);
  return state;
}

float AnyDirection() { return Random::ForLooks().Float(0, 360); }

}  // namespace

Tween::Tween(std::shared_ptr<TweenState> state) : mState(std::move(state)) { Play(mState, false); }

// The start isn't read here but in Begin, once the delay is over, unless From sets it.
Tween Tween::Start(Object& target, const TweenProperty& property, const TweenValue& end, float seconds) {
  auto state = Make<TweenChange>(target, seconds);
  state->property = &property;
  state->end = end;
  return Tween(state);
}

// ---- What can be changed

Tween Tween::Position(Node& node, Vec2 end, float seconds) { return Start(node, POSITION, end, seconds); }
Tween Tween::LocalPosition(Node& node, Vec2 end, float seconds) {
  return Start(node, LOCAL_POSITION, end, seconds);
}
Tween Tween::Anchored(Node& node, Vec2 end, float seconds) { return Start(node, ANCHORED, end, seconds); }
Tween Tween::AnchoredX(Node& node, float end, float seconds) { return Start(node, ANCHORED_X, end, seconds); }
Tween Tween::AnchoredY(Node& node, float end, float seconds) { return Start(node, ANCHORED_Y, end, seconds); }
Tween Tween::Size(Node& node, Vec2 end, float seconds) { return Start(node, SIZE, end, seconds); }
Tween Tween::Scale(Node& node, Vec2 end, float seconds) { return Start(node, SCALE, end, seconds); }
Tween Tween::Rotation(Node& node, float degrees, float seconds) {
  return Start(node, ROTATION, degrees, seconds);
}

Tween Tween::PunchScale(Node& node, Vec2 strength, float seconds, int vibrato, float elasticity) {
  return Tween(Swing(node, SCALE, seconds, PunchPeaks(strength, seconds, vibrato, elasticity)));
}

Tween Tween::PunchRotation(Node& node, float degrees, float seconds, int vibrato, float elasticity) {
  return Tween(Swing(node, ROTATION, seconds, PunchPeaks({degrees, 0}, seconds, vibrato, elasticity)));
}

Tween Tween::ShakePosition(Node& node, Vec2 strength, float seconds, int vibrato, float randomness,
                           bool isFading) {
  auto peaks = ShakePeaks(strength, AnyDirection(), seconds, vibrato, randomness, isFading);
  return Tween(Swing(node, LOCAL_POSITION, seconds, std::move(peaks)));
}

Tween Tween::ShakeScale(Node& node, Vec2 strength, float seconds, int vibrato, float randomness,
                        bool isFading) {
  auto peaks = ShakePeaks(strength, AnyDirection(), seconds, vibrato, randomness, isFading);
  return Tween(Swing(node, SCALE, seconds, std::move(peaks)));
}

Tween Tween::ShakeRotation(Node& node, float degrees, float seconds, int vibrato, float randomness,
                           bool isFading) {
  // A rotation reads only x, so the first direction is 0: there the first peak has its full
  // strength, while at 90 degrees nothing would be left.
  auto peaks = ShakePeaks({degrees, 0}, 0, seconds, vibrato, randomness, isFading);
  return Tween(Swing(node, ROTATION, seconds, std::move(peaks)));
}

Tween Tween::Color(Graphic& graphic, const ::Color& end, float seconds) {
  return Start(graphic, COLOR, end, seconds);
}
Tween Tween::Alpha(Graphic& graphic, float end, float seconds) { return Start(graphic, ALPHA, end, seconds); }
Tween Tween::Alpha(GroupFader& fader, float end, float seconds) {
  return Start(fader, GROUP_ALPHA, end, seconds);
}

Tween Tween::Fill(Image& image, float amount, float seconds) {
  return To<&Image::GetFillAmount, &Image::SetFillAmount>(image, amount, seconds);
}

Tween Tween::Scroll(ScrollView& view, float normalizedPosition, float seconds) {
  return To<&ScrollView::GetNormalizedPosition, &ScrollView::SetNormalizedPosition>(view, normalizedPosition,
                                                                                    seconds);
}

Tween Tween::Number(Object& owner, float start, float end, float seconds, std::function<void(float)> set) {
  auto state = Make<TweenNumber>(owner, seconds);
  state->start = start;
  state->end = end;
  state->set = std::move(set);
  return Tween(state);
}

// A plain state places nothing: its time passes, and the end of the loop runs the action. A later
// OnLoop would replace it.
Tween Tween::After(Object& owner, float seconds, Action action) {
  return Tween(Make<TweenState>(owner, seconds)).OnLoop(std::move(action));
}

// ---- Sequences

Tween Tween::Sequence(Object& owner) {
  auto state = Make<TweenSequence>(owner, 0);
  state->duration = 0;  // until something is put in
  return Tween(state);
}

// The length so far, waits included, is the next start. Appending 0.3 seconds, joining 0.3,
// waiting 2 and appending 0.3 gives starts at 0, 0 and 2.3 and a length of 2.6.
Tween& Tween::Append(const Tween& tween) { return Insert(mState->duration, tween); }

// A Wait since then doesn't shift it. The cast needs a tween made by Sequence.
Tween& Tween::Join(const Tween& tween) {
  return Insert(static_cast<TweenSequence&>(*mState).lastStart, tween);
}

// The part's length is read now, so its delay and loops must be set before.
Tween& Tween::Insert(float seconds, const Tween& tween) {
  static_cast<TweenSequence&>(*mState).Insert(seconds, tween.mState);
  return *this;
}

Tween& Tween::Wait(float seconds) {
  mState->duration += seconds;
  return *this;
}

// ---- Options

Tween& Tween::From(const TweenValue& start) {
  // Seen at once, even while a delay runs. A sequence ignores it.
  mState->SetStart(start);
  return *this;
}

// A sequence doesn't use it: its time runs evenly, and its parts ease themselves.
Tween& Tween::Ease(const ::Ease& ease) {
  mState->ease = ease;
  return *this;
}

Tween& Tween::Delay(float seconds) {
  mState->delay = seconds;
  return *this;
}

Tween& Tween::Loops(int count, LoopMode mode) {
  mState->loops = count;
  mState->mode = mode;
  return *this;
}

// Read by Update alone, so a part follows its sequence's clock whatever is set here.
Tween& Tween::Unscaled() {
  mState->isUnscaled = true;
  return *this;
}

Tween& Tween::BoundTo(const Object& companion) {
  mState->companion = const_cast<Object&>(companion);
  return *this;
}

Tween& Tween::Keep() {
  mState->isKept = true;
  return *this;
}

// Each kind holds one action: a second call replaces the first.
Tween& Tween::OnUpdate(Action action) {
  mState->GetActions().update = std::move(action);
  return *this;
}

Tween& Tween::OnLoop(Action action) {
  mState->GetActions().loop = std::move(action);
  return *this;
}

Tween& Tween::OnComplete(Action action) {
  mState->GetActions().complete = std::move(action);
  return *this;
}

Tween& Tween::OnRewind(Action action) {
  mState->GetActions().rewind = std::move(action);
  return *this;
}

// ---- Control

void Tween::Kill() {
  // Only marked, as the list may be in the middle of a walk; Update takes it off.
  if (mState) mState->isDead = true;
}

void Tween::Complete() {
  if (mState) mState->Finish();
}

void Tween::Restart() {
  if (!mState || mState->isDead) return;
  // Quietly, so no rewind action runs. A start value found earlier is kept.
  mState->Go(0, true);
  Play(mState, false);
}

// Turns round where it stands. Once ended, it needs Keep, or it is dead and stays so.
void Tween::PlayBackwards() {
  if (mState) Play(mState, true);
}

void Tween::PlayForwards() {
  if (mState) Play(mState, false);
}

bool Tween::IsRunning() const { return mState && mState->isRunning && !mState->isDead; }

namespace {

void Visit(const Object& target, const std::function<void(TweenState&)>& visit) {
  // By index, since Finish runs actions, which may start tweens and make the vector move its
  // storage.
  for (size_t i = 0; i < sRunning.size(); i++) {
    if (sRunning[i]->isDead || !sRunning[i]->isRunning) continue;
    sRunning[i]->Walk([&](TweenState& state) {
      if (state.target == &target && !state.isDead) visit(state);
    });
  }
}

}  // namespace

void Tween::Kill(const Object& target) {
  // A part dies alone; its sequence goes on unless the target owns that too.
  Visit(target, [](TweenState& state) { state.isDead = true; });
}

void Tween::Complete(const Object& target) {
  Visit(target, [](TweenState& state) { state.Finish(); });
}

bool Tween::IsRunning(const Object& target) {
  bool isFound = false;
  // A part past its end stays in its sequence but no longer counts; one still waiting for its turn
  // does.
  Visit(target, [&](TweenState& state) { isFound = isFound || !state.isAtEnd; });
  return isFound;
}

bool Tween::IsAnyEnding() {
  return std::ranges::any_of(sRunning, [](const std::shared_ptr<TweenState>& state) {
    return state->isRunning && !state->isDead && state->IsBound() && std::isfinite(state->GetLength());
  });
}

// ---- The frame

void Tween::Update(float delta, float unscaledDelta) {
  long frame = Clock::GetFrameCount();
  // The count is fixed first: what actions start comes after it and waits.
  for (size_t i = 0, count = sRunning.size(); i < count; i++) {
    TweenState& state = *sRunning[i];
    if (state.isDead || !state.isRunning || state.startFrame == frame) continue;
    if (!state.IsBound()) {
      state.isDead = true;
      continue;
    }
    float step = state.isUnscaled ? unscaledDelta : delta;
    double next = state.time + (state.isBackwards ? -step : step);
    // Said before its actions run, since one of them may play it again.
    state.isRunning = state.isBackwards ? next > 0 : next < state.GetLength();
    if (!Guarded("a tween", [&] { state.Go(next); })) state.isDead = true;
    // If an action played it again, isRunning is set once more and it lives on even without Keep.
    if (!state.isRunning && !state.isKept) state.isDead = true;
  }
  // A kept tween leaves the list too, but isn't dead, so Play can list it again.
  std::erase_if(sRunning, [](const std::shared_ptr<TweenState>& state) {
    if (state->isRunning && !state->isDead) return false;
    state->isListed = false;
    if (state->isDead) state->actions = nullptr;  // an action may hold a handle of its own tween
    return true;
  });
}

// Emptied before the states are destroyed, so whatever that sets off meets an empty list.
void Tween::Clear() { std::exchange(sRunning, {}).clear(); }
