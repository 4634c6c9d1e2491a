#pragma once

#include "model/enumeration.h"
#include "model/socket_data.h"
#include "model/socket_rows.h"

struct GameSocketDataType {
  MESSAGE_ROWS(GameSocketDataType, GAME_SOCKET_ROWS)
  ENUM_NAME(GameSocketDataType, UNDEFINED)  // not in ALL: what no message has
  uint8_t id;
  const RecordType* classType;
  bool isJson;
  DeliveryMethod deliveryMethod = DeliveryMethod::RELIABLE_ORDERED;
  bool isLoggable = true;
  GameSocketAutoBroadcastType autoBroadcastType = GameSocketAutoBroadcastType::NO_BROADCAST;
  const char* dataName = name;  // in the log

  static const GameSocketDataType* GetById(uint8_t id) {
    return FindBy(&GameSocketDataType::id, id, UNDEFINED);
  }
};

// The message of what ToByteArray made. Null for anything else, and for a message that isn't complete.
Ref<BaseGameSocketData> ReadGameSocketData(std::string_view bytes, const SecurityHelper* securityHelper);
