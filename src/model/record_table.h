#pragma once

#include <array>
#include <utility>

#include "model/hooks.h"
#include "model/socket_data.h"
#include "model/value_type.h"

// RECORD_TABLE(User, Player, ...) compiles the tables of these records. It stands in one .cpp file, which
// includes the headers of the records that their fields refer to.

template <class T, int N = 0>
consteval int CountFields() {
  if constexpr (requires { T::FieldAt(FieldIndex<N>{}); }) {
    return CountFields<T, N + 1>();
  } else {
    return N;
  }
}

template <class T, int First, int... Ahead>
consteval bool HasFieldFrom(std::integer_sequence<int, Ahead...>) {
  return (requires { T::FieldAt(FieldIndex<First + Ahead>{}); } || ...);
}

template <class T>
using BaseRecord = std::remove_pointer_t<decltype(NearestRecord((T*)nullptr, (T*)nullptr))>;

template <class V>
consteval Field MakeField(FieldOf<V> field) {
  return {field.name, field.offset, &TypeOf<V>::TYPE};
}

template <class T, int... N>
consteval auto OwnFields(std::integer_sequence<int, N...>) {
  return std::array<Field, sizeof...(N)>{MakeField(T::FieldAt(FieldIndex<N>{}))...};
}

// The fields of the record and of all its bases, in the order in which they travel.
template <class T>
consteval auto AllFields() {
  if constexpr (std::is_same_v<T, Record>) {
    return std::array<Field, 0>{};
  } else {
    constexpr int COUNT = CountFields<T>();
    static_assert(!HasFieldFrom<T, COUNT + 1>(std::make_integer_sequence<int, 16>{}),
                  "something else used __COUNTER__ between two fields");
    constexpr auto BASE = AllFields<BaseRecord<T>>();
    constexpr auto OWN = OwnFields<T>(std::make_integer_sequence<int, COUNT>{});
    std::array<Field, BASE.size() + OWN.size()> all{};
    for (size_t i = 0; i < BASE.size(); i++) all[i] = BASE[i];
    for (size_t i = 0; i < OWN.size(); i++) all[BASE.size() + i] = OWN[i];
    return all;
  }
}

template <class T>
inline constexpr auto FIELDS = AllFields<T>();

template <class T>
Ref<Record> MakeRecord() {
  // Many a second, so that they may come from a pool.
  if constexpr (std::derived_from<T, BaseSerializableData>) {
    if (const auto spare = std::static_pointer_cast<T>(ModelHooks::sSpareRecord(typeid(T)))) {
      *spare = T();
      return spare;
    }
  }
  return std::make_shared<T>();
}

template <class T>
consteval RecordType MakeRecordType(const char* name) {
  static_assert(std::is_same_v<typename T::Self, T>, "RECORD names another class");
  return {name, FIELDS<T>, MakeRecord<T>};
}

#define RECORD_TABLE_OF(Record_)                                                 \
  constinit const RecordType Record_::sType = MakeRecordType<Record_>(#Record_); \
  const RecordType& Record_::Type() const { return sType; }

#define RECORD_TABLE(...) FOR_EACH(RECORD_TABLE_OF, __VA_ARGS__)

// FOR_EACH(MACRO, a, b, ...) is MACRO(a) MACRO(b) ..., for up to some 250 arguments.
#define FOR_EACH(macro, ...) __VA_OPT__(RESCAN(FOR_EACH_STEP(macro, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, first, ...) \
  macro(first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define PARENTHESES ()
#define RESCAN(...) RESCAN4(RESCAN4(RESCAN4(RESCAN4(__VA_ARGS__))))
#define RESCAN4(...) RESCAN3(RESCAN3(RESCAN3(RESCAN3(__VA_ARGS__))))
#define RESCAN3(...) RESCAN2(RESCAN2(RESCAN2(RESCAN2(__VA_ARGS__))))
#define RESCAN2(...) RESCAN1(RESCAN1(RESCAN1(RESCAN1(__VA_ARGS__))))
#define RESCAN1(...) __VA_ARGS__
