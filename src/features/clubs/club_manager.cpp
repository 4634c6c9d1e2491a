/*
 * Keeps known.club, the player's own club, in step with the servers and passes changes on to the
 * mediator, the chat and the screens. Hear wires it up: answers that carry the club are taken
 * over, while news that only hints at a change makes the manager ask for the club again. Here
 * known.club is replaced in SetMyClub alone, which drops repeats. The unread counts are fields of
 * the User, stepped by Count or set by SetCount, which itself goes through Count.
 */
#include "features/clubs/club_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/notices/system_notification_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/chat_socket_types.h"
#include "model/clubs/records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/notices/records.h"
#include "model/shop/product_types.h"
#include "model/start/responses.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/toast.h"

REGISTER_MANAGER(ClubManager);

namespace {

void TellMediator() {
  UpdatePlayerData data;
  if (GetClub()) data.club = GetClub()->GetClubDataForMediator();
  // Set without a club, too, so that leaving one is also reported as a change.
  data.isChangedClubData = true;
  SendMediatorSocketData(data);
}

// Compares contents, as each answer brings an object of its own. If either is null the pointers
// decide: two nulls are the same, a club and null are not.
bool IsSame(const Ref<Club>& one, const Ref<Club>& other) {
  return one && other ? EqualsJson(*one, *other) : one == other;
}

// The fold registers one handler for each type in the pack; it ignores the failure itself and just
// runs the action.
template <class... Requests>
void HearFailuresOf(Ears& on, const Action& action) {
  (on([=](const Failed<Requests>&) { action(); }), ...);
}

}  // namespace

void ClubManager::Hear(Ears& on) {
  // What becomes of my club
  on([this](const GetInitDataResponse& response) {
    if (response.club) TakeMyClub(response.club);
  });
  on([this](const GetMyClubResponse& response) { TakeMyClub(response.club); });
  on(&ClubManager::HandleCreated);
  on([this](const JoinClubResponse& response) { Join(response.club); });
  on(&ClubManager::HandleLeft);
  on(&ClubManager::HandleUpdated);
  on([](const ChangeClubBadgeResponse& response) {
    if (GetClub() && response.club) GetClub()->clubBadge = response.club->clubBadge;
  });
  on(&ClubManager::HandleMeKicked);
  on(&ClubManager::HandleRemoved);
  // Otherwise the flag would pass to whoever logs in next.
  on(LoginManager::EVENT_LOGGED_OUT, [this] { mIsAskingToJoin = false; });

  // When to look how it is
  const Action look{this, &ClubManager::SendGetMyClubRequest};
  on([=](const AnswerClubRequestRequest&, const AnswerClubRequestResponse&) { look(); });
  on([=](const SetUserClubMemberTypeRequest&, const BaseResponse&) { look(); });
  // Looks only when the notice contradicts the known members: someone joined who isn't among them,
  // or left who still is. A notice that comes after the club was refreshed costs no request.
  on([=](const PlayerJoinedClubData& notice) {
    if (GetClub() && !GetClub()->IsClubMemberExists(notice.username)) look();
  });
  on([=](const PlayerLeftClubData& notice) {
    if (GetClub() && GetClub()->IsClubMemberExists(notice.username)) look();
  });
  on([=](const ClubRequestAnswerPush& push) {
    if (push.status == AnswerStatus::ACCEPT) look();
  });
  // My rank may have changed, the club have gone, or only the answer was lost.
  HearFailuresOf<GetClubRequest, AnswerClubRequestRequest, AnswerClubInvitationRequest, JoinClubRequest,
                 LeaveClubRequest, UpdateClubRequest, SetUserClubMemberTypeRequest, KickPlayerFromClubRequest,
                 ChangeClubBadgeRequest, BuyClubBadgeRequest>(on, look);
  // Whom an owner has let in isn't told of it where there are no push messages. The main screen asks, too.
  on([this](const JoinClubRequestRequest&, const BaseResponse&) { mIsAskingToJoin = true; });
  on([=, this](const GetClubResponse& response) {
    const Ref<Club>& club = response.club;
    if (!club) return;
    const bool isMember = club->GetMyClubMember() != nullptr;
    // What is known here and the club's own member list disagree. The answer isn't taken then; the
    // player's club is asked for, and TakeMyClub announces what has changed.
    if (club->IsMyClub() != isMember) return look();  // the news of it was lost
    if (isMember) TakeMyClub(club);
  });

  // What others are to know
  on([](const ClubInvitationRequest& request, const BaseResponse&) {
    PlayerSendClubInvitationData data;
    data.receiverUserId = request.receiverUserId;
    SendMediatorSocketData(data);
    Toast::Show(GetString(StringKey::INVITE_DIALOG_INVITATION_SENT));
  });
  on(&ClubManager::HandleKicked);

  // What waits for me
  on(&ClubManager::HandleInvitationAnswered);
  on([this](const PlayerSendClubInvitationData&) {
    Count(&User::unreadClubInvitationCount, 1, EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED);
  });
  // The full list sets the count outright and so evens out the single steps up and down.
  on([this](const GetClubInvitationResponse& response) {  // a club may have sent one twice
    SetCount(&User::unreadClubInvitationCount, int(response.clubInvitations.size()),
             EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED);
  });
  on([this](const GetClubMailsResponse&) {
    SetCount(&User::unreadClubNoticeCount, 0, EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED);
  });
  on(MediatorSocketDataType::CLUB_OWNER_SENT_MAIL, [=, this] {
    Count(&User::unreadClubNoticeCount, 1, EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED);
    // A club's mail for someone who knows of no club suggests that they have been let in.
    if (!GetClub()) look();
  });

  on(&ClubManager::HandleBadge);
}

