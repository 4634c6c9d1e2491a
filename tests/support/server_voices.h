#pragma once

#include "core/controller/telling.h"
#include "model/game_socket_types.h"
#include "model/mediator_socket_types.h"
#include "model/response.h"
#include "model/value_type.h"

// What the servers would say, from the mouth of a test.

template <class Message>
void SayAsGameServer(const Message& message) {
  const Ref<BaseGameSocketData> copy = std::make_shared<Message>(message);
  TellMessage(copy->GetDataType(), copy);
}

inline void SayAsMediator(const MediatorSocketDataType* type, const Ref<BaseMediatorSocketData>& message) {
  TellMessage(type, message);
}
inline void SayAsMediator(const MediatorSocketDataType* type) {
  SayAsMediator(type, std::static_pointer_cast<BaseMediatorSocketData>(type->classType->make()));
}
template <std::derived_from<BaseMediatorSocketData> Message>
void SayAsMediator(const Message& message) {
  SayAsMediator(MediatorSocketDataType::ValueOf(message), std::make_shared<Message>(message));
}

// The backend grants a request.
template <class Request>
void SayAsBackend(const Ref<typename Request::Response>& response,
                  const Ref<Request>& request = std::make_shared<Request>()) {
  response->success = true;
  response->SetRequest(request);
  TellAnswer(response);
}
