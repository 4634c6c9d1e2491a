#include "features/rooms/invitations/invite_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/party/party_manager.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"

REGISTER(InviteDialog, BaseDialog);
REGISTER(InviteListItemLayout, PersonRow);

// ---- The dialog

void InviteDialog::Show(BaseActivity& activity) { CreateDialog<InviteDialog>(&activity).SetCancelable(true); }

void InviteDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(mRequest, [this](const GetFriendsResponse& response) {
    ShowUsers(response.friends, StringKey::INVITE_DIALOG_NO_FRIEND_MESSAGE);
  });
  on(mRequest, [this](const GetClubResponse& response) {
    List<Ref<User>> users;
    // Without a club in the answer the list stays empty, and ShowUsers tells that there is no
    // member.
    if (response.club) {
      for (const Ref<ClubMember>& member : response.club->clubMembers) {
        if (member && member->user && !member->user->IsMe()) users.push_back(member->user);
      }
    }
    ShowUsers(users, StringKey::INVITE_DIALOG_NO_CLUB_MEMBER_MESSAGE);
  });
  on(mRequest, [this](const GetFriendSuggestionsResponse& response) {
    ShowUsers(response.suggestedFriends, StringKey::INVITE_DIALOG_NO_SUGGESTION_MESSAGE);
  });
  on([this](const CreatePartyResponseData& data) {
    // Otherwise a party made later for another reason would invite this user.
    if (!data.isSuccess) mUserAwaitingMyParty = nullptr;
  });
}

void InviteDialog::SetListeners() {
  BaseDialog::SetListeners();
  tabView->SetListener(this);
  recyclerView->SetListener(this);
}

void InviteDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  recyclerView->SetPageLimit(PAGING_LIMIT);
  recyclerView->SetAdapter(mAdapter);
  // Comes last, as OnTabSelect works on the recycler view, which needs its adapter and listener by
  // then.
  tabView->SetSelectedIndex(0);
}

// ---- Who is listed

void InviteDialog::OnTabSelect(int index) {
  // An answer still on its way belongs to the former tab and must not fill this one. This matters
  // most for the club tab without a club, which sends no request that would replace the old one.
  mRequest = nullptr;
  recyclerView->ClearItems();
  tvErrorMessage->SetVisible(false);
  if (index == 0) return AskForFriends(0);
  if (index == 2) return Ask(std::make_shared<GetFriendSuggestionsRequest>());
  if (!GetClub()) return ShowError(StringKey::INVITE_DIALOG_NO_CLUB_MESSAGE);
  auto request = std::make_shared<GetClubRequest>();
  request->clubId = GetClub()->id;
  Ask(request);
}

void InviteDialog::OnLoadMore(int page, EndlessRecyclerView&) {
  // Only friends come in pages; the other tabs ask once.
  if (tabView->GetSelectedIndex() == 0) AskForFriends(page);
}

void InviteDialog::AskForFriends(int page) {
  auto request = std::make_shared<GetFriendsRequest>();
  // Pages count from 0: page 2 skips 100 friends and asks for the next 50.
  request->offset = page * PAGING_LIMIT;
  request->limit = PAGING_LIMIT;
  Ask(request);
}

void InviteDialog::Ask(const Ref<ApiRequest>& request) {
  mRequest = request;
  SendApiRequest(request);
}

void InviteDialog::ShowUsers(const List<Ref<User>>& users, const char* nobodyKey) {
  // The lobby goes first if both are known.
  const Ref<Room> room = known.lobby ? Ref<Room>(known.lobby) : known.party;
  const size_t before = mUsers.size();
  for (const Ref<User>& user : users) {
    if (user && !(room && room->GetPlayerById(user->id))) mUsers.push_back(user);
  }
  // The page is as full as without those who are here.
  const size_t leftOut = users.size() - (mUsers.size() - before);
  // If 50 users come and 3 of them are in the room, 47 rows are added and the limit becomes 47, so
  // the page still counts as full and the next can be asked for.
  recyclerView->SetPageLimit(PAGING_LIMIT - int(leftOut));
  recyclerView->NotifyDataSetChanged();
  tvErrorMessage->SetVisible(false);
  // Looks at all rows so far, not at this answer: an empty later page shows no message below a
  // filled list.
  if (mUsers.empty()) ShowError(nobodyKey);
}

void InviteDialog::ShowError(const char* key) {
  tvErrorMessage->SetString(key);
  tvErrorMessage->SetVisible(true);
}

// ---- Inviting

void InviteDialog::Invite(const Ref<User>& user) {
  switch (GetRoomType()) {
    case RoomType::RANKED:
      return InviteToParty(user);
    case RoomType::LOBBY:
      // Set without waiting for an answer, so the row changes at once and the button can't be
      // tapped twice.
      user->isLobbyInvitationSent = true;
      RoomInvitationManager::GetInstance()->SendLobbyInvitationRequest(user->id);
      return recyclerView->NotifyDataSetChanged();
    case RoomType::NONE:
      // Set before the party is asked for, so that it is there whenever OnPartyCreated comes.
      mUserAwaitingMyParty = user;
      return PartyManager::GetInstance()->CreateParty("", "", 0);
    case RoomType::PUBLIC:
      return;
  }
}

void InviteDialog::OnPartyCreated(const Ref<Party>&) {
  // Does nothing for a party that wasn't made for an invitation, and invites the waiting user only
  // once.
  if (const Ref<User> user = std::exchange(mUserAwaitingMyParty, nullptr)) InviteToParty(user);
}

void InviteDialog::InviteToParty(const Ref<User>& user) {
  // The party is checked first because the manager's InviteToParty reads it unchecked. If the
  // level doesn't fit, the manager shows why and the button stays.
  if (!GetParty() || !RoomInvitationManager::GetInstance()->InviteToParty(user->id, user->level)) return;
  user->isPartyInvitationSent = true;
  recyclerView->NotifyDataSetChanged();
}

// ---- A row

void InviteListItemLayout::SetListeners() {
  PersonRow::SetListeners();
  btnInvite->SetOnClickAction([this] { FindInParent<InviteDialog>()->Invite(mUser); });
}

void InviteListItemLayout::SetData(const Ref<User>& user) {
  mUser = user;
  // Refresh runs later and reads mUser only then, so a row that was given another user meanwhile
  // shows the newer one.
  Post({this, &InviteListItemLayout::Refresh});
}

void InviteListItemLayout::Refresh() {
  ShowUser(*mUser);
  const bool isInvited = mUser->isPartyInvitationSent || mUser->isLobbyInvitationSent;
  btnInvite->SetVisible(!isInvited);
  tvInvitationSent->SetActive(isInvited);
}
