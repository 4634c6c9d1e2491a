#include "core/tools/ui_utils.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/rectangle.h"

float UIUtils::GetWidth(const Rectangle& rectangle) {
  auto corners = rectangle.GetWorldCorners();
  return corners[2].x - corners[0].x;
}

float UIUtils::GetHeight(const Rectangle& rectangle) {
  auto corners = rectangle.GetWorldCorners();
  return corners[2].y - corners[0].y;
}

Color UIUtils::HexToColor(std::string_view hex) {
  if (hex.starts_with('#')) hex.remove_prefix(1);
  std::string digits;
  for (char c : hex) digits.append(hex.size() <= 4 ? 2 : 1, c);
  Color color{0, 0, 0, 0};
  if (!digits.starts_with('#')) Color::FromHex(digits, color);
  return color;
}

std::string UIUtils::ColorToHex(const Color& color) {
  auto byte = [](float channel) { return unsigned(std::lround(std::clamp(channel, 0.f, 1.f) * 255)); };
  char text[8];
  std::snprintf(text, sizeof text, "%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b));
  return text;
}
