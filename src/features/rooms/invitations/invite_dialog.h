#pragma once

#include "core/controller/listeners.h"
#include "ui/base_dialog.h"
#include "ui/endless_recycler_view.h"
#include "ui/widgets/person_row.h"
#include "ui/widgets/tab_view.h"

class ApiRequest;
class BaseActivity;
struct User;

// The row of a player whom I may invite.
class InviteListItemLayout final : public PersonRow {
 public:
  void SetListeners() override;
  void SetData(const Ref<User>& user);

 private:
  void Refresh();

  Child<Node> tvInvitationSent{this, "InvitationSent"};
  Child<View> btnInvite{this, "InviteButton"};

  Ref<User> mUser;
};

// Invites friends, members of my club or new faces into my lobby, or else into my party, which is made for it when there is
// none. Who is there already isn't listed.
class InviteDialog final : public BaseDialog,
                           public PartyListener,
                           public TabView::OnTabSelectListener,
                           public EndlessRecyclerView::OnLoadMoreListener {
 public:
  static constexpr int PAGING_LIMIT = 50;

  static void Show(BaseActivity& activity);
  void Invite(const Ref<User>& user);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;
  void OnLoadMore(int page, EndlessRecyclerView& endlessRecyclerView) override;
  void OnPartyCreated(const Ref<Party>& party) override;

 private:
  void Ask(const Ref<ApiRequest>& request);
  void AskForFriends(int page);
  void ShowUsers(const List<Ref<User>>& users, const char* nobodyKey);
  void ShowError(const char* key);
  void InviteToParty(const Ref<User>& user);

  Child<TabView> tabView{this, "Tab"};
  Child<EndlessRecyclerView> recyclerView{this, "RecyclerView"};
  Child<TextView> tvErrorMessage{this, "ErrorMessage"};

  std::vector<Ref<User>> mUsers;
  ListAdapter<InviteListItemLayout, Ref<User>> mAdapter{mUsers, 200};
  Ref<ApiRequest> mRequest;        // the newest: other answers are of other tabs, or other screens
  Ref<User> mUserAwaitingMyParty;  // invited as soon as it exists
};
