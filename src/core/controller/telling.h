#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/controller/event.h"
#include "model/record.h"
#include "model/values.h"

class ApiRequest;
class ApiResponse;

// For managers that have something to tell. Who listens says so in Hear (ears.h). The application hears first, then
// the managers and then all others, each group in the order of creation. A round calls those who listened when it
// began, and what one of them throws costs the others nothing.

// What there is to hear of, known by an address: of an event, of a message's class or row, of EVERY.
struct Topic {
  const void* what;
  bool isFailure = false;  // of a request
  auto operator<=>(const Topic&) const = default;
};

// Stands for all that have T as their base, and for the hooks of a listener interface.
template <class T>
inline char EVERY;

// Calls those who listen to one of the topics; with `senders` only them, as often as they are listed. Reports of what they
// throw begin with `from`.
void Tell(const std::vector<Topic>& topics, const void* news, const List<const void*>& senders = {},
          const std::string& from = "");

// A hook of all who have the interface: Tell(&PartyListener::OnPartyMeJoined, party). The news are copied first, since
// a listener may change what they came from.
template <class T>
struct Copied {
  using Type = T;
};
template <class T>
struct Copied<const T&> {
  using Type = T;
};
template <class Listener, class... News>
void Tell(void (Listener::*hook)(News...), typename Copied<News>::Type... news) {
  const std::function<void(Listener&)> call = [&](Listener& listener) { (listener.*hook)(news...); };
  Tell({{&EVERY<Listener>}}, &call);
}

// A message that has come. It is of the class that its row names.
template <class Row, class Base>
void TellMessage(const Row* row, const Ref<Base>& message) {
  const Ref<Record> news = message;
  Tell({{row}, {&message->Type()}, {&EVERY<Base>}}, &news);
}

void TellRequest(const Ref<ApiRequest>& request);  // it goes out
void TellAnswer(const Ref<ApiResponse>& response);
