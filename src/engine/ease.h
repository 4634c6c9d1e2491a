#pragma once

// How a value runs from its start to its end: it may begin slowly, end slowly, shoot past the end and swing
// back.
struct Ease {
  enum Shape { STRAIGHT, SINE, QUAD, CUBIC, QUART, QUINT, EXPO, BACK, ELASTIC };
  enum Side { IN, OUT, IN_OUT };  // where the shape shows: at the start, at the end, half of it at each

  Shape shape = QUAD;
  Side side = OUT;
  // BACK: how far it goes past the end; 1.7 is a tenth of the way.
  // ELASTIC: how far it swings, 1 (the whole way) or more.
  float strength = 1.70158f;
  float period = 0;  // ELASTIC: seconds of a swing; 0: three tenths of the tween

  // The share of the way after a share of the time. Both ends are met exactly.
  float At(float time, float seconds = 1) const;

  static const Ease LINEAR, IN_SINE, OUT_SINE, IN_OUT_SINE, IN_QUAD, OUT_QUAD, IN_OUT_QUAD, IN_CUBIC,
      OUT_CUBIC, IN_OUT_CUBIC, IN_QUART, OUT_QUART, IN_OUT_QUART, IN_QUINT, OUT_QUINT, IN_OUT_QUINT, IN_EXPO,
      OUT_EXPO, IN_OUT_EXPO, IN_BACK, OUT_BACK, IN_OUT_BACK, OUT_ELASTIC;
  static const Ease DEFAULT;

  static constexpr Ease InBack(float strength) { return {BACK, IN, strength}; }
  static constexpr Ease OutBack(float strength) { return {BACK, OUT, strength}; }
  static constexpr Ease OutElastic(float strength, float period) { return {ELASTIC, OUT, strength, period}; }
};

inline constexpr Ease Ease::LINEAR{STRAIGHT};
inline constexpr Ease Ease::IN_SINE{SINE, IN}, Ease::OUT_SINE{SINE, OUT}, Ease::IN_OUT_SINE{SINE, IN_OUT};
inline constexpr Ease Ease::IN_QUAD{QUAD, IN}, Ease::OUT_QUAD{QUAD, OUT}, Ease::IN_OUT_QUAD{QUAD, IN_OUT};
inline constexpr Ease Ease::IN_CUBIC{CUBIC, IN}, Ease::OUT_CUBIC{CUBIC, OUT},
    Ease::IN_OUT_CUBIC{CUBIC, IN_OUT};
inline constexpr Ease Ease::IN_QUART{QUART, IN}, Ease::OUT_QUART{QUART, OUT},
    Ease::IN_OUT_QUART{QUART, IN_OUT};
inline constexpr Ease Ease::IN_QUINT{QUINT, IN}, Ease::OUT_QUINT{QUINT, OUT},
    Ease::IN_OUT_QUINT{QUINT, IN_OUT};
inline constexpr Ease Ease::IN_EXPO{EXPO, IN}, Ease::OUT_EXPO{EXPO, OUT}, Ease::IN_OUT_EXPO{EXPO, IN_OUT};
inline constexpr Ease Ease::IN_BACK{BACK, IN}, Ease::OUT_BACK{BACK, OUT}, Ease::IN_OUT_BACK{BACK, IN_OUT};
inline constexpr Ease Ease::OUT_ELASTIC{ELASTIC, OUT, 1};
inline constexpr Ease Ease::DEFAULT = Ease::OUT_QUAD;