// SetMyClub tells the mediator only while it is connected; a change made in between is told here.
void ClubManager::OnMediatorSocketConnect() {
  if (IsLoggedIn()) TellMediator();
}

// ---- My club

void ClubManager::SetMyClub(const Ref<Club>& club) {
  // For an equal club nothing happens: the mediator isn't told again, and a wait to be let in goes
  // on.
  if (IsSame(known.club, club)) return;
  L::E("ClubManager.SetMyClub: ", club ? std::to_string(club->id) : "");
  known.club = club;
  mIsAskingToJoin = false;
  // Requests and mails belong to the club and go with it. Invitations come from other clubs, so
  // their count stays.
  if (!club) {
    SetCount(&User::unreadClubRequestCount, 0, EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED);
    SetCount(&User::unreadClubNoticeCount, 0, EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED);
  }
  if (GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED) TellMediator();
}

void ClubManager::SendGetMyClubRequest() { SendApiRequest(std::make_shared<Quiet<GetMyClubRequest>>()); }

void ClubManager::LookWhetherLetIn() {
  // The flag stays up until the club changes or the player logs out, so each call before that asks
  // again.
  if (mIsAskingToJoin) SendGetMyClubRequest();
}

// A player may be let in, or put out, without having done anything. At the start of the game that is no news:
// the chat enters the club's room by itself.
void ClubManager::TakeMyClub(const Ref<Club>& club) {
  // Both must be worked out before SetMyClub, which changes what they are compared with. A move
  // straight from club 7 to club 9 is new but not lost, so no EVENT_ME_KICKED is sent.
  const bool isNew = club && !club->IsMyClub();
  const bool isLost = !club && known.club;
  SetMyClub(club);
  // Needed even if the club is unchanged. With 3 requests, SendAnswer lowers the count to 2; if
  // the answer fails, the club is fetched again and this sets it back to 3.
  CountRequests();
  if (isLost) SendEvent(EVENT_ME_KICKED);
  if (!isNew || GetChatSocketConnectionState() != SocketConnectionState::CONNECTED) return;
  JoinClubChatRoomData room;
  room.clubId = club->id;
  SendChatSocketData(room);
  SendEvent(EVENT_ME_JOINED, club);
}

// For what the player did themselves: founding, joining or accepting. Unlike TakeMyClub it
// announces the club whatever the state of the chat, and sends JoinClubData instead of
// JoinClubChatRoomData. A null club changes nothing.
void ClubManager::Join(const Ref<Club>& club) {
  if (!club) return;
  SetMyClub(club);
  SendEvent(EVENT_ME_JOINED, club);
  JoinClubData joined;
  joined.clubId = club->id;
  SendChatSocketData(joined);
}

void ClubManager::HandleCreated(const CreateClubResponse& response) {
  if (response.isNotEnoughBalance) return;
  Join(response.club);
  // The club is already taken over by now, so a missing inventory holds up only the balance. That
  // is set to the amount in the response, not lowered by a price.
  if (!InventoryManager::IsThere()) return;
  InventoryManager::GetInstance()->SetBalance(&Inventory::gem, response.gem);
  SendEvent(InventoryManager::EVENT_RESOURCES_UPDATED);
}

void ClubManager::HandleLeft(const LeaveClubResponse& response) {
  // Holds the club past SetMyClub(nullptr), as the events still need it. If it is null the loss
  // was dealt with before, and nobody is told twice.
  const Ref<Club> left = known.club;
  if (!left) return;
  if (response.isClubDeleted) {
    OwnerRemovedClubData data;
    data.clubId = left->id;
    SendMediatorSocketData(data);
    SendEvent(EVENT_CLUB_REMOVED, left);
  }
  SetMyClub(nullptr);
  SendChatSocketData(ChatSocketDataType::LEAVE_FROM_CLUB);
  SendEvent(EVENT_ME_LEFT, left);
}

