#include "ui/fx.h"

#include <cmath>

#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "engine/label.h"
#include "engine/node.h"
#include "engine/rectangle.h"

Tween Fx::Open(Node& node, float from, Vec2 scale) {
  Tween::Kill(node);
  return Tween::Scale(node, scale, 0.45f).From(scale * from).Ease(Ease::OutElastic(0.25f, 0.2f));
}

Tween Fx::PopIn(Node& node) { return Tween::Scale(node, 1, 0.2f).From(Vec2{0, 0}).Ease(Ease::OUT_BACK); }
Tween Fx::PopOut(Node& node) { return Tween::Scale(node, 0, 0.2f).Ease(Ease::IN_BACK); }

Tween Fx::DropIn(Node& node, float from) {
  return Tween::Scale(node, 1, 0.2f).From(Vec2{from, from}).Ease(Ease::OUT_BACK);
}

void Fx::DropInTurn(Node& node, int index, float scale) {
  Tween::Kill(node);
  node.SetScale(0);
  Tween::After(node, float(index) * 0.15f, [&node, scale] {
    AudioManager::Play(AudioType::CARD_OPEN);
    Tween::Scale(node, scale, 0.2f).From(Vec2{2 * scale, 2 * scale}).Ease(Ease::OUT_BACK);
  });
}

Tween Fx::Punch(Node& node, float strength, float scale) {
  Tween::Kill(node);
  node.SetScale(scale);
  return Tween::PunchScale(node, {strength, strength}, 0.2f);
}

Tween Fx::Bob(Node& node, float way, float seconds) {
  float end = node.GetRectangle()->GetAnchoredPosition().y + way;
  return Tween::AnchoredY(node, end, seconds).Loops(Tween::ENDLESS, Tween::YOYO);
}

Tween Fx::Flash(Graphic& layer) {
  Tween::Kill(layer);
  layer.GetNode().SetActive(true);
  return Tween::Alpha(layer, 0.2f, 0.25f).From(0.f).Ease(Ease::LINEAR).Loops(Tween::ENDLESS, Tween::YOYO);
}

void Fx::StopFlash(Graphic& layer) {
  Tween::Kill(layer);
  layer.GetNode().SetActive(false);
}

void Fx::TapAgain(Node& hand, Vec2 place) {
  const float SECONDS = 0.3f;
  Tween::Kill(hand);
  Tween::LocalPosition(hand, place, SECONDS)
      .From(place + Vec2{50, -50})
      .Ease(Ease::LINEAR)
      .Loops(Tween::ENDLESS, Tween::YOYO);
  Tween::Scale(hand, 0.8f, SECONDS).From(Vec2{1, 1}).Ease(Ease::LINEAR).Loops(Tween::ENDLESS, Tween::YOYO);
}

Tween Fx::CountUp(Label& label, int from, int to, float seconds) {
  label.SetText(ToStringFormatted(from));
  return Tween::Number(label, float(from), float(to), seconds,
                       [&label](float value) { label.SetText(ToStringFormatted(int(std::lround(value)))); });
}
