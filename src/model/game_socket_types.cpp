#include "model/game_socket_types.h"

#include "model/match/messages.h"
#include "model/match/tick_records.h"
#include "model/security_helper.h"
#include "model/socket_types.h"

SOCKET_TYPE_ROWS(GameSocketDataType, GAME_SOCKET_ROWS)

static constexpr GameSocketDataType GameSocketDataType_UNDEFINED{
    "UNDEFINED", 0, nullptr, false, DeliveryMethod::RELIABLE_ORDERED, false};
const GameSocketDataType* const GameSocketDataType::UNDEFINED = &GameSocketDataType_UNDEFINED;

const GameSocketDataType* BaseGameSocketData::GetDataType() const {
  return FindBy(&GameSocketDataType::classType, &Type(), GameSocketDataType::UNDEFINED);
}

std::string BaseGameSocketData::ToByteArray(const SecurityHelper* securityHelper) const {
  const GameSocketDataType* type = GetDataType();
  std::string body = type->isJson ? ToJson(*this) : ToBytes(*this);
  if (type->isJson && securityHelper) body = securityHelper->Encrypt(body);
  return char(type->id) + body;
}

Ref<BaseGameSocketData> ReadGameSocketData(std::string_view bytes, const SecurityHelper* securityHelper) {
  if (bytes.empty()) return nullptr;
  const GameSocketDataType* type = GameSocketDataType::GetById(uint8_t(bytes[0]));
  if (type == GameSocketDataType::UNDEFINED) return nullptr;
  std::string_view body = bytes.substr(1);
  std::string text;
  if (type->isJson && securityHelper) body = text = securityHelper->Decrypt(body);
  auto data = std::static_pointer_cast<BaseGameSocketData>(type->isJson ? FromJson(body, *type->classType)
                                                                        : FromBytes(body, *type->classType));
  return data && data->IsComplete() ? data : nullptr;
}