void ClubManager::HandleUpdated(const UpdateClubResponse& response) {
  if (!known.club || !response.club) return;
  // A copy is needed: if known.club were edited in place, SetMyClub would compare it with itself,
  // find no change and not tell the mediator. Members, requests and badge stay as known.
  const Ref<Club> updated = Clone(*known.club);
  updated->name = response.club->name;
  updated->description = response.club->description;
  updated->type = response.club->type;
  updated->requiredTrophies = response.club->requiredTrophies;
  SetMyClub(updated);
  // The type may have changed: once the club is public the count drops to 0.
  CountRequests();
}

// Those that wait for my answer. An open club asks nobody.
void ClubManager::CountRequests() {
  const Ref<Club>& club = GetClub();
  // Only the owner has them counted. With 5 requests in a club that isn't public the owner gets 5,
  // an admin 0.
  const bool isAsked = club && club->IsMeOwner() && club->GetClubType() != ClubType::PUBLIC;
  SetCount(&User::unreadClubRequestCount, isAsked ? int(club->clubRequests.size()) : 0,
           EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED);
}

// ---- What others have done with me

void ClubManager::HandleMeKicked(const AdminKickedPlayerFromClubData& data) {
  // The notice names whom it concerns, so others pass over it. Once Lose has run there is no club,
  // and a repeated notice shows no second alert.
  if (!IsLoggedIn() || data.kickedUserId != GetMyPlayerId() || !known.club) return;
  Lose();
  SystemNotificationManager::GetInstance()->ShowOrKeep([] {
    AlertDialog::Show(GetString(StringKey::GLOBAL_NOTICE),
                      GetString(StringKey::CLUB_FRAGMENT_KICKED_MESSAGE));
  });
}

void ClubManager::HandleRemoved(const OwnerRemovedClubData& data) {
  const float DELAY = 0.5f;
  if (!known.club || known.club->id != data.clubId) return;
  // The loss takes effect at once; only the alert waits the half second.
  Lose();
  InvokeDelayedAction(DELAY, [] {
    SystemNotificationManager::GetInstance()->ShowOrKeep([] {
      AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                        GetString(StringKey::CLUB_FRAGMENT_OWNER_REMOVED_CLUB_MESSAGE));
    });
  });
}

void ClubManager::Lose() {
  SetMyClub(nullptr);
  SendEvent(EVENT_ME_KICKED);
}

// ---- What I have done with others

void ClubManager::HandleKicked(const KickPlayerFromClubRequest& request, const BaseResponse&) {
  AdminKickedPlayerFromClubData data;
  data.kickedUserId = request.userId;
  SendMediatorSocketData(data);
  KickPlayerClubChatRoomData fromChat;
  fromChat.userId = request.userId;
  SendChatSocketData(fromChat);
  // The answer carries no club, and the known one still lists the kicked player.
  SendGetMyClubRequest();
}

// Counts down before the servers have replied. Success and failure both lead to a new look at the
// club, whose own requests then set the count.
void ClubManager::SendAnswer(const ClubRequest& clubRequest, AnswerStatus status) {
  Count(&User::unreadClubRequestCount, -1, EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED);
  auto request = std::make_shared<AnswerClubRequestRequest>();
  request->requestId = clubRequest.id;
  request->status = status;
  SendApiRequest(request);
}

// ---- What waits for me

void ClubManager::HandleInvitationAnswered(const AnswerClubInvitationRequest& request,
                                           const AnswerClubInvitationResponse& response) {
  // Accepted or rejected, the invitation no longer waits.
  Count(&User::unreadClubInvitationCount, -1, EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED);
  if (request.status == AnswerStatus::ACCEPT) Join(response.club);
}

// The member pointer picks which of the User's counts to change. It never falls below 0: at 0, a
// change of -1 leaves 0, though the event is still sent. A change of 0 sends none.
void ClubManager::Count(int User::* count, int change, const Event<>& event) {
  if (change == 0) return;
  UserManager::GetInstance()->UpdateUser([=](User& me) { me.*count = std::max(0, me.*count + change); });
  SendEvent(event);
}

// Turns the wanted value into a step for Count: from 3 to 5 is +2, and an equal value is 0, so no
// event. Logged out, it does nothing and doesn't read the user.
void ClubManager::SetCount(int User::* count, int value, const Event<>& event) {
  if (IsLoggedIn()) Count(count, value - GetUser()->*count, event);
}

// ---- Its badge

void ClubManager::HandleBadge(const BuyClubBadgeRequest& request, const BuyClubBadgeResponse& response) {
  if (!InventoryManager::IsThere()) return;
  // The currency that fell short is read from the request.
  if (!response.isPurchased) return InventoryManager::ShowInsufficientBalanceAlert(request.priceType);
  InventoryManager::GetInstance()->MergeInventory(response);
  SendEvent(InventoryManager::EVENT_RESOURCES_UPDATED);
  SendEvent(InventoryManager::EVENT_PRODUCT_REWARDED, ProductType::CLUB_BADGE);
}
