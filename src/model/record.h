#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "model/values.h"

// A record is what travels: in answers, socket messages, snapshots and stored data. Each field is declared
// once, with its type, its name on the wire and its default; JSON, bytes, copies and comparisons follow from
// that.
//
//   struct Inventory;                              // user.h: a forward declaration is enough
//   struct User : Record {
//     RECORD(User)                                 // first; any record may be the base
//     FIELD(int, id)
//     FIELD(float, volume, 0.8)                    // with a default
//     FIELD(Text, username)                        // Text, List and Map can be null, see values.h
//     FIELD(Ref<Inventory>, inventory)
//     FIELD_AS("d", int64_t, dateTime)             // under another name on the wire
//     bool isPartyInvitationSent = false;          // no FIELD: stays on the device
//   };
//   RECORD_TABLE(User, Inventory)                  // user.cpp, which includes record_table.h and inventory.h
//
// A field is a bool, a number, an enumeration, Text, Pivot, Ref<record>, or a List, Map or std::optional of
// these. A type with a comma needs an alias first: using TeamPoints = Map<Team, int>.

struct RecordType;

struct Record {
  using Self = Record;
  static void FieldAt();
  friend Record* NearestRecord(const Record*, const void*);

  virtual ~Record() = default;
  virtual const RecordType& Type() const = 0;
};

// Nulls are left out unless they are asked for. A record that holds itself is left out where it does.
std::string ToJson(const Record& record, bool keepNulls = false);

// Null for "null", for an empty text, and, with a line in the log, for a text that is no JSON or doesn't fit
// the record. Keys that the record doesn't know are passed over, and so are nulls among records; fields that
// the text doesn't name keep their defaults.
Ref<Record> FromJson(std::string_view json, const RecordType& type);

// The form of the game socket: little-endian, without names. Only numbers, bools, enumerations, records and
// lists of records or ints have one.
std::string ToBytes(const Record& record);

// Null when the bytes end before the record does, or a length within them points outside.
Ref<Record> FromBytes(std::string_view bytes, const RecordType& type);

// A deep copy of what travels. A null comes back as its field's default.
Ref<Record> CloneRecord(const Record& record);

// Whether both would travel as the same text, nulls included.
bool EqualsJson(const Record& record, const Record& other);

template <class T>
  requires std::is_base_of_v<Record, T>
Ref<T> FromJson(std::string_view json) {
  return std::static_pointer_cast<T>(FromJson(json, T::sType));
}

template <class T>
Ref<T> FromBytes(std::string_view bytes) {
  return std::static_pointer_cast<T>(FromBytes(bytes, T::sType));
}

template <class T>
Ref<T> Clone(const T& record) {
  return std::static_pointer_cast<T>(CloneRecord(record));
}

// A field as its class declares it. RECORD_TABLE gathers them by their index, so nothing else may use
// __COUNTER__ between two fields of a class.
template <class T>
struct FieldOf {
  std::string_view name;
  uint32_t offset;
};
template <int N>
struct FieldIndex {};

// FieldAt hides the fields of the base class. NearestRecord finds that base: of a class and its ancestors,
// overload resolution takes the nearest that isn't the class itself.
#define RECORD(Self_)                                      \
  using Self = Self_;                                      \
  static constexpr int FIRST_FIELD = __COUNTER__ + 1;      \
  static void FieldAt();                                   \
  template <class Other>                                   \
    requires(!std::is_same_v<Other, Self_>)                \
  friend Self_* NearestRecord(const Self_*, const Other*); \
  static const RecordType sType;                           \
  const RecordType& Type() const override;

#define FIELD_AS(wireName_, Type_, name_, ...)                                     \
  Type_ name_{__VA_ARGS__};                                                        \
  static constexpr FieldOf<Type_> FieldAt(FieldIndex<__COUNTER__ - FIRST_FIELD>) { \
    return {wireName_, offsetof(Self, name_)};                                     \
  }

#define FIELD(Type_, name_, ...) FIELD_AS(#name_, Type_, name_, __VA_ARGS__)
