#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/controller/base_utility_controller.h"
#include "core/controller/telling.h"
#include "model/request.h"
#include "model/response.h"
#include "model/socket_data.h"

// What a controller listens to. Its class says so in one place, and a handler's parameters say the rest:
//
//   void ClubManager::Hear(Ears& on) {
//     on(&ClubManager::HandleClub);     // (const GetClubResponse&)          every answer of that class
//     on(&ClubManager::HandleJoined);   // (const JoinClubRequest&, const JoinClubResponse&)  to that request
//     on(&ClubManager::HandleRefused);  // (const Failed<JoinClubRequest>&)  which came to nothing
//     on(mRequest, &ClubManager::HandleFound);  // (const SearchClubResponse&)  to the request that is kept there, to no other
//     on(&ClubManager::HandleKicked);   // (const AdminKickedPlayerFromClubData&)  a message of a socket, or a push
//     on(MediatorSocketDataType::CLUB_OWNER_SENT_MAIL, &ClubManager::FetchMails);  // one without a class of its own
//     on(UserManager::EVENT_USER_DATA_CHANGED, &ClubManager::Refresh);  // an event, with or without what it carries
//   }
//
// The hooks of listeners.h need no such line: to have the interface as a base is enough.
//
// A parameter may be a const Ref<...>& where the record is kept. What all answers, requests or messages of a kind
// have as their base, like ApiResponse, stands for each of them. A request alone is one that goes out. A lambda will
// do for a method.

// A request that was refused, or not answered at all.
template <class Request>
struct Failed {
  const Request& request;
  const ApiResponse& response;
};

struct BasePushNotification;

// How a handler's parameter takes what has come.
template <class Parameter>
struct Taken;
template <class T>
struct Taken<const T&> {
  using Type = T;
  static const T& From(const Ref<Record>& news) { return static_cast<const T&>(*news); }
};
template <class T>
struct Taken<const Ref<T>&> {
  using Type = T;
  static Ref<T> From(const Ref<Record>& news) { return std::static_pointer_cast<T>(news); }
};

// What all news of a kind have as their base.
template <class T>
inline constexpr bool IS_BASE_OF_A_KIND =
    std::is_same_v<T, ApiRequest> || std::is_same_v<T, ApiResponse> ||
    std::is_same_v<T, BaseChatSocketData> || std::is_same_v<T, BaseGameSocketData> ||
    std::is_same_v<T, BaseMediatorSocketData> || std::is_same_v<T, BasePushNotification>;

class Ears {
 public:
  Ears(Component& owner, ControllerKind kind);
  Ears(Ears&&) = default;
  ~Ears();

  // What the listener's Hear says; null when that is nothing.
  template <class T>
  static std::unique_ptr<Ears> Of(T& listener) {
    Ears on(listener, listener.GetKind());
    listener.Hear(on);
    on.HearHooks();
    return on.mPlaces.empty() ? nullptr : std::make_unique<Ears>(std::move(on));
  }

  template <class Handler>
  void operator()(Handler handler) {
    HearRecord(Bind(handler));
  }

  // `kept` is a member of the listener: a Ref, or whatever else knows its request by get().
  template <class Kept, class Handler>
    requires requires(const Kept& kept) { static_cast<const ApiRequest*>(kept.get()); }
  void operator()(const Kept& kept, Handler handler) {
    mIsWanted = [&kept](const ApiRequest& request) { return &request == kept.get(); };
    HearRecord(Bind(handler));
    mIsWanted = nullptr;
  }

  template <class Row, class Message, class Handler>
  void operator()(MessageRow<Row, Message> row, Handler handler) {
    HearMessage<Message>({row.type}, Bind(handler));
  }

  template <class Row, class Handler>
  void operator()(const Row* row, Handler handler) {
    HearMessage<void>({row}, Bind(handler));
  }

  template <class... Carried, class Handler>
  void operator()(const Event<Carried...>& event, Handler handler) {
    HearEvent(event, Bind(handler));
  }

