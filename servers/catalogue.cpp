#include <cstdio>
#include <fstream>
#include <nlohmann/json.hpp>

#include "model/chat_socket_types.h"
#include "model/game_socket_types.h"
#include "model/mediator_socket_types.h"
#include "model/request.h"
#include "model/request_catalogue.h"
#include "model/value_type.h"

// Writes all that travels to a JSON file: catalogue FILE. The local servers check what they exchange with the
// game against it.
//
//   "records":  {"Zone": {"id": "int", "pings": {"list": "int"}, "location": "Location"}, ...}
//   "mediator": {"213": {"name": "GET_ZONES_REQUEST", "record": "BaseMediatorSocketData"}, ...}
//               "chat" and "game" alike
//   "requests": {"user/checkUsername": [{"record": "CheckUsernameRequest", "response": ...}], ...}
//               where requests share a path, any of them may come

namespace {

using Json = nlohmann::ordered_json;

class Catalogue {
 public:
  Json Make() {
    Json sockets = {{"mediator", Messages<MediatorSocketDataType>(&MediatorSocketDataType::typeId)},
                    {"chat", Messages<ChatSocketDataType>(&ChatSocketDataType::typeId)},
                    {"game", Messages<GameSocketDataType>(&GameSocketDataType::id)}};
    sockets["requests"] = Requests();
    sockets["records"] = std::move(mRecords);
    return sockets;
  }

 private:
  template <class Type, class Id>
  Json Messages(Id Type::* id) {
    Json messages = Json::object();
    for (const Type* type : Type::ALL) {
      messages[std::to_string(type->*id)] = {{"name", type->name}, {"record", Add(*type->classType)}};
    }
    return messages;
  }

  Json Requests() {
    Json requests = Json::object();
    for (RecordTypes types :
         {ACCOUNT_REQUESTS, CLUB_REQUESTS, COLLECTION_REQUESTS, COMMUNITY_REQUESTS, EVENT_REQUESTS,
          FRIEND_REQUESTS, MATCH_REQUESTS, PROGRESSION_REQUESTS, SHOP_REQUESTS}) {
      for (const RecordType* type : types) {
        auto request = std::static_pointer_cast<ApiRequest>(type->make());
        std::string path = request->GetPath();  // without the address of a server, which isn't set here
        path.erase(0, path.find_first_not_of('/'));
        requests[path].push_back(
            {{"record", Add(*type)}, {"response", Add(request->GetResponseClassType())}});
      }
    }
    return requests;
  }

  std::string Add(const RecordType& type) {
    if (!mRecords.contains(type.name)) {
      mRecords[type.name] = Json::object();  // first, since a record may hold its like
      Json fields = Json::object();
      for (const Field& field : type.fields) fields[std::string(field.name)] = Describe(*field.type);
      mRecords[type.name] = std::move(fields);
    }
    return type.name;
  }

  Json Describe(const ValueType& type) {
    switch (type.kind) {
      case Kind::BOOL:
        return "bool";
      case Kind::FLOAT:
      case Kind::DOUBLE:
        return "number";
      case Kind::TEXT:
        return "text";
      case Kind::PIVOT:
        return "pivot";
      case Kind::OPTIONAL:
        return {{"optional", Describe(*type.item)}};
      case Kind::LIST:
        return {{"list", Describe(*type.item)}};
      case Kind::MAP:
        return {{"map", Describe(*type.item)}};
      case Kind::REF:
        return Add(*type.record);
      default:
        return "int";
    }
  }

  Json mRecords = Json::object();
};

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) {
    std::fprintf(stderr, "usage: catalogue FILE\n");
    return 2;
  }
  std::ofstream file(arguments[1]);
  file << Catalogue().Make().dump(1) << "\n";
  return file.good() ? 0 : 1;
}
