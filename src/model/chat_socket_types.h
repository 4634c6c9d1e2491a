#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"

// The types that have records so far. CHAT_SOCKET_ROWS in socket_rows.h lists them all and takes the place
// of this list once the records of all messages stand.
#define CHAT_SOCKET_TYPES(V, T)           \
  V(T, UNDEFINED, -1, BaseChatSocketData) \
  V(T, ERROR, 9999, ChatSocketErrorData)

struct ChatSocketDataType {
  ENUMERATION(ChatSocketDataType, CHAT_SOCKET_TYPES)
  int typeId;
  const RecordType* classType;
  const char* dataName = name;  // in the log

  // UNDEFINED, with a line in the log, for what has no row.
  static const ChatSocketDataType* ValueOf(int typeId);
  static const ChatSocketDataType* ValueOf(const BaseChatSocketData& data);
};

// An object of the class that the message's `type` stands for; null when there is none, or the text doesn't
// fit it.
Ref<BaseChatSocketData> ReadChatSocketData(std::string_view json);
