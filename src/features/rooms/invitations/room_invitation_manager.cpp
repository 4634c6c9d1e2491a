/*
 * Sends invitations, shows those that arrive and takes an accepted one through to its answer.
 * Arriving ones go to InvitationDialog if the screen allows it; otherwise mIsOneMissed makes the
 * main activity fetch them when it resumes. An accepted one is kept in a waiting field while the
 * present room is left or the main activity opens. Then the first fitting callback, a leaving,
 * MainFragment's start or RoomsFragment's resume, sends it and empties the field, so that later
 * callbacks send nothing.
 */
#include "features/rooms/invitations/room_invitation_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "features/account/login_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/notices/push_notification_manager.h"
#include "features/party/party_manager.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/rooms/invitations/invitation_dialog.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/mediator_socket_types.h"
#include "model/notices/records.h"
#include "model/party/messages.h"
#include "model/rooms/lobby_messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/activity_stack_manager.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/toast.h"

REGISTER_MANAGER(RoomInvitationManager);

// ---- Inviting others

bool RoomInvitationManager::InviteToParty(int playerId, int level) {
  // Needs a party: callers check for it before.
  const Party& party = *GetParty();
  if (!party.IsLevelOkForInvitation(level)) {
    Toast::Show(GetString(StringKey::MAIN_FRAGMENT_PARTY_INVITATION_LEVEL_MESSAGE,
                          party.GetMinInvitationLevel(), party.GetMaxInvitationLevel()));
    return false;
  }
  SendPartyInvitationRequest(playerId);
  return true;
}

// Doesn't look at the level; InviteToParty does that first.
void RoomInvitationManager::SendPartyInvitationRequest(int playerId) {
  SendEvent(EVENT_PARTY_INVITATION_SENT_TO_USER);
  SendPartyInvitationData data;
  data.receiverPlayerId = playerId;
  SendMediatorSocketData(data);
}

void RoomInvitationManager::SendLobbyInvitationRequest(int playerId) {
  // Tells that the invitation is being sent, not that it has arrived.
  SendEvent(EVENT_LOBBY_INVITATION_SENT_TO_USER);
  SendLobbyInvitationData data;
  data.receiverPlayerId = playerId;
  SendMediatorSocketData(data);
}

// ---- Being invited

void RoomInvitationManager::Hear(Ears& on) {
  on([this](const PartyInvitationReceivedData& data) { HandleReceived(data); });
  on([this](const LobbyInvitationReceivedData& data) { HandleReceived(data); });
  // Chosen by its argument: it runs when the answer about my active rooms comes.
  on(&RoomInvitationManager::FetchInvitations);
  on([this](const GetMyPartyInvitationsResponseData& data) { ShowWaiting(data); });
  on([this](const GetMyLobbyInvitationsResponseData& data) { ShowWaiting(data); });
  on(LoginManager::EVENT_LOGGED_OUT, [this] {
    // The next account must not inherit the mute. The timer is cancelled as well, or it could end
    // a mute that was begun after the next login.
    CancelDelayedAction({this, &RoomInvitationManager::Unmute});
    Unmute();
  });
}

namespace {

// The screens on which the dialog may appear.
bool IsAvailable() {
  return BaseUtilityController::IsCurrentActivity(ActivityType::MAIN) ||
         BaseUtilityController::IsCurrentActivity(ActivityType::INPUT_SETTINGS);
}

// The one that the player has come for is seen first; the others keep their order.
template <class Invitation, class Push>
void MoveToFront(List<Ref<Invitation>>& invitations, const Ref<Push>& push, Text Invitation::* room,
                 Text Push::* wanted) {
  if (!push) return;
  // The push names the room, not the invitation, so rooms are compared. If none fits, the order
  // stays.
  const auto found = std::ranges::find_if(
      invitations, [&](const Ref<Invitation>& one) { return one && (*one).*room == (*push).*wanted; });
  // With A, B, C and C wanted, this gives C, A, B.
  if (found != invitations.end()) std::rotate(invitations.begin(), found, found + 1);
}

}  // namespace

bool RoomInvitationManager::CanShow() {
  // Remembered until the main activity resumes, which then fetches what is waiting.
  if (!IsAvailable()) mIsOneMissed = true;
  return IsAvailable();
}

