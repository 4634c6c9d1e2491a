#include "features/match/hud/match_event_text_animation_layout.h"

#include "ui/base_activity.h"

REGISTER(MatchEventTextAnimationLayout, BaseController);

Handle<MatchEventTextAnimationLayout> MatchEventTextAnimationLayout::instance;

void MatchEventTextAnimationLayout::Show(BaseActivity& activity, const std::string& message) {
  auto& layout = CreatePrefab<MatchEventTextAnimationLayout>(activity.GetScreensParent(), true);
  layout.textView->SetText(message);
}

void MatchEventTextAnimationLayout::AssignObjects() {
  BaseController::AssignObjects();
  instance = *this;
}

void MatchEventTextAnimationLayout::OnStart() {
  BaseController::OnStart();
  mIsVisible = true;
  SendEvent(EVENT_SHOW, this);
  mAnimation = CreateSequence();
  mAnimation.Append(Tween::Scale(textView->GetNode(), 1, 0.5f).From(7).Ease(Ease::IN_QUART))
      .Join(Tween::Alpha(*cgText, 1, 0.4f).From(0).Ease(Ease::IN_EXPO))
      .Keep()
      .OnRewind({this, &MatchEventTextAnimationLayout::Destroy});
  InvokeDelayedAction(1, {this, &MatchEventTextAnimationLayout::CompleteAnimation});
  InvokeDelayedAction(HIDE_DELAY, {this, &MatchEventTextAnimationLayout::Hide});
}

void MatchEventTextAnimationLayout::CompleteAnimation() {
  mIsAnimationCompleted = true;
  SendEvent(EVENT_ANIMATION_COMPLETED);
}

void MatchEventTextAnimationLayout::Hide() {
  mIsVisible = false;
  SendEvent(EVENT_HIDE);
  mAnimation.PlayBackwards();
}
