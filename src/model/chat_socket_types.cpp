#include "model/chat_socket_types.h"

#include "model/chat/messages.h"
#include "model/record_table.h"
#include "model/socket_types.h"

RECORD_TABLE(BaseChatSocketData, ChatSocketErrorData)

SOCKET_TYPE_ROWS(ChatSocketDataType, CHAT_SOCKET_ROWS)

const ChatSocketDataType* ChatSocketDataType::ValueOf(int typeId) {
  return FindSocketType<ChatSocketDataType>("ChatSocketDataType", typeId);
}

const ChatSocketDataType* ChatSocketDataType::ValueOf(const BaseChatSocketData& data) {
  return FindSocketType<ChatSocketDataType>("ChatSocketDataType", data);
}

const ChatSocketDataType* BaseChatSocketData::GetDataType() const {
  return type == -1 ? ChatSocketDataType::ValueOf(*this) : ChatSocketDataType::ValueOf(type);
}

const ChatSocketDataType* ChatSocketErrorData::GetErroredDataType() const {
  return ChatSocketDataType::ValueOf(erroredDataType);
}

Ref<BaseChatSocketData> ReadChatSocketData(std::string_view json) {
  return ReadSocketData<ChatSocketDataType, BaseChatSocketData>(json);
}
