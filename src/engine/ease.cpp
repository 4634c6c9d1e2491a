#include "engine/ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// Every shape as it looks at the start; the end is its mirror image.
float In(const Ease& ease, float t, float seconds) {
  switch (ease.shape) {
    case Ease::STRAIGHT:
      return t;
    case Ease::SINE:
      return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
    case Ease::QUAD:
      return t * t;
    case Ease::CUBIC:
      return t * t * t;
    case Ease::QUART:
      return t * t * t * t;
    case Ease::QUINT:
      return t * t * t * t * t;
    case Ease::EXPO:
      return std::exp2(10 * (t - 1));
    case Ease::BACK:
      return t * t * ((ease.strength + 1) * t - ease.strength);
    case Ease::ELASTIC: {
      // Less than the whole way can't swing about the end: such a strength counts as 1.
      float strength = std::max(1.f, ease.strength);
      float period = ease.period > 0 ? ease.period / seconds : 0.3f;
      float lag = period * std::asin(1 / strength) / (2 * std::numbers::pi_v<float>);
      return strength * std::exp2(10 * (t - 1)) *
             std::sin((t - 1 + lag) * 2 * std::numbers::pi_v<float> / period);
    }
  }
  return t;
}

}  // namespace

float Ease::At(float time, float seconds) const {
  if (time <= 0) return 0;
  if (time >= 1) return 1;
  if (side == IN) return In(*this, time, seconds);
  if (side == OUT) return 1 - In(*this, 1 - time, seconds);
  return time < 0.5f ? In(*this, 2 * time, seconds) / 2 : 1 - In(*this, 2 - 2 * time, seconds) / 2;
}
