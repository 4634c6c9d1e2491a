#pragma once

#include <set>
#include <vector>

#include "model/chat_socket_types.h"
#include "model/game_socket_types.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/request.h"
#include "model/request_catalogue.h"
#include "model/value_type.h"

// Every record that travels, found from the requests and the sockets' messages, and samples of them.

inline std::vector<const RecordType*> AllRequestTypes() {
  std::vector<const RecordType*> types;
  for (RecordTypes family :
       {ACCOUNT_REQUESTS, CLUB_REQUESTS, COLLECTION_REQUESTS, COMMUNITY_REQUESTS, EVENT_REQUESTS,
        FRIEND_REQUESTS, MATCH_REQUESTS, PROGRESSION_REQUESTS, SHOP_REQUESTS})
    types.insert(types.end(), family.begin(), family.end());
  return types;
}

// Together with `more` and what these hold.
inline std::vector<const RecordType*> AllRecordTypes(RecordTypes more = {}) {
  std::vector<const RecordType*> types;
  std::set<const RecordType*> known;
  auto add = [&](const RecordType* type) {
    if (type && known.insert(type).second) types.push_back(type);
  };
  for (const RecordType* type : AllRequestTypes()) {
    add(type);
    add(&std::static_pointer_cast<ApiRequest>(type->make())->GetResponseClassType());
  }
  for (const RecordType* type : more) add(type);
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

// Gives every field a value of its own, so that one that lands in another's place shows.
class RecordFiller {
 public:
  void Fill(Record& record, int depth) {
    for (const Field& field : record.Type().fields)
      Fill(reinterpret_cast<std::byte*>(&record) + field.offset, *field.type, depth);
  }

 private:
  template <class T>
  void Set(void* value) {
    *static_cast<T*>(value) = T(++mNext);
  }

  void Fill(void* value, const ValueType& type, int depth) {
    switch (type.kind) {
      case Kind::BOOL:
        *static_cast<bool*>(value) = ++mNext % 2;
        break;
      case Kind::INT8:
      case Kind::UINT8:
        return Set<uint8_t>(value);
      case Kind::INT16:
      case Kind::UINT16:
        return Set<int16_t>(value);
      case Kind::INT32:
      case Kind::UINT32:
        return Set<int>(value);
      case Kind::INT64:
        return Set<int64_t>(value);
      case Kind::FLOAT:
        return Set<float>(value);
      case Kind::DOUBLE:
        return Set<double>(value);
      case Kind::TEXT:
        *static_cast<Text*>(value) = "\"é" + std::to_string(++mNext);
        break;
      case Kind::PIVOT:
        *static_cast<Pivot*>(value) = {float(++mNext), 0.5};
        break;
      case Kind::REF:
        if (depth > 0) Fill(*type.make(value), depth - 1);
        break;
      case Kind::OPTIONAL:
        return Fill(type.add(value), *type.item, depth);
      case Kind::LIST:
        type.clear(value, false);
        for (int i = 0; i < 2 && (depth > 0 || type.item->kind != Kind::REF); i++)
          Fill(type.add(value), *type.item, depth);
        break;
      case Kind::MAP:
        for (const char* key : {"1", "2"}) Fill(type.addKey(value, key), *type.item, depth);
        break;
    }
  }

  int mNext = 0;
};

// Records within records are filled down to `depth`.
inline Ref<Record> MakeSample(const RecordType& type, int depth = 2) {
  Ref<Record> record = type.make();
  RecordFiller().Fill(*record, depth);
  return record;
}
