#include "engine/skeletal_animation.h"

#include <algorithm>
#include <stdexcept>

#include "engine/canvas.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/world_graphic.h"

REGISTER(SkeletalAnimation, Component);
REGISTER(Timeline, Component).Set("seconds", &Timeline::seconds);
REGISTER(TimelineStep, Component)
    .Set("node", &TimelineStep::node)
    .Set("at", &TimelineStep::at)
    .Set("seconds", &TimelineStep::seconds)
    .Set("ease", &TimelineStep::ease)
    .Set("pos", &TimelineStep::SetPosition)
    .Set("scale", &TimelineStep::SetScale)
    .Set("rotation", &TimelineStep::SetRotation)
    .Set("alpha", &TimelineStep::SetAlpha)
    .Set("active", &TimelineStep::SetShown);

namespace {

struct Property {
  TweenValue (*get)(Node&);
  void (*set)(Node&, const TweenValue&);
};

// In the order of a pose.
const Property PROPERTIES[] = {
    {
        [](Node& node) -> TweenValue {
          if (Rectangle* rectangle = node.GetRectangle()) return rectangle->GetAnchoredPosition();
          return node.GetLocalPosition().XY();
        },
        [](Node& node, const TweenValue& v) {
          if (Rectangle* rectangle = node.GetRectangle()) return rectangle->SetAnchoredPosition(v);
          node.SetLocalPosition({v.x, v.y, node.GetLocalPosition().z});
        },
    },
    {
        [](Node& node) -> TweenValue { return node.GetScale(); },
        [](Node& node, const TweenValue& v) { node.SetScale(Vec2(v)); },
    },
    {
        [](Node& node) -> TweenValue { return node.GetRotation(); },
        [](Node& node, const TweenValue& v) { node.SetRotation(v); },
    },
    {
        // On a canvas with all that is below it.
        [](Node& node) -> TweenValue {
          if (auto* graphic = node.GetComponent<WorldGraphic>()) return graphic->GetColor().a;
          return node.EnsureComponent<GroupFader>().alpha;
        },
        [](Node& node, const TweenValue& v) {
          if (auto* graphic = node.GetComponent<WorldGraphic>()) return graphic->SetAlpha(v);
          node.EnsureComponent<GroupFader>().alpha = v;
        },
    },
    {
        // It comes as its step begins and goes as that ends, so a step can fade it, too.
        [](Node& node) -> TweenValue { return float(node.IsActive()); },
        [](Node& node, const TweenValue& v) { node.SetActive(v.x > 0); },
    },
};

void SetPose(Node& node, const SkeletalAnimation::Pose& pose) {
  for (size_t i = 0; i < pose.size(); i++) {
    if (pose[i]) PROPERTIES[i].set(node, *pose[i]);
  }
}

TweenValue Mix(const TweenValue& start, const TweenValue& end, float share) {
  return Lerp(Vec2(start), Vec2(end), share);
}

}  // namespace

Tween SkeletalAnimation::Play(const std::string& timeline, bool isLooping) {
  Reset();
  return Continue(timeline, isLooping);
}

Tween SkeletalAnimation::Continue(const std::string& timeline, bool isLooping) {
  Node* top = GetNode().FindChild(timeline);
  auto* whole = top ? top->GetComponent<Timeline>() : nullptr;
  if (!whole) throw std::runtime_error(GetNode().GetPath() + " has no timeline " + timeline);
  Stop();
  for (Part& part : mParts) part.start = {}, part.steps.clear();

  std::vector<TimelineStep*> steps;
  for (Node* child : top->GetChildren()) {
    if (auto* step = child->GetComponent<TimelineStep>()) steps.push_back(step);
  }
  std::stable_sort(steps.begin(), steps.end(),
                   [](TimelineStep* a, TimelineStep* b) { return a->at < b->at; });
  float length = whole->seconds;
  for (TimelineStep* step : steps) {
    Node* node = GetNode().FindBelow(step->node);
    if (!node) throw std::runtime_error(GetNode().GetPath() + " has no " + step->node + " to move");
    Part& part = GetPart(*node);
    part.steps.push_back(step);
    for (size_t i = 0; i < part.start.size(); i++) {
      if (!step->end[i]) continue;
      part.start[i] = PROPERTIES[i].get(*node);
      if (!part.first[i]) part.first[i] = part.start[i];
    }
    length = std::max(length, step->at + step->seconds);
  }
  Show(0);
  mTween = Tween::Number(*this, 0, length, length, [this](float seconds) { Show(seconds); });
  return mTween.Ease(Ease::LINEAR).Loops(isLooping ? Tween::ENDLESS : 1);
}

void SkeletalAnimation::Reset() {
  Stop();
  for (const Part& part : mParts) {
    if (part.node) SetPose(*part.node, part.first);
  }
}

SkeletalAnimation::Part& SkeletalAnimation::GetPart(Node& node) {
  auto known =
      std::find_if(mParts.begin(), mParts.end(), [&](const Part& part) { return part.node == &node; });
  return known != mParts.end() ? *known : mParts.emplace_back(Part{node, {}, {}, {}});
}

void SkeletalAnimation::Show(float seconds) {
  for (const Part& part : mParts) {
    if (!part.node) continue;
    Pose pose = part.start;
    for (const Handle<TimelineStep>& step : part.steps) {
      if (seconds < step->at) break;
      float time = step->seconds > 0 ? std::min(1.f, (seconds - step->at) / step->seconds) : 1;
      float share = step->ease.At(time, step->seconds);
      for (size_t i = 0; i < pose.size(); i++) {
        if (step->end[i]) pose[i] = Mix(*pose[i], *step->end[i], share);
      }
    }
    SetPose(*part.node, pose);
  }
}

void TimelineStep::CopyFrom(const Component& other) {
  Component::CopyFrom(other);
  end = static_cast<const TimelineStep&>(other).end;
}

void ReadAttribute(std::string_view text, Ease& value) {
  static constexpr const char* shapes[] = {"sine",  "quad", "cubic", "quart",
                                           "quint", "expo", "back",  "elastic"};
  static constexpr const char* sides[] = {"in", "out", "in-out"};
  value = Ease::LINEAR;
  if (text == "linear") return;
  size_t dash = std::min(text.rfind('-'), text.size() - 1);
  value.shape = Ease::Shape(Ease::SINE + ReadName(text.substr(dash + 1), shapes));
  value.side = Ease::Side(ReadName(text.substr(0, dash), sides));
  if (value.shape == Ease::ELASTIC) value.strength = 1;
}
