/*
 * Turns the texts of layout attributes into typed values, or throws a LayoutError that quotes the
 * text and says what was wanted. The float, vector and rectangle readers share ReadNumbers and
 * differ in how many numbers they accept.
 */
#include "engine/attribute.h"

#include <charconv>

#include "common/from_chars.h"

namespace {

[[noreturn]] void Misfit(std::string_view text, const char* wanted) {
  throw LayoutError("\"" + std::string(text) + "\" is not " + wanted);
}

// Reads up to `count` numbers; returns how many there were.
int ReadNumbers(std::string_view text, float* values, int count, const char* wanted) {
  int found = 0;
  const char *at = text.data(), *end = at + text.size();
  while (true) {
    while (at < end && *at == ' ') at++;
    if (at == end) return found;
    // Checked before the next number is read, so that a surplus one can't land behind the array.
    if (found == count) Misfit(text, wanted);
    auto [next, error] = FromChars(at, end, values[found++]);
    // A number has to stop at a space or at the text's end: "12px" is refused.
    if (error != std::errc() || (next < end && *next != ' ')) Misfit(text, wanted);
    at = next;
  }
}

}  // namespace

void ReadAttribute(std::string_view text, bool& value) {
  if (text != "true" && text != "false") Misfit(text, "true or false");
  value = text == "true";
}

void ReadAttribute(std::string_view text, int& value) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text has to be used up, so "12 " and "1.5" fail, as does a number too big for an
  // int.
  if (error != std::errc() || end != text.data() + text.size()) Misfit(text, "a whole number");
}

void ReadAttribute(std::string_view text, float& value) {
  if (ReadNumbers(text, &value, 1, "a number") != 1) Misfit(text, "a number");
}

void ReadAttribute(std::string_view text, std::string& value) { value = text; }

void ReadAttribute(std::string_view text, Vec2& value) {
  float v[2];
  int count = ReadNumbers(text, v, 2, "one or two numbers");
  if (count == 0) Misfit(text, "one or two numbers");
  // "5" gives {5, 5}, as count - 1 is 0; "5 7" gives {5, 7}.
  value = {v[0], v[count - 1]};
}

void ReadAttribute(std::string_view text, Vec3& value) {
  // The last zero stands in for a third number left out: "4 8" gives {4, 8, 0}.
  float v[3] = {0, 0, 0};
  if (ReadNumbers(text, v, 3, "two or three numbers") < 2) Misfit(text, "two or three numbers");
  value = {v[0], v[1], v[2]};
}

void ReadAttribute(std::string_view text, Rect& value) {
  float v[4];
  if (ReadNumbers(text, v, 4, "four numbers") != 4) Misfit(text, "four numbers");
  value = {v[0], v[1], v[2], v[3]};
}

void ReadAttribute(std::string_view text, Color& value) {
  if (!Color::FromHex(text, value)) Misfit(text, "a colour such as #19B5FE");
}

size_t ReadName(std::string_view text, std::span<const char* const> names) {
  std::string all;
  for (size_t i = 0; i < names.size(); i++) {
    if (text == names[i]) return i;
    // Gathers the names passed so far; when none fits, the message lists them all, as in "one of
    // simple, sliced".
    all += (i ? ", " : "one of ") + std::string(names[i]);
  }
  Misfit(text, all.c_str());
}
