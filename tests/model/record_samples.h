#pragma once

#include <set>
#include <vector>

#include "model/chat_socket_types.h"
#include "model/game_socket_types.h"
#include "model/mediator_socket_types.h"
#include "model/request.h"
#include "model/requests/catalogue.h"
#include "model/value_type.h"

// Every record that travels, found from the requests and the sockets' messages, and samples of them.

inline std::vector<const RecordType*> AllRequestTypes() {
  std::vector<const RecordType*> types;
  for (RequestTypes family : {ACCOUNT_REQUESTS, CLUB_REQUESTS, COLLECTION_REQUESTS, EVENT_REQUESTS,
                              FRIEND_REQUESTS, MATCH_REQUESTS, PROGRESSION_REQUESTS, SHOP_REQUESTS})
    types.insert(types.end(), family.begin(), family.end());
  return types;
}

inline std::vector<const RecordType*> AllRecordTypes() {
  std::vector<const RecordType*> types;
  std::set<const RecordType*> known;
  auto add = [&](const RecordType* type) {
    if (type && known.insert(type).second) types.push_back(type);
  };
  for (const RecordType* type : AllRequestTypes()) {
    add(type);
    add(&std::static_pointer_cast<ApiRequest>(type->make())->GetResponseClassType());
  }
  for (auto* type : GameSocketDataType::ALL) add(type->classType);
  for (auto* type : MediatorSocketDataType::ALL) add(type->classType);
  for (auto* type : ChatSocketDataType::ALL) add(type->classType);
  for (size_t i = 0; i < types.size(); i++) {
    for (const Field& field : types[i]->fields) {
      const ValueType* value = field.type;
      while (value->item) value = value->item;
      add(value->record);
    }
  }
  return types;
}

inline void FillRecord(Record& record, int depth);

// Something in every field; records within records down to `depth`.
inline void FillValue(void* value, const ValueType& type, int depth) {
  switch (type.kind) {
    case Kind::FLOAT:
      *static_cast<float*>(value) = 1.25F;
      break;
    case Kind::DOUBLE:
      *static_cast<double*>(value) = -0.1;
      break;
    case Kind::TEXT:
      *static_cast<Text*>(value) = "a \"ü\" 😀";
      break;
    case Kind::PIVOT:
      *static_cast<Pivot*>(value) = {0.5F, -2};
      break;
    case Kind::INT64:
      *static_cast<int64_t*>(value) = 1'700'000'000'000;
      break;
    case Kind::REF:
      if (depth > 0) FillRecord(*type.make(value), depth - 1);
      break;
    case Kind::OPTIONAL:
      FillValue(type.add(value), *type.item, depth);
      break;
    case Kind::LIST:
      for (int i = 0; i < 2; i++) FillValue(type.add(value), *type.item, depth);
      break;
    case Kind::MAP:
      for (const char* key : {"1", "2"}) FillValue(type.addKey(value, key), *type.item, depth);
      break;
    default:  // bools and the other numbers
      *static_cast<uint8_t*>(value) = 1;
  }
}

inline void FillRecord(Record& record, int depth) {
  for (const Field& field : record.Type().fields)
    FillValue(reinterpret_cast<char*>(&record) + field.offset, *field.type, depth);
}

inline Ref<Record> MakeSample(const RecordType& type, int depth = 2) {
  Ref<Record> record = type.make();
  FillRecord(*record, depth);
  return record;
}
