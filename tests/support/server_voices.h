#pragma once

#include "core/controller/listeners.h"
#include "model/game_socket_types.h"
#include "model/mediator_socket_types.h"

// What game server and mediator would say, from the mouth of a test.

template <class Message>
void SayAsGameServer(const Message& message) {
  auto copy = std::make_shared<Message>(message);
  ListenerSource<GameSocketListener>::sCurrent->ForEach(
      [&](auto& listener) { listener.OnGameSocketDataReceive(copy->GetDataType(), copy); });
}

inline void SayAsMediator(const MediatorSocketDataType* type,
                          const Ref<BaseMediatorSocketData>& message = nullptr) {
  ListenerSource<MediatorSocketListener>::sCurrent->ForEach(
      [&](auto& listener) { listener.OnMediatorSocketDataReceive(type, message); });
}
template <class Message>
void SayAsMediator(const Message& message) {
  SayAsMediator(MediatorSocketDataType::ValueOf(message), std::make_shared<Message>(message));
}
