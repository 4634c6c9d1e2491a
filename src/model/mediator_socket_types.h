#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"
#include "model/socket_rows.h"

struct MediatorSocketDataType {
  MESSAGE_ROWS(MediatorSocketDataType, MEDIATOR_SOCKET_ROWS)
  int typeId;
  const RecordType* classType;
  const char* dataName = name;  // in the log

  // UNDEFINED, with a line in the log, for what has no row.
  static const MediatorSocketDataType* ValueOf(int typeId);
  static const MediatorSocketDataType* ValueOf(const BaseMediatorSocketData& data);
};

// An object of the class that the message's `type` stands for; null when there is none, the text doesn't fit it,
// or the message isn't complete.
Ref<BaseMediatorSocketData> ReadMediatorSocketData(std::string_view json);
