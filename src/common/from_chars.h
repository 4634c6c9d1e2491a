#pragma once

#include <charconv>

// std::from_chars, which the standard library of phones only has for whole numbers.
std::from_chars_result FromChars(const char* start, const char* end, float& value);
std::from_chars_result FromChars(const char* start, const char* end, double& value);
inline std::from_chars_result FromChars(const char* start, const char* end, int& value) {
  return std::from_chars(start, end, value);
}
