#include "core/tools/number_extension.h"

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <string_view>

#include "core/tools/localization_utils.h"
#include "model/account/user_records.h"
#include "model/known.h"

namespace {

bool IsTurkish() { return std::string_view(LocalizationUtils::GetCultureInfo()) == "tr-TR"; }

std::string Group(int64_t value) {
  std::string text = std::to_string(std::abs(value));
  for (int at = int(text.size()) - 3; at > 0; at -= 3) text.insert(size_t(at), 1, IsTurkish() ? '.' : ',');
  return value < 0 ? "-" + text : text;
}

}  // namespace

std::string ToShortenedString(int value) {
  if (value <= 999) return std::to_string(value);
  const struct {
    int size;
    char letter;
  } units[] = {{1'000'000'000, 'B'}, {1'000'000, 'M'}, {1000, 'K'}};
  const auto* unit = units;
  while (value < unit->size) unit++;
  int whole = value / unit->size;
  std::string text = std::to_string(whole);
  // Three digits in all.
  int hundredths = int(int64_t(value) * 100 / unit->size) % 100;
  std::string digits = {char('0' + hundredths / 10), char('0' + hundredths % 10)};
  digits.resize(whole > 99 ? 0 : whole > 9 ? 1 : 2);
  digits.resize(digits.find_last_not_of('0') + 1);
  if (!digits.empty()) text += "." + digits;
  return text + unit->letter;
}

std::string ToStringFormatted(int value) { return Group(value); }
std::string ToStringFormatted(float value) { return Group(std::llround(value)); }

std::string ToStringFormattedPrice(float value) {
  char text[64];
  std::snprintf(text, sizeof text, "%.2f", std::round(double(value) * 100) / 100);
  std::string price = text;
  if (IsTurkish()) price[price.size() - 3] = ',';
  return price;
}

std::string ToStringFormattedWithSign(int value) { return value > 0 ? "+" + Group(value) : Group(value); }

bool IsMyUserId(int value) {
  const User* user = GetUser();
  return user && user->id == value;
}
