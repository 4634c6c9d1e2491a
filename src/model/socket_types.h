#pragma once

#include <string>

#include "model/hooks.h"
#include "model/record_table.h"

// For the .cpp file of a socket's table of types. The header lists the rows and declares the class with
// MESSAGE_ROWS, so that a type can be named without knowing any message; the rows themselves point to the
// messages' classes, so this file includes them all. A row is V(T, NAME, id, MessageClass), with the class's
// further columns behind them.

#define SOCKET_TYPE_ROW(T, name, id, Class, ...)                                      \
  static constexpr T T##_##name{#name, id, &Class::sType __VA_OPT__(, ) __VA_ARGS__}; \
  const MessageRow<T, Class> T::name{&T##_##name};
#define SOCKET_TYPE_POINTER(T, name, ...) &T##_##name,

#define SOCKET_TYPE_ROWS(T, LIST)                                       \
  LIST(SOCKET_TYPE_ROW, T)                                              \
  static constexpr const T* T##_ALL[] = {LIST(SOCKET_TYPE_POINTER, T)}; \
  const std::span<const T* const> T::ALL{T##_ALL};

template <class T>
const T* MissSocketType(const char* table, const std::string& what) {
  ModelHooks::sLogError(std::string(table) + " is missing: " + what);
  return T::UNDEFINED;
}

template <class T>
const T* FindSocketType(const char* table, int typeId) {
  for (const T* type : T::ALL) {
    if (type->typeId == typeId) return type;
  }
  return MissSocketType<T>(table, std::to_string(typeId));
}

template <class T>
const T* FindSocketType(const char* table, const Record& data) {
  for (const T* type : T::ALL) {
    if (type->classType == &data.Type()) return type;
  }
  return MissSocketType<T>(table, data.Type().name);
}

template <class T, class Base>
Ref<Base> ReadSocketData(std::string_view json) {
  Ref<Base> base = FromJson<Base>(json);
  if (!base) return nullptr;
  const T* type = T::ValueOf(base->type);
  if (type == T::UNDEFINED) return nullptr;
  if (type->classType == &Base::sType) return base;
  return std::static_pointer_cast<Base>(FromJson(json, *type->classType));
}
