#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"

// The types that have records so far. MEDIATOR_SOCKET_ROWS in socket_rows.h lists them all and takes the
// place of this list once the records of all messages stand.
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