void RoomInvitationManager::HandleReceived(const PartyInvitationReceivedData& data) {
  // A message without an invitation is dropped first, so it doesn't count as missed. The screen is
  // checked before the mute: an invitation is turned down by the mute only where it could have
  // been shown.
  if (!data.partyInvitation || !CanShow()) return;
  if (mIsInvitationsMuted) return SendRejectPartyInvitationData(data.partyInvitation->id);
  InvitationDialog::Show(*GetCurrentActivity(), List<Ref<PartyInvitation>>{data.partyInvitation});
}

void RoomInvitationManager::HandleReceived(const LobbyInvitationReceivedData& data) {
  if (!data.lobbyInvitation || !CanShow()) return;
  if (mIsInvitationsMuted) return SendRejectLobbyInvitationData(data.lobbyInvitation->id);
  InvitationDialog::Show(*GetCurrentActivity(), List<Ref<LobbyInvitation>>{data.lobbyInvitation});
}

void RoomInvitationManager::FetchInvitations(const GetMyActiveLobbyResponseData& data) {
  // Who is in a room already isn't shown the waiting invitations.
  if (data.rankedLobby || data.party || data.lobby) return;
  // Before the requests, as their answers are ordered by the push that is remembered here.
  CheckWaitingPushNotification();
  SendGetInvitations();
}

void RoomInvitationManager::SendGetInvitations() {
  SendMediatorSocketData(MediatorSocketDataType::GET_MY_LOBBY_INVITATION_REQUEST);
  SendMediatorSocketData(MediatorSocketDataType::GET_MY_PARTY_INVITATION_REQUEST);
}

void RoomInvitationManager::CheckWaitingPushNotification() {
  const Ref<BasePushNotification> push = PushNotificationManager::GetInstance()->GetWaitingPushNotification();
  // The cast gives null for another kind of push or for none, so at most one of the two fields
  // changes, and an earlier push is kept.
  if (auto lobby = std::dynamic_pointer_cast<LobbyInvitationPush>(push))
    mWaitingLobbyInvitationPushNotification = lobby;
  if (auto party = std::dynamic_pointer_cast<PartyInvitationPush>(push))
    mWaitingPartyInvitationPushNotification = party;
}

void RoomInvitationManager::ShowWaiting(const GetMyLobbyInvitationsResponseData& data) {
  if (data.lobbyInvitations.IsNull() || !IsAvailable()) return;
  List<Ref<LobbyInvitation>> invitations = data.lobbyInvitations;
  // Taken out on use, so it brings only one answer's invitation to the front. If the screen didn't
  // allow showing, the return above leaves it for the next answer. An empty list gets through to
  // Show, which opens nothing for it.
  MoveToFront(invitations, std::exchange(mWaitingLobbyInvitationPushNotification, nullptr),
              &LobbyInvitation::lobbyId, &LobbyInvitationPush::lobbyId);
  InvitationDialog::Show(*GetCurrentActivity(), invitations);
}

void RoomInvitationManager::ShowWaiting(const GetMyPartyInvitationsResponseData& data) {
  if (data.partyInvitations.IsNull() || !IsAvailable()) return;
  List<Ref<PartyInvitation>> invitations = data.partyInvitations;
  MoveToFront(invitations, std::exchange(mWaitingPartyInvitationPushNotification, nullptr),
              &PartyInvitation::partyId, &PartyInvitationPush::partyId);
  InvitationDialog::Show(*GetCurrentActivity(), invitations);
}

// ---- Accepting

// We have come together on another way.
static bool IsWithMe(const Ref<Player>& sender) {
  return sender && ((known.party && known.party->GetPlayerById(sender->id)) ||
                    (known.lobby && known.lobby->GetPlayerById(sender->id)));
}

