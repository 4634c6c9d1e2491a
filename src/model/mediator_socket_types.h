#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"

// Every message of the mediator socket: its name, its id and the class it is read into. Those without a body
// have the class BaseMediatorSocketData.
#define MEDIATOR_SOCKET_TYPES(V, T)           \
  V(T, UNDEFINED, -1, BaseMediatorSocketData) \
  V(T, ERROR, 9999, MediatorSocketErrorData)

struct MediatorSocketDataType {
  ENUMERATION(MediatorSocketDataType, MEDIATOR_SOCKET_TYPES)
  int typeId;
  const RecordType* classType;
  const char* dataName = name;  // in the log

  // UNDEFINED, with a line in the log, for what has no row.
  static const MediatorSocketDataType* ValueOf(int typeId);
  static const MediatorSocketDataType* ValueOf(const BaseMediatorSocketData& data);
};

// An object of the class that the message's `type` stands for; null when there is none, or the text doesn't
// fit it.
Ref<BaseMediatorSocketData> ReadMediatorSocketData(std::string_view json);
