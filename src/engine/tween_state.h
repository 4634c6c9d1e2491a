#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/tween.h"

// What a Tween points to: a place in time and what happens as it moves. The kinds below differ in what they
// do there.
struct TweenState {
  virtual ~TweenState() = default;

  // The delay is over for the first time.
  virtual void Begin() {}
  // `inside` is the time within the loop, which runs backwards on the way back of YOYO.
  virtual void Place(int loop, double inside, bool isQuiet) {}
  virtual void SetStart(const TweenValue& start) {}
  // Itself and all within it.
  virtual void Walk(const std::function<void(TweenState&)>& visit) { visit(*this); }

  double GetLength() const;         // delay and all loops; infinity if they are endless
  int CountLoops(double at) const;  // those that are over at that time
  // Moves it to that time since its start. Quietly: without its actions.
  void Go(double to, bool isQuiet = false);
  void Finish();  // goes to the end, of the running loop if they are endless, and moves no more

  struct Actions {
    Action update, loop, complete, rewind;
  };
  Actions& GetActions();
  void Run(Action Actions::* action);
  bool IsBound() const { return target && companion; }

  Handle<Object> target, companion;
  Ease ease = Ease::DEFAULT;
  float delay = 0, duration = 0;
  int loops = 1;
  Tween::LoopMode mode = Tween::RESTART;
  double time = 0;
  bool hasBegun = false, isAtEnd = false;
  bool isDead = false;
  std::unique_ptr<Actions> actions;

  // For one that runs by itself, not as a part of a sequence.
  bool isRunning = false, isBackwards = false, isUnscaled = false, isKept = false;
  bool isListed = false;
  long startFrame = 0;
};

struct TweenChange : TweenState {
  void Begin() override;
  void Place(int loop, double inside, bool isQuiet) override;
  void SetStart(const TweenValue& value) override;
  virtual TweenValue At(float share) const;

  const TweenProperty* property = nullptr;
  TweenValue start, end;
  bool isStartSet = false;
};

// Goes to and fro about its start: through each of the peaks, the last of which is the start again.
struct TweenSwing : TweenChange {
  TweenValue At(float share) const override;
  std::vector<Vec2> peaks;
};

struct TweenNumber : TweenState {
  void Place(int loop, double inside, bool isQuiet) override;
  void SetStart(const TweenValue& value) override;
  float start = 0, end = 0;
  std::function<void(float)> set;
};

struct TweenSequence : TweenState {
  void Place(int loop, double inside, bool isQuiet) override;
  void Walk(const std::function<void(TweenState&)>& visit) override;
  void Insert(double at, const std::shared_ptr<TweenState>& part);

  struct Part {
    double start;
    std::shared_ptr<TweenState> tween;
  };
  std::vector<Part> parts;  // by their starts
  double lastStart = 0;     // of the one put in last

 private:
  void Move(double to, bool isQuiet);
  double mInside = 0;
  int mLoop = 0;
};
