#include "ui/widgets/decorations.h"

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

// ---- The streak of light

void ButtonLightLayout::OnStart() {
  BaseController::OnStart();
  StartAnimation();
}

void ButtonLightLayout::StartAnimation() {
  Node& streak = GetNode();
  float width = streak.GetParent()->GetRectangle()->GetSize().x;
  SetAnchoredPositionX(streak, 20 - width);
  CreateSequence()
      .Wait(repeatDelay)
      .Append(Tween::AnchoredX(streak, 3 * width, duration).Ease(Ease::LINEAR))
      .Loops(Tween::ENDLESS);
}

// ---- What turns and drifts

void GlowAnimationLayout::OnStart() {
  BaseController::OnStart();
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

void FlashBg::Started() { isAutoStart ? StartFlash() : StopFlash(); }
void FlashBg::StartFlash() { Fx::Flash(GetImage()); }
void FlashBg::StopFlash() { Fx::StopFlash(GetImage()); }

// ---- The logo

void SplashLogoLayout::OnStart() {
  BaseController::OnStart();
  StartLettersAnimation();
  Tween::After(*this, 2, [this] { mTween.Restart(); }).Unscaled().Loops(Tween::ENDLESS);
}

void SplashLogoLayout::StartLettersAnimation() {
  mTween = CreateSequence();
  for (int i = 0; i < 8; i++) {
    Node& letter = Find<Node>("Letter" + std::to_string(i + 1));
    letter.SetScale(0.99f);
    mTween.Insert(0.04f * float(i), Tween::Scale(letter, 1, 1.5f).Ease(Ease::OutElastic(100, 1.5f)));
  }
  mTween.Keep();
}
