#pragma once

#include <array>
#include <charconv>
#include <string>
#include <string_view>

#include "model/hooks.h"
#include "model/values.h"

// How a parameter is written within a text.
inline std::string ToParameter(std::string_view text) { return std::string(text); }
inline std::string ToParameter(const std::string& text) { return text; }
inline std::string ToParameter(const char* text) { return text ? text : "null"; }
inline std::string ToParameter(const Text& text) { return text.IsNull() ? "null" : text; }
template <class T>
  requires std::is_arithmetic_v<T>
std::string ToParameter(T number) {
  char text[64];
  return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

// The player's text for a key, in the language chosen, with {0}, {1}, ... replaced by the parameters:
// GetString(StringKey::TIME_D_H, 2, 3). Empty when the key has no text.
template <class... T>
std::string GetString(std::string_view key, const T&... parameters) {
  std::array<std::string, sizeof...(T)> texts{ToParameter(parameters)...};
  return GetText(key, texts);
}
