#pragma once

#include <optional>
#include <span>
#include <string_view>

// A plain enumeration whose members have texts: their own names, and a description where something outside
// the code calls them otherwise. The members are listed once:
//
//   #define DEVICE_TYPES(V, T) V(T, IOS, 1, "ios") V(T, ANDROID, 2, "android")
//   NAMED_ENUM(DeviceType, DEVICE_TYPES)  // enum class DeviceType : int { IOS = 1, ANDROID = 2 };
template <class T>
struct EnumText {
  T value;
  std::string_view name;
  std::string_view description = name;
};

#define ENUM_MEMBER(T, name, value, ...) name = value,
#define ENUM_TEXT(T, name, value, ...) {T::name, #name __VA_OPT__(, ) __VA_ARGS__},
#define NAMED_ENUM(T, LIST)                                        \
  enum class T : int { LIST(ENUM_MEMBER, T) };                     \
  inline constexpr EnumText<T> T##_TEXTS[] = {LIST(ENUM_TEXT, T)}; \
  constexpr std::span<const EnumText<T>> TextsOf(T) { return T##_TEXTS; }

// Texts are empty for a number that no member has: outside input may hold any.
template <class T>
constexpr std::string_view GetName(T value) {
  for (const EnumText<T>& text : TextsOf(value)) {
    if (text.value == value) return text.name;
  }
  return {};
}

template <class T>
constexpr std::string_view GetDescription(T value) {
  for (const EnumText<T>& text : TextsOf(value)) {
    if (text.value == value) return text.description;
  }
  return {};
}

template <class T>
constexpr std::optional<T> GetByName(std::string_view name) {
  for (const EnumText<T>& text : TextsOf(T{})) {
    if (text.name == name) return text.value;
  }
  return std::nullopt;
}

// The first member listed when none has the description.
template <class T>
constexpr T GetByDescription(std::string_view description) {
  for (const EnumText<T>& text : TextsOf(T{})) {
    if (text.description == description) return text.value;
  }
  return TextsOf(T{}).front().value;
}
