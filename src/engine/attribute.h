#pragma once

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/math.h"

// A layout's value that can't be read; the loader adds file and line.
struct LayoutError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Texts of layout files as values. Numbers of a group are parted by spaces: "120 -40".
void ReadAttribute(std::string_view text, bool& value);  // "true" or "false"
void ReadAttribute(std::string_view text, int& value);
void ReadAttribute(std::string_view text, float& value);
void ReadAttribute(std::string_view text, std::string& value);
void ReadAttribute(std::string_view text, Vec2& value);  // one number sets both
void ReadAttribute(std::string_view text, Vec3& value);
void ReadAttribute(std::string_view text, Rect& value);
void ReadAttribute(std::string_view text, Color& value);  // hex

// An enumeration is read by name once this function exists for it, beside its declaration:
//   inline std::span<const char* const> AttributeNames(ImageType*) {
//     static constexpr const char* names[] = {"simple", "sliced"};  // in the order of the values, from 0
//     return names;
//   }
size_t ReadName(std::string_view text, std::span<const char* const> names);

template <class E>
  requires std::is_enum_v<E>
void ReadAttribute(std::string_view text, E& value) {
  value = E(ReadName(text, AttributeNames(static_cast<E*>(nullptr))));
}
