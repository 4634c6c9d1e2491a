/*
 * Keeps one sorted table of everything that is listened to, and tells news to those who hear its
 * topic. An Ears object adds entries for its owner and erases them when it ends. Tell gathers the
 * entries of the given topics, puts them in order of turn and calls them one by one, while
 * TellEvent, TellRequest and TellAnswer choose the topics and wrap the news. Listener and teller
 * must agree on what the untyped news pointer points to, as nothing checks it.
 */
#include "core/controller/ears.h"

#include <algorithm>
#include <unordered_set>

#include "core/controller/listeners.h"
#include "core/device/exception_manager.h"
#include "core/device/main_thread.h"

struct Ears::Ear {
  Component& owner;
  std::function<void(const void*)> call;
};

// Never freed: controllers may outlive what is static.
std::map<Ears::Place, Ref<const Ears::Ear>>& Ears::GetAll() {
  static auto& sAll = *new std::map<Place, Ref<const Ear>>();
  return sAll;
}

namespace {

int64_t TakeTurn(ControllerKind kind) {
  static int64_t sCount = 0;
  // The group lies above the count, so it decides first: with the count at 5, a manager gets 2^48
  // + 5, which is still before a screen that took 2^49 + 3 earlier.
  const int64_t group = kind == ControllerKind::APP ? 0 : kind == ControllerKind::MANAGER ? 1 : 2;
  return (group << 48) + sCount++;
}

}  // namespace

Ears::Ears(Component& owner, ControllerKind kind) : mOwner(owner), mTurn(TakeTurn(kind)) {}

Ears::~Ears() {
  for (const Place& place : mPlaces) GetAll().erase(place);
}

void Ears::Add(Topic topic, std::function<void(const void*)> call) {
  // With a filter set, the topic must be one whose news is an ApiResponse, because the news is
  // cast to that to get at its request.
  if (mIsWanted) {
    call = [isWanted = mIsWanted, call = std::move(call)](const void* news) {
      const auto& response = static_cast<const ApiResponse&>(**static_cast<const Ref<Record>*>(news));
      if (isWanted(*response.GetRequest())) call(news);
    };
  }
  const Place place{topic, mTurn, mPlaces.size()};
  mPlaces.push_back(place);
  GetAll().emplace(place, std::make_shared<const Ear>(Ear{mOwner, std::move(call)}));
}

// Most classes have no listener interface. It takes a while to find that out, so it is done for their first object.
void Ears::HearHooks() {
  static std::unordered_set<const ClassInfo*> sClassesWithout;
  if (sClassesWithout.contains(&mOwner.GetClass())) return;
  const size_t count = mPlaces.size();
  auto hear = [this]<class... Listeners>(ListenerTypes<Listeners...>) { (HearHooksOf<Listeners>(), ...); };
  hear(AllListeners());
  // Holds for all later objects of the class, since they have the same base classes.
  if (mPlaces.size() == count) sClassesWithout.insert(&mOwner.GetClass());
}

template <class Listener>
void Ears::HearHooksOf() {
  auto* listener = dynamic_cast<Listener*>(&mOwner);
  if (!listener) return;
  // The news of such a topic is itself a function, which is called with the listener and makes the
  // actual hook call.
  Add({&EVERY<Listener>},
      [=](const void* call) { (*static_cast<const std::function<void(Listener&)>*>(call))(*listener); });
}

// ---- Telling

void Tell(const std::vector<Topic>& topics, const void* news, const List<const void*>& senders,
          const std::string& from) {
  std::vector<std::pair<Ears::Place, Ref<const Ears::Ear>>> round;
  for (const Topic& topic : topics) {
    auto& all = Ears::GetAll();
    // Needs places sorted by topic first, so that all entries of a topic lie together.
    for (auto place = all.lower_bound({topic, 0, 0}); place != all.end() && place->first.topic == topic;
         ++place) {
      round.push_back(*place);
    }
  }
  // A single topic comes out of the table in order. Several are only sorted each for itself:
  // without this, a screen that hears the first topic would come before a manager that hears the
  // second.
  if (topics.size() > 1) {
    std::ranges::sort(round, {},
                      [](const auto& entry) { return std::pair(entry.first.turn, entry.first.index); });
  }
  for (const auto& [place, ear] : round) {
    // Without a list of senders everyone is called once, otherwise as often as the owner stands in
    // it, which may be not at all. The cast yields the address of the whole object, whichever base
    // class the reference has.
    auto times = senders.IsNull() ? 1 : std::ranges::count(senders, dynamic_cast<const void*>(&ear->owner));
    while (times-- > 0) {
      ExceptionManager::Guard(from + ear->owner.GetClass().GetName() + ".Hear",
                              [&call = ear->call, news] { call(news); });
    }
  }
}

void TellEvent(const void* event, std::shared_ptr<const void> carried) {
  // Captures by value: the action may run after this function has returned, and the shared pointer
  // keeps the news alive until then.
  MainThread::Invoke([=] { Tell({{event}}, carried.get(), {}, "EventManager.SendEvent: "); });
}

void TellRequest(const Ref<ApiRequest>& request) {
  // Listeners read the news as a Ref<Record>, so the address of the Ref<ApiRequest> itself
  // wouldn't do.
  const Ref<Record> news = request;
  Tell({{&request->Type()}, {&EVERY<ApiRequest>}}, &news, request->GetSenders());
}

void TellAnswer(const Ref<ApiResponse>& response) {
  const Ref<Record> news = response;
  const ApiRequest& request = *response->GetRequest();
  // A failure goes out under the type of the request, with the flag set that tells it from the
  // sending of that request. The news is the response in both cases.
  const std::vector<Topic> topics =
      response->IsSuccess() ? std::vector<Topic>{{&response->Type()}, {&EVERY<ApiResponse>}}
                            : std::vector<Topic>{{&request.Type(), true}, {&EVERY<ApiRequest>, true}};
  Tell(topics, &news, request.GetSenders(), "ApiManager.OnApiResponseReceive: ");
}
