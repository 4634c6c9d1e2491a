/*
 * Reads hex colours and builds and inverts 2D transforms.
 */
#include "engine/math.h"

#include <charconv>

bool Color::FromHex(std::string_view text, Color& out) {
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return false;
  uint32_t value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  // Parsing stops at the first character that is no hex digit, so "12345G" is caught only by
  // comparing the end.
  if (error != std::errc() || end != text.data() + text.size()) return false;
  // With eight digits the last two are the alpha: "FF000080" is red with an alpha of 128/255.
  out = text.size() == 6 ? Rgb(value) : Rgb(value >> 8, float(value & 255) / 255);
  return true;
}

Affine Affine::Of(Vec2 position, float degrees, Vec2 scale) {
  if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
  float radians = degrees * 3.14159265f / 180;
  float c = std::cos(radians), s = std::sin(radians);
  return {c * scale.x, -s * scale.y, s * scale.x, c * scale.y, position.x, position.y};
}

Affine Affine::Inverse() const {
  float determinant = xx * yy - xy * yx;
  if (determinant == 0) return {0, 0, 0, 0, 0, 0};
  float f = 1 / determinant;
  Affine turned{yy * f, -xy * f, -yx * f, xx * f, 0, 0};
  // The offset is still 0 here, so this only turns and scales; its negative undoes the move.
  Vec2 moved = turned * Vec2{tx, ty};
  turned.tx = -moved.x;
  turned.ty = -moved.y;
  return turned;
}