 private:
  // A handler with its object, and with its parameters for all to see.
  template <class Result, class Class, class... News>
  std::function<Result(News...)> Bind(Result (Class::*method)(News...)) {
    return [self = static_cast<Class*>(&mOwner), method](News... news) { return (self->*method)(news...); };
  }
  template <class Call>
  auto Bind(Call call) {
    return std::function(std::move(call));
  }

  template <class T>
  static Topic TopicOf() {
    if constexpr (IS_BASE_OF_A_KIND<T>) {
      return {&EVERY<T>};
    } else {
      static_assert(std::is_same_v<typename T::Self, T>, "nothing of this very class is ever sent");
      return {&T::sType};
    }
  }

  template <class Result, class News>
  void HearRecord(std::function<Result(News)> call) {
    using T = typename Taken<News>::Type;
    static_assert(!std::is_same_v<T, BaseResponse>, "which request is it the answer to?");
    HearMessage<T>(TopicOf<T>(), std::move(call));
  }
  template <class Result, class Request>
  void HearRecord(std::function<Result(const Failed<Request>&)> call) {
    Add({TopicOf<Request>().what, true}, [call = std::move(call)](const void* news) {
      const auto& response = static_cast<const ApiResponse&>(**static_cast<const Ref<Record>*>(news));
      call({static_cast<const Request&>(*response.GetRequest()), response});
    });
  }
  template <class Result, class Asked, class Answered>
  void HearRecord(std::function<Result(Asked, Answered)> call) {
    using Request = typename Taken<Asked>::Type;
    using Response = typename Taken<Answered>::Type;
    if constexpr (requires { typename Request::Response; }) {
      static_assert(std::is_same_v<typename Request::Response, Response>, "the request has another answer");
    }
    Add(TopicOf<Response>(), [call = std::move(call)](const void* news) {
      const auto& response = *static_cast<const Ref<Record>*>(news);
      const Ref<ApiRequest>& request = static_cast<const ApiResponse&>(*response).GetRequest();
      if (dynamic_cast<const Request*>(request.get()))
        call(Taken<Asked>::From(request), Taken<Answered>::From(response));
    });
  }

  template <class Message, class Result>
  void HearMessage(Topic topic, std::function<Result()> call) {
    Add(topic, [call = std::move(call)](const void*) { call(); });
  }
  template <class Message, class Result, class News>
  void HearMessage(Topic topic, std::function<Result(News)> call) {
    static_assert(std::is_same_v<Message, typename Taken<News>::Type>,
                  "this row's messages are of another class");
    Add(topic, [call = std::move(call)](const void* news) {
      call(Taken<News>::From(*static_cast<const Ref<Record>*>(news)));
    });
  }

  template <class... Carried, class Result, class... News>
  void HearEvent(const Event<Carried...>& event, std::function<Result(News...)> call) {
    constexpr bool TAKES_ALL = std::is_same_v<std::tuple<std::decay_t<News>...>, std::tuple<Carried...>>;
    static_assert(TAKES_ALL || sizeof...(News) == 0, "the event carries something else");
    Add({&event}, [call = std::move(call)](const void* news) {
      if constexpr (TAKES_ALL)
        std::apply(call, *static_cast<const std::tuple<Carried...>*>(news));
      else if constexpr (sizeof...(News) == 0)
        call();
    });
  }

  void Add(Topic topic, std::function<void(const void* news)> call);
  void HearHooks();
  template <class Listener>
  void HearHooksOf();

  // Who hears of what, and when it is their turn.
  struct Place {
    Topic topic;
    int64_t turn;  // the owner's
    size_t index;  // among the owner's ears
    auto operator<=>(const Place&) const = default;
  };
  struct Ear;
  static std::map<Place, Ref<const Ear>>& GetAll();
  friend void Tell(const std::vector<Topic>& topics, const void* news, const List<const void*>& senders,
                   const std::string& from);

  Component& mOwner;
  const int64_t mTurn;
  std::vector<Place> mPlaces;
  std::function<bool(const ApiRequest& request)>
      mIsWanted;  // while a handler is added that hears one request's answer
};
