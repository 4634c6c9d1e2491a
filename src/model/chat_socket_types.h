#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"
#include "model/socket_rows.h"

struct ChatSocketDataType {
  MESSAGE_ROWS(ChatSocketDataType, CHAT_SOCKET_ROWS)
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
