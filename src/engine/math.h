#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

#include "common/vec3.h"

// Plain values. y points up everywhere: in the world, on a canvas and on the screen.

constexpr float Lerp(float a, float b, float t) { return a + (b - a) * t; }
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // x, y: the lower left corner

  constexpr bool operator==(const Rect&) const = default;
  constexpr Vec2 Min() const { return {x, y}; }
  constexpr Vec2 Max() const { return {x + width, y + height}; }
  constexpr Vec2 Size() const { return {width, height}; }
  constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr bool Contains(Vec2 p) const {
    return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
  }
};

// Channels from 0 to 1, alpha not multiplied in.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr bool operator==(const Color&) const = default;
  constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  // "RRGGBB" or "RRGGBBAA", with or without "#". Anything else gives false and leaves `out` alone.
  static bool FromHex(std::string_view text, Color& out);
  static constexpr Color Rgb(uint32_t rgb, float alpha = 1) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
  }
};

constexpr Color Lerp(const Color& a, const Color& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// A 2D transform: what a node does to the points below it.
struct Affine {
  float xx = 1, xy = 0, yx = 0, yy = 1, tx = 0, ty = 0;

  constexpr bool operator==(const Affine&) const = default;
  // Scaled first, then turned counter-clockwise by `degrees`, then moved.
  static Affine Of(Vec2 position, float degrees, Vec2 scale);

  constexpr Vec2 operator*(Vec2 p) const { return {xx * p.x + xy * p.y + tx, yx * p.x + yy * p.y + ty}; }
  constexpr Affine operator*(const Affine& o) const {
    return {xx * o.xx + xy * o.yx, xx * o.xy + xy * o.yy,      yx * o.xx + yy * o.yx,
            yx * o.xy + yy * o.yy, xx * o.tx + xy * o.ty + tx, yx * o.tx + yy * o.ty + ty};
  }
  // A transform that flattens everything (a scale of 0) has no way back: all points then give the origin.
  Affine Inverse() const;
};
