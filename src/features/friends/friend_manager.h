#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/event.h"

struct FriendRequest;
enum class AnswerStatus : int;
enum class UserFriendshipStatus : int;

// Goes every step between me and somebody else, and counts who waits for my answer. What is seen at once is taken back when it
// fails.
class FriendManager final : public BaseManager<FriendManager> {
 public:
  static inline const Event<> EVENT_FRIEND_REQUEST_COUNT_CHANGED;  // it is User::unreadFriendRequestCount
  static inline const Event<> EVENT_FRIEND_REQUEST_RECEIVED;
  static inline const Event<int, UserFriendshipStatus>
      EVENT_FRIENDSHIP_CHANGED;  // with whom, and how they stand to me now

  // With `isWaiting` the progress overlay stands until the answer, and nothing changes before it.
  void AddFriend(int userId, bool isWaiting = false);
  void RemoveFriend(int userId, bool isWaiting = false);
  void AnswerFriendRequest(const FriendRequest& friendRequest, AnswerStatus status);

  void Hear(Ears& on) override;

 private:
  static void SetRequestCount(int count);
  static void ChangeRequestCount(int change);
};