void RoomInvitationManager::AcceptInvitation(const Ref<PartyInvitation>& partyInvitation,
                                             const Ref<LobbyInvitation>& lobbyInvitation) {
  // One of the two must be given, as the lobby's is read whenever the party's is null. If the
  // sender is in my room already, nothing is kept or sent. Without a sender, accepting goes on.
  if (IsWithMe(partyInvitation ? partyInvitation->senderPlayer : lobbyInvitation->senderPlayer)) return;
  // Kept before leaving, because the answer is sent from the callbacks that follow. The field of
  // the other kind becomes null, so a newer acceptance replaces an older one that still waits.
  mWaitingPartyInvitation = partyInvitation;
  mWaitingLobbyInvitation = lobbyInvitation;
  const RoomType roomType = GetRoomType();
  // Both flags are set anew each time, so one left from an earlier acceptance can't set off the
  // sending.
  mIsWaitingToLeaveParty = roomType == RoomType::RANKED;
  mIsWaitingToLeaveLobby = roomType == RoomType::LOBBY;
  if (mIsWaitingToLeaveParty) return PartyManager::GetInstance()->LeaveFromParty(nullptr);
  if (mIsWaitingToLeaveLobby) return LobbyManager::GetInstance()->LeaveFromLobby(nullptr);
  // A public room isn't left for it: the invitation stays in its field until MainFragment starts
  // or RoomsFragment resumes.
  if (roomType == RoomType::PUBLIC) return;
  if (IsCurrentActivity(ActivityType::MAIN)) return SendAcceptWaitingInvitationData();
  // From any other screen the main activity is opened, and the start of its MainFragment sends the
  // answer.
  StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
}

void RoomInvitationManager::OnPartyMeLeft() { GoOnAfterLeaving(mIsWaitingToLeaveParty); }
void RoomInvitationManager::OnLobbyMeLeft() { GoOnAfterLeaving(mIsWaitingToLeaveLobby); }

// The lobby's page gives way to the rooms', whose coming sends it then.
void RoomInvitationManager::GoOnAfterLeaving(bool& isWaiting) {
  // The rooms are also left for other reasons; then the flag is false and nothing happens. It is a
  // reference to the member, so this clears the flag itself and one acceptance goes on only once.
  if (!std::exchange(isWaiting, false)) return;
  // From the input settings it takes the way over MainFragment's start, as in AcceptInvitation.
  if (IsCurrentActivity(ActivityType::INPUT_SETTINGS))
    StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
  else if (IsCurrentActivity(ActivityType::MAIN) && !dynamic_cast<LobbyFragment*>(GetCurrentFragment()))
    SendAcceptWaitingInvitationData();
}

void RoomInvitationManager::OnAControllerStart(BaseController& baseController) {
  // Does nothing unless an accepted invitation waits.
  if (dynamic_cast<MainFragment*>(&baseController)) SendAcceptWaitingInvitationData();
  if (BaseActivity::TypeOf(baseController) == ActivityType::MAIN) mIsOneMissed = false;  // it asks by itself
}

void RoomInvitationManager::OnAControllerResume(BaseController& baseController) {
  if (dynamic_cast<RoomsFragment*>(&baseController)) SendAcceptWaitingInvitationData();
  const bool isMain = BaseActivity::TypeOf(baseController) == ActivityType::MAIN;
  // The flag is emptied only if it is the main activity that resumes, since the second half isn't
  // evaluated otherwise. The resume of a fragment would else use it up without a request.
  if (isMain && std::exchange(mIsOneMissed, false)) SendGetInvitations();
}

void RoomInvitationManager::SendAcceptWaitingInvitationData() {
  // Both fields are emptied before anything is sent, so when several callbacks come one after the
  // other, only the first sends an answer.
  const Ref<PartyInvitation> party = std::exchange(mWaitingPartyInvitation, nullptr);
  const Ref<LobbyInvitation> lobby = std::exchange(mWaitingLobbyInvitation, nullptr);
  if (party)
    AnswerParty(party->id, true);
  else if (lobby)
    AnswerLobby(lobby->id, true);
}

void RoomInvitationManager::AnswerParty(const Text& invitationId, bool isAccept) {
  AnswerToPartyInvitationData data;
  data.partyInvitationId = invitationId;
  data.isAccept = isAccept;
  SendMediatorSocketData(data);
}

void RoomInvitationManager::AnswerLobby(const Text& invitationId, bool isAccept) {
  AnswerToLobbyInvitationData data;
  data.lobbyInvitationId = invitationId;
  data.isAccept = isAccept;
  SendMediatorSocketData(data);
}

// Until Unmute, which comes after the set time or at logout, HandleReceived answers new
// invitations with a rejection, those into lobbies as well as those into parties.
void RoomInvitationManager::MuteInvitations() {
  mIsInvitationsMuted = true;
  InvokeDelayedAction(PARTY_INVITATION_MUTE_TIME, {this, &RoomInvitationManager::Unmute});
}
