#pragma once

#include "features/friends/friend_rows.h"
#include "net/latest_request.h"
#include "ui/base_layout.h"
#include "ui/endless_recycler_view.h"
#include "ui/widgets/text_view.h"

struct GetFriendRequestsRequest;
struct GetFriendRequestsResponse;
struct GetFriendsRequest;
struct GetFriendsResponse;
struct GetFriendSuggestionsRequest;
struct GetFriendSuggestionsResponse;
struct User;
enum class AnswerStatus : int;
enum class UserFriendshipStatus : int;

// A tab of the friends' page: people, and how many they are. It loads whenever it is shown, and goes on listening while it is
// hidden.
class FriendTabLayout : public BaseLayout {
 public:
  void SetVisibility(bool isVisible);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 protected:
  void Load();
  virtual void Ask() = 0;      // for the list, or its first page
  void ShowPeople(int count);  // and the list as it is now

  Child<EndlessRecyclerView> recyclerView{this, "List"};
  Child<TextView> tvTitle{this, "Counts/Title"};

  LatestRequest mRequest;
  bool mIsVisible = false;

 private:
  Child<Node> trCounts{this, "Counts"}, trEmpty{this, "Empty"};
};

class FriendListLayout final : public FriendTabLayout, public EndlessRecyclerView::OnLoadMoreListener {
 public:
  static constexpr int PAGING_LIMIT = 20;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) override;

 private:
  void Ask() override;
  void AddPage(const GetFriendsResponse& response);

  Child<TextView> tvOnlineCount{this, "Counts/OnlineCount"};

  std::vector<Ref<User>> mFriends;
  ListAdapter<FriendListItemLayout, Ref<User>> mAdapter{mFriends, 200};
};

class FriendSuggestionListLayout final : public FriendTabLayout {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  void Ask() override;
  void ShowSuggestions(const GetFriendSuggestionsResponse& response);

  List<Ref<User>> mFriends;
  ListAdapter<FriendSuggestionListItemLayout, Ref<User>> mAdapter{mFriends, 200};
};

class FriendRequestListLayout final : public FriendTabLayout {
 public:
  void Answer(FriendRequest& friendRequest, AnswerStatus status);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  void Ask() override;
  void ShowRequests(const GetFriendRequestsResponse& response);
  void HandleFriendship(int userId, UserFriendshipStatus status);

  List<Ref<FriendRequest>> mFriendRequests;
  ListAdapter<FriendRequestListItemLayout, Ref<FriendRequest>> mAdapter{mFriendRequests, 200};
};

// Among those that a list shows: how they stand to me now.
void SetFriendship(const std::vector<Ref<User>>& users, int userId, UserFriendshipStatus status);
