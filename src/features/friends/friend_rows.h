#pragma once

#include "ui/widgets/person_row.h"

struct FriendRequest;

// The rows of the friends' lists. A tap beside their buttons opens the profile; on a friend it opens a menu.

class FriendListItemLayout final : public PersonRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<User>& user);

 private:
  void Refresh() { ShowUser(*mUser); }

  Ref<User> mUser;
};

// The row of a player whom I may ask to be my friend. "Friend" is what is seen of those who are.
class FriendSuggestionListItemLayout : public PersonRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<User>& user);

 protected:
  Child<View> btnAdd{this, "AddButton"};
  Child<Node> trRequestSent{this, "RequestSent"}, trFriend{this, "Friend"};

  Ref<User> mUser;

 private:
  void Refresh();
};

// The same among those who were found: there a friend may be removed, too.
class SearchFriendListItemLayout final : public FriendSuggestionListItemLayout {
 public:
  static inline const Event<> EVENT_CLICKED;  // its profile opens

  void SetListeners() override;
};

class FriendRequestListItemLayout final : public PersonRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<FriendRequest>& friendRequest);

 private:
  void Refresh();

  Child<View> btnAccept{this, "AcceptButton"}, btnReject{this, "RejectButton"};
  Child<Node> tvAccepted{this, "Accepted"}, tvRejected{this, "Rejected"};

  Ref<FriendRequest> mFriendRequest;
};
