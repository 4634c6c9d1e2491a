/*
 * Starts animations that need no further calls once their component runs. Most are tweens set up
 * in OnStart, which loop without end or, for a skeletal effect in the game, finish by destroying
 * it. The logo has a sequence that a separate timer restarts.
 */
#include "ui/widgets/decorations.h"

#include "core/device/logger.h"
#include "core/tools/layout_extension.h"
#include "engine/graphic.h"
#include "engine/rectangle.h"
#include "ui/fx.h"

REGISTER(ButtonLightLayout, BaseController)
    .Needs<Rectangle>()
    .Set("repeat-delay", &ButtonLightLayout::repeatDelay)
    .Set("duration", &ButtonLightLayout::duration);
REGISTER(GlowAnimationLayout, BaseController);
REGISTER(GridLayout, BaseController).Needs<RawImage>();
REGISTER(FlashBg, Component).Set("auto-start", &FlashBg::isAutoStart);
REGISTER(SplashLogoLayout, BaseController);
REGISTER(SkeletalAnimationLayout, BaseController)
    .Needs<SkeletalAnimation>()
    .Set("for-game", &SkeletalAnimationLayout::isForGame)
    .Set("loop", &SkeletalAnimationLayout::isLoop)
    .Set("max-scale", &SkeletalAnimationLayout::maxScale);

// ---- The streak of light

void ButtonLightLayout::OnStart() {
  BaseController::OnStart();
  StartAnimation();
}

void ButtonLightLayout::StartAnimation() {
  Node& streak = GetNode();
  float width = streak.GetParent()->GetRectangle()->GetSize().x;
  // Starts left of its resting place and runs far past the right edge: with a parent 200 wide,
  // from -180 to 600. The parent's width is read once, here, so a later resize doesn't change the
  // sweep.
  SetAnchoredPositionX(streak, 20 - width);
  CreateSequence()
      .Wait(repeatDelay)
      .Append(Tween::AnchoredX(streak, 3 * width, duration).Ease(Ease::LINEAR))
      .Loops(Tween::ENDLESS);
}

// ---- What turns and drifts

void GlowAnimationLayout::OnStart() {
  BaseController::OnStart();
  // Each round adds another 180 to where the last one ended; a plain loop would jump back to the
  // start every 2.5 seconds.
  Tween::Rotation(GetNode(), GetNode().GetRotation() + 180, 2.5f)
      .Ease(Ease::LINEAR)
      .Loops(Tween::ENDLESS, Tween::INCREMENT);
}

void GridLayout::PrepareUi() {
  BaseController::PrepareUi();
  StartAnimation();
}

void GridLayout::StartAnimation() { riGrid->SetSpeed({-1 / 30.f, -1 / 30.f}); }

// ---- Light that blinks

Graphic& FlashBg::GetImage() const { return *GetNode().GetComponent<Graphic>(); }

// Without auto-start this stops the light, so a StartFlash called before Started has no lasting
// effect.
void FlashBg::Started() { isAutoStart ? StartFlash() : StopFlash(); }
void FlashBg::StartFlash() { Fx::Flash(GetImage()); }
void FlashBg::StopFlash() { Fx::StopFlash(GetImage()); }

// ---- The logo

void SplashLogoLayout::OnStart() {
  BaseController::OnStart();
  StartLettersAnimation();
  // Unscaled, so the logo keeps moving when game time is slowed or stopped. The last letter starts
  // at 0.28 seconds and takes 1.5, so a round is over after 1.78, before the restart at 2.
  Tween::After(*this, 2, [this] { mTween.Restart(); }).Unscaled().Loops(Tween::ENDLESS);
}

void SplashLogoLayout::StartLettersAnimation() {
  mTween = CreateSequence();
  for (int i = 0; i < 8; i++) {
    Node& letter = Find<Node>("Letter" + std::to_string(i + 1));
    // Starts just short of full size, so that what is seen is the overshoot of the elastic ease
    // rather than growth.
    letter.SetScale(0.99f);
    mTween.Insert(0.04f * float(i), Tween::Scale(letter, 1, 1.5f).Ease(Ease::OutElastic(100, 1.5f)));
  }
  // The sequence has to outlive its end, because the timer in OnStart restarts this same one.
  mTween.Keep();
}

// ---- Timelines

void SkeletalAnimationLayout::OnStart() {
  BaseController::OnStart();
  PlayAnimation();
}

void SkeletalAnimationLayout::PlayAnimation() {
  try {
    if (isForGame) Tween::Scale(GetNode(), maxScale, 0.3f).From(0.f).Ease(Ease::OUT_QUART);
    Tween round = mAnimation->Play("animation", isLoop);
    if (!isForGame) return;
    if (isLoop) {
      // A looping timeline has no end to wait for, so a timer takes the place of OnComplete.
      InvokeDelayedAction(2.5f, {this, &SkeletalAnimationLayout::PopOut});
    } else {
      round.OnComplete({this, &SkeletalAnimationLayout::PopOut});
    }
  } catch (const std::exception& error) {
    L::E("SkeletalAnimationLayout.PlayAnimation Error: ", error.what());
  }
}

void SkeletalAnimationLayout::PopOut() {
  // Destroy waits for the shrinking to end; called directly, it would cut the animation off.
  Tween::Scale(GetNode(), 0, 0.3f).Ease(Ease::IN_BACK).OnComplete({this, &SkeletalAnimationLayout::Destroy});
}
