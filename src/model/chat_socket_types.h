#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"

// Every message of the chat socket: its name, its id and the class it is read into. Those without a body have
// the class BaseChatSocketData.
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
