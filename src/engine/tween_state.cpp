/*
 * Turns a time into a place and runs the actions passed on the way. Go clamps the time, works out
 * the loop and the time within it, and calls Place, which each kind fills in its own way; a
 * sequence calls Go on its parts in turn.
 */
#include "engine/tween_state.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <utility>

#include "engine/log.h"

double TweenState::GetLength() const {
  if (loops == Tween::ENDLESS) return std::numeric_limits<double>::infinity();
  return delay + double(duration) * loops;
}

int TweenState::CountLoops(double at) const {
  if (at >= GetLength()) return loops;
  return at <= delay ? 0 : int((at - delay) / duration);
}

void TweenState::Go(double to, bool isQuiet) {
  double from = time, length = GetLength();
  // A sequence calls Go even on parts long past their end; without this they would keep
  // overwriting what later parts do to the same object.
  if (isAtEnd && to >= length) return;
  time = to = std::clamp(to, 0., length);
  if (!hasBegun) {
    if (to < delay) return;
    hasBegun = true;
    Begin();
  }

  int done = CountLoops(to), loop = done == loops ? done - 1 : done;
  // With a delay of 1, a duration of 2 and 3 loops, 5.5 is 0.5 into loop 2, while the end at 7 is
  // loop 2 at its full 2.
  double inside = done == loops ? duration : std::max(0., to - delay - double(duration) * loop);
  Place(loop, mode == Tween::YOYO && loop % 2 ? duration - inside : inside, isQuiet);

  bool wasAtEnd = std::exchange(isAtEnd, to == length);
  if (isQuiet || !actions) return;
  Run(&Actions::update);
  if (to < from) {
    if (to == 0) Run(&Actions::rewind);
  } else if (!wasAtEnd) {
    // A long frame may pass several loops: from 2.5 to 5.5 in that example the action runs twice.
    for (int i = CountLoops(from); i < done; i++) Run(&Actions::loop);
    if (isAtEnd) Run(&Actions::complete);
  }
}

void TweenState::Finish() {
  if (isDead || !IsBound()) return;
  // Cleared before Go, so that an action that plays it again is noticed below.
  isRunning = false;
  Go(loops == Tween::ENDLESS ? delay + double(duration) * (CountLoops(time) + 1) : GetLength());
  if (!isRunning && !isKept) isDead = true;
}

TweenState::Actions& TweenState::GetActions() {
  if (!actions) actions = std::make_unique<Actions>();
  return *actions;
}

void TweenState::Run(Action Actions::* action) {
  if (!isDead) Guarded("an action of a tween", (*actions).*action);
}

// ---- One value

void TweenChange::Begin() {
  // Read this late, a part of a sequence starts from where earlier ones left the object.
  if (!isStartSet) start = property->get(*target);
}

void TweenChange::Place(int loop, double inside, bool isQuiet) {
  float share = ease.At(float(inside / duration), duration);
  if (mode == Tween::INCREMENT) share += float(loop);
  property->set(*target, At(share));
}

void TweenChange::SetStart(const TweenValue& value) {
  start = value;
  isStartSet = true;
  property->set(*target, value);
}

TweenValue TweenChange::At(float share) const {
  TweenValue value;
  value.x = Lerp(start.x, end.x, share);
  value.y = Lerp(start.y, end.y, share);
  value.z = Lerp(start.z, end.z, share);
  value.w = Lerp(start.w, end.w, share);
  return value;
}

TweenValue TweenSwing::At(float share) const {
  // With 5 peaks a share of 0.5 gives 2.5: halfway from the second peak to the third. A share of 1
  // rests on the last.
  float place = std::clamp(share, 0.f, 1.f) * float(peaks.size());
  size_t next = std::min(size_t(place), peaks.size() - 1);
  float t = place - float(next);
  Vec2 from = next > 0 ? peaks[next - 1] : Vec2{};
  Vec2 offset = Lerp(from, peaks[next], t * t * (3 - 2 * t));
  TweenValue value = start;
  value.x += offset.x;
  value.y += offset.y;
  return value;
}

void TweenNumber::Place(int loop, double inside, bool isQuiet) {
  float share = ease.At(float(inside / duration), duration);
  if (mode == Tween::INCREMENT) share += float(loop);
  set(Lerp(start, end, share));
}

void TweenNumber::SetStart(const TweenValue& value) { set(start = value); }

// ---- Sequences

void TweenSequence::Insert(double at, const std::shared_ptr<TweenState>& part) {
  if (part->loops == Tween::ENDLESS) throw std::logic_error("an endless tween can't be part of a sequence");
  part->isRunning = false;
  lastStart = at;
  duration = std::max(duration, float(at + part->GetLength()));
  auto later = std::find_if(parts.begin(), parts.end(), [at](const Part& other) { return other.start > at; });
  parts.insert(later, {at, part});
}

void TweenSequence::Place(int loop, double inside, bool isQuiet) {
  // What lies between the last place and this one is passed to its very end, loop by loop.
  bool isYoyo = mode == Tween::YOYO;
  while (mLoop != loop && !isDead) {
    bool isForward = mLoop < loop, isWayBack = isYoyo && mLoop % 2;
    Move(isForward != isWayBack ? duration : 0, isQuiet);
    mLoop += isForward ? 1 : -1;
    // Every loop but a YOYO one starts afresh. The jump is quiet, as it isn't playing backwards
    // and must not run rewind actions.
    if (!isYoyo) Move(isForward ? 0 : duration, true);
  }
  Move(inside, isQuiet);
}

void TweenSequence::Move(double to, bool isQuiet) {
  bool isForward = to >= mInside;
  mInside = to;
  for (size_t i = 0; i < parts.size() && !isDead; i++) {
    // Backwards the later parts go first, so the earliest has the last word on a shared property.
    const auto& [start, part] = parts[isForward ? i : parts.size() - 1 - i];
    // A part still ahead is left alone: Go would clamp to 0 and could begin it, reading its start
    // too early.
    if (part->isDead || !part->IsBound() || (to < start && part->time == 0)) continue;
    part->Go(to - start, isQuiet);
  }
}

void TweenSequence::Walk(const std::function<void(TweenState&)>& visit) {
  visit(*this);
  for (size_t i = 0; i < parts.size(); i++) parts[i].tween->Walk(visit);
}
