#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/component.h"
#include "engine/ease.h"
#include "engine/tween.h"

class TimelineStep;

// Moves the nodes below its own by timelines, which the layout tells in steps (docs/layouts.md has an example):
//
//   mVault->Play("open").OnComplete([this] { mVault->Continue("shine", true); });
//
// A moment of a timeline follows from how it began and from its steps alone, so any frame rate shows the same.
class SkeletalAnimation final : public Component {
 public:
  // Puts everything into its first pose, then starts the timeline; whatever played before ends. Throws when there is no
  // timeline of that name. The tween is that of the whole: it can be listened to, stopped halfway or turned round.
  Tween Play(const std::string& timeline, bool isLooping = false);
  // The same from the pose that is seen now.
  Tween Continue(const std::string& timeline, bool isLooping = false);
  void Stop() { mTween.Kill(); }  // leaves everything as it is
  void Reset();                   // stops, and puts everything into its first pose

  // What a step can change, each by its end: position, scale, rotation, alpha, activity.
  using Pose = std::array<std::optional<TweenValue>, 5>;

 private:
  struct Part {  // a node that some timeline moves
    Handle<Node> node;
    Pose first;  // before any timeline
    // Of the timeline that plays: as it began, and what follows.
    Pose start;
    std::vector<Handle<TimelineStep>> steps;
  };
  Part& GetPart(Node& node);
  void Show(float seconds);

  std::vector<Part> mParts;
  Tween mTween;
};

// The node that holds a timeline's steps, and names it.
class Timeline final : public Component {
 public:
  float seconds = 0;  // it lasts at least that long
};

// One change of one node.
class TimelineStep final : public Component {
 public:
  std::string node;           // its path below the animation; "" is the animation's own
  float at = 0, seconds = 0;  // when it begins, and how long it takes
  Ease ease = Ease::DEFAULT;
  SkeletalAnimation::Pose end;

  void SetPosition(Vec2 position) { end[0] = position; }
  void SetScale(Vec2 scale) { end[1] = scale; }
  void SetRotation(float degrees) { end[2] = degrees; }
  void SetAlpha(float alpha) { end[3] = alpha; }
  void SetShown(bool isShown) { end[4] = float(isShown); }
  void CopyFrom(const Component& other) override;
};

// "linear", or a side and a shape: "out-back", "in-out-sine".
void ReadAttribute(std::string_view text, Ease& value);
