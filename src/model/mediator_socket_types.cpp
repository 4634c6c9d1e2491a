#include "model/mediator_socket_types.h"

#include "model/account/messages.h"
#include "model/party/messages.h"
#include "model/record_table.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/public_room_messages.h"
#include "model/socket_types.h"

RECORD_TABLE(BaseMediatorSocketData, MediatorSocketErrorData)

SOCKET_TYPE_ROWS(MediatorSocketDataType, MEDIATOR_SOCKET_ROWS)

const MediatorSocketDataType* MediatorSocketDataType::ValueOf(int typeId) {
  return FindSocketType<MediatorSocketDataType>("MediatorSocketDataType", typeId);
}

const MediatorSocketDataType* MediatorSocketDataType::ValueOf(const BaseMediatorSocketData& data) {
  return FindSocketType<MediatorSocketDataType>("MediatorSocketDataType", data);
}

const MediatorSocketDataType* BaseMediatorSocketData::GetDataType() const {
  return type == -1 ? MediatorSocketDataType::ValueOf(*this) : MediatorSocketDataType::ValueOf(type);
}

const MediatorSocketDataType* MediatorSocketErrorData::GetErroredDataType() const {
  return MediatorSocketDataType::ValueOf(erroredDataType);
}

Ref<BaseMediatorSocketData> ReadMediatorSocketData(std::string_view json) {
  const auto data = ReadSocketData<MediatorSocketDataType, BaseMediatorSocketData>(json);
  return data && data->IsComplete() ? data : nullptr;
}
