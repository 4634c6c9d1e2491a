#pragma once

#include <span>
#include <string>
#include <type_traits>
#include <vector>

// An enumeration class is a closed set of constant rows that carry texts and numbers. Each row is reached by
// a pointer: two values are the same when == says so, and no value is nullptr. The rows are listed once:
//
//   #define MAP_SIZES(V, T) V(T, X1, 1, "1v1") V(T, X2, 2, "2v2")
//
//   struct MapSize {
//     ENUMERATION(MapSize, MAP_SIZES)  // X1, X2 and ALL, and the field `name`: "X1", "X2"
//     int id;                          // then a field for each column
//     const char* displayName;
//     static const MapSize* GetById(int id) { return FindBy(&MapSize::id, id); }
//   };
//   ENUMERATION_ROWS(MapSize, MAP_SIZES)
//
// A value that ALL leaves out is declared with ENUM_NAME and defined with ENUM_ROW. Members that would be
// called NULL, which C++ has taken, are called NONE.

#define ENUM_NAME(T, name, ...) static const T* const name;
#define ENUM_ROW(T, name, ...)                       \
  inline constexpr T T##_##name{#name, __VA_ARGS__}; \
  inline constexpr const T* const T::name = &T##_##name;
#define ENUM_POINTER(T, name, ...) T::name,

#define ENUMERATION(T, LIST)                  \
  LIST(ENUM_NAME, T)                          \
  static const std::span<const T* const> ALL; \
  const char* name;
#define ENUMERATION_ROWS(T, LIST)                                \
  LIST(ENUM_ROW, T)                                              \
  inline constexpr const T* T##_ALL[] = {LIST(ENUM_POINTER, T)}; \
  inline constexpr std::span<const T* const> T::ALL{T##_ALL};

// The first row whose field has the value; `fallback` when none has.
template <class T, class Value>
const T* FindBy(Value T::* field, std::type_identity_t<Value> value, const T* fallback = nullptr) {
  for (const T* row : T::ALL) {
    if (row->*field == value) return row;
  }
  return fallback;
}

// What a picker shows: the text of every value in the order of ALL.
template <class T>
std::vector<std::string> DisplayNamesOf() {
  std::vector<std::string> names;
  for (const T* row : T::ALL) names.push_back(row->GetDisplayName());
  return names;
}
