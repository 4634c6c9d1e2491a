#pragma once

#include <charconv>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>

#include "model/named_enum.h"
#include "model/record.h"

// What the readers and writers know of a value whose type only its declaration names: its kind and, for those
// that hold others, a few small functions. Only the .cpp files with record tables and the codecs need this
// header.

enum class Kind : uint8_t {
  BOOL,
  INT8,
  UINT8,
  INT16,
  UINT16,
  INT32,
  UINT32,
  INT64,
  FLOAT,
  DOUBLE,
  TEXT,
  PIVOT,
  OPTIONAL,
  REF,
  LIST,
  MAP
};

struct ValueType {
  // What a list or a map holds; one or none for an optional.
  struct Items {
    const std::byte* first;  // null for a map, whose items `visit` tells
    size_t count;
    bool isNull;
  };
  using Visit = void (*)(void* context, std::string_view key, const void* value);

  Kind kind;
  uint32_t size = 0;                   // of an item of a list
  const ValueType* item = nullptr;     // what a list, a map or an optional holds
  const RecordType* record = nullptr;  // what a Ref holds

  void (*clear)(void* value, bool isNull) = nullptr;  // an empty list or map, or null
  void* (*add)(void* value) = nullptr;                // a list's next item, an optional's value
  void* (*addKey)(void* value,
                  std::string_view key) = nullptr;  // a map's entry; null when the key doesn't fit
  Items (*items)(const void* value) = nullptr;
  void (*visit)(const void* map, Visit visit, void* context) = nullptr;
  const Record* (*get)(const void* ref) = nullptr;
  Record* (*make)(void* ref) = nullptr;
};

struct Field {
  std::string_view name;
  uint32_t offset;
  const ValueType* type;
};

struct RecordType {
  const char* name;
  std::span<const Field> fields;  // those of the base first
  Ref<Record> (*make)();
};

template <class T>
struct TypeOf;

template <class T>
constexpr Kind KindOfNumber() {
  if (std::is_same_v<T, bool>) return Kind::BOOL;
  if (std::is_same_v<T, float>) return Kind::FLOAT;
  if (std::is_same_v<T, double>) return Kind::DOUBLE;
  if (sizeof(T) == 1) return std::is_signed_v<T> ? Kind::INT8 : Kind::UINT8;
  if (sizeof(T) == 2) return std::is_signed_v<T> ? Kind::INT16 : Kind::UINT16;
  if (sizeof(T) == 4) return std::is_signed_v<T> ? Kind::INT32 : Kind::UINT32;
  return Kind::INT64;
}

template <class T>
  requires std::is_arithmetic_v<T>
struct TypeOf<T> {
  static_assert(sizeof(T) < 8 || std::is_same_v<T, int64_t> || std::is_same_v<T, double>,
                "no such number travels");
  static constexpr ValueType TYPE{.kind = KindOfNumber<T>()};
};

template <class T>
  requires std::is_enum_v<T>
struct TypeOf<T> : TypeOf<std::underlying_type_t<T>> {};

template <>
struct TypeOf<Text> {
  static constexpr ValueType TYPE{.kind = Kind::TEXT};
};

template <>
struct TypeOf<Pivot> {
  static constexpr ValueType TYPE{.kind = Kind::PIVOT};
};

template <class T>
struct TypeOf<Ref<T>> {
  static const Record* Get(const void* ref) { return static_cast<const Ref<T>*>(ref)->get(); }
  static Record* Make(void* ref) {
    Ref<T>& made = *static_cast<Ref<T>*>(ref);
    made = std::static_pointer_cast<T>(T::sType.make());
    return made.get();
  }
  static void Clear(void* ref, bool) { static_cast<Ref<T>*>(ref)->reset(); }
  static constexpr ValueType TYPE{
      .kind = Kind::REF, .record = &T::sType, .clear = Clear, .get = Get, .make = Make};
};

