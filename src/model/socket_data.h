#pragma once

#include <string>

#include "model/record.h"

class SecurityHelper;
struct ChatSocketDataType;
struct GameSocketDataType;
struct MediatorSocketDataType;

// The bases of everything that travels over the three sockets. What each socket carries stands in the table
// of its types: see socket_types.h.

// A row of such a table. It knows the class of its messages, so that a handler can't ask for another.
template <class Type, class Message>
struct MessageRow {
  const Type* type;
  constexpr operator const Type*() const { return type; }
  constexpr const Type* operator->() const { return type; }
};

// A record with a binary form, or one that is part of such a record.
struct BaseSerializableData : Record {};

// A message of the game socket. Its type travels in front of the body, not in it.
struct BaseGameSocketData : BaseSerializableData {
  const GameSocketDataType* GetDataType() const;

  // Whether a message that was read holds all that its receivers rely on.
  virtual bool IsComplete() const { return true; }

  // What travels: a byte for the type, then the body. Texts are enciphered when there is a cipher.
  std::string ToByteArray(const SecurityHelper* securityHelper) const;
};

struct BaseMediatorSocketData : Record {
  RECORD(BaseMediatorSocketData)
  FIELD(int, type, -1)  // -1 until the message is sent or read
  FIELD(int, errorType, -1)

  virtual bool IsComplete() const { return true; }  // like that of the game socket's

  // By `type`, or by the class as long as there is none.
  const MediatorSocketDataType* GetDataType() const;
};

struct MediatorSocketErrorData : BaseMediatorSocketData {
  RECORD(MediatorSocketErrorData)
  FIELD(int, erroredDataType)

  const MediatorSocketDataType* GetErroredDataType() const;
};

struct BaseChatSocketData : Record {
  RECORD(BaseChatSocketData)
  FIELD(int, type, -1)

  const ChatSocketDataType* GetDataType() const;
};

struct ChatSocketErrorData : BaseChatSocketData {
  RECORD(ChatSocketErrorData)
  FIELD(int, erroredDataType)

  const ChatSocketDataType* GetErroredDataType() const;
};