template <class T>
struct TypeOf<std::optional<T>> {
  static void Clear(void* value, bool) { static_cast<std::optional<T>*>(value)->reset(); }
  static void* Add(void* value) { return &static_cast<std::optional<T>*>(value)->emplace(); }
  static ValueType::Items Items(const void* value) {
    const auto& held = *static_cast<const std::optional<T>*>(value);
    return {held ? reinterpret_cast<const std::byte*>(&*held) : nullptr, held.has_value(), !held};
  }
  static constexpr ValueType TYPE{
      .kind = Kind::OPTIONAL, .item = &TypeOf<T>::TYPE, .clear = Clear, .add = Add, .items = Items};
};

template <class T>
struct TypeOf<List<T>> {
  static_assert(!std::is_same_v<T, bool>, "a vector of bools has no items to point to");
  static void Clear(void* value, bool isNull) {
    auto& list = *static_cast<List<T>*>(value);
    isNull ? void(list = {}) : list.clear();
  }
  static void* Add(void* value) { return &static_cast<List<T>*>(value)->emplace_back(); }
  static ValueType::Items Items(const void* value) {
    const auto& list = *static_cast<const List<T>*>(value);
    return {reinterpret_cast<const std::byte*>(list.data()), list.size(), list.IsNull()};
  }
  static constexpr ValueType TYPE{.kind = Kind::LIST,
                                  .size = sizeof(T),
                                  .item = &TypeOf<T>::TYPE,
                                  .clear = Clear,
                                  .add = Add,
                                  .items = Items};
};

// The keys of maps: texts as they are, ints in decimal digits, enumerations (see named_enum.h) by name and,
// when read, by number too.
template <std::integral T>
bool ReadKey(std::string_view text, T& key) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
  return error == std::errc() && end == text.data() + text.size();
}
inline bool ReadKey(std::string_view text, std::string& key) {
  key = text;
  return true;
}
inline bool ReadKey(std::string_view text, Text& key) {
  key = text;
  return true;
}
template <class E>
  requires std::is_enum_v<E>
bool ReadKey(std::string_view text, E& key) {
  if (auto named = GetByName<E>(text)) return key = *named, true;
  std::underlying_type_t<E> number;
  return ReadKey(text, number) && (key = E(number), true);
}

inline std::string WriteKey(std::string_view key) { return std::string(key); }
template <std::integral T>
std::string WriteKey(T key) {
  return std::to_string(key);
}
template <class E>
  requires std::is_enum_v<E>
std::string WriteKey(E key) {
  std::string_view name = GetName(key);
  return name.empty() ? std::to_string(int64_t(key)) : std::string(name);
}

template <class Key, class T>
struct TypeOf<Map<Key, T>> {
  static void Clear(void* value, bool isNull) {
    auto& map = *static_cast<Map<Key, T>*>(value);
    isNull ? void(map = {}) : map.clear();
  }
  static void* AddKey(void* value, std::string_view text) {
    Key key;
    return ReadKey(text, key) ? &(*static_cast<Map<Key, T>*>(value))[key] : nullptr;
  }
  static ValueType::Items Items(const void* value) {
    const auto& map = *static_cast<const Map<Key, T>*>(value);
    return {nullptr, map.size(), map.IsNull()};
  }
  static void Visit(const void* value, ValueType::Visit visit, void* context) {
    for (const auto& [key, held] : *static_cast<const Map<Key, T>*>(value))
      visit(context, WriteKey(key), &held);
  }
  static constexpr ValueType TYPE{.kind = Kind::MAP,
                                  .item = &TypeOf<T>::TYPE,
                                  .clear = Clear,
                                  .addKey = AddKey,
                                  .items = Items,
                                  .visit = Visit};
};

// Lists and maps that travel or are stored on their own, in no record.
std::string WriteJson(const void* value, const ValueType& type, bool keepNulls);
bool ReadJson(std::string_view json, void* value, const ValueType& type);

template <class T>
  requires(!std::is_base_of_v<Record, T>)
std::string ToJson(const T& value, bool keepNulls = false) {
  return WriteJson(&value, TypeOf<T>::TYPE, keepNulls);
}

// A null or zero value where the text doesn't fit.
template <class T>
  requires(!std::is_base_of_v<Record, T>)
T FromJson(std::string_view json) {
  T value{};
  return ReadJson(json, &value, TypeOf<T>::TYPE) ? value : T{};
}
