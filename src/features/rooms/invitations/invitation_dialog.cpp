/*
 * Shows invitations in one shared dialog, a single one at a time. Show puts them into a queue for
 * each kind, and ShowNext moves the next one into the matching current field and fills the panel.
 * Reject shrinks the panel and then calls ShowNext again, which hides the dialog when both queues
 * are empty; Accept passes the invitation on and hides it at once. While the panel shrinks, both
 * current fields are null.
 */
#include "features/rooms/invitations/invitation_dialog.h"

#include <algorithm>

#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/rooms/browser/room_entry.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "ui/base_activity.h"
#include "ui/widgets/club_label.h"

REGISTER(InvitationDialog, BaseDialog);

namespace {

constexpr float SCALE_SECONDS = 0.2f;

// From a queue. Null when it is empty.
template <class Invitation>
Ref<Invitation> TakeFirst(std::vector<Ref<Invitation>>& invitations) {
  if (invitations.empty()) return nullptr;
  // Held by a reference of its own, since erasing removes the queue's.
  Ref<Invitation> first = invitations.front();
  invitations.erase(invitations.begin());
  return first;
}

// Without an ad, too: a friend is waiting.
void AcceptAfterAd(const Ref<LobbyInvitation>& lobby) {
  // Keeps the invitation itself, not the dialog, which Accept hides without waiting for the ad.
  const Action accept = [lobby] { RoomInvitationManager::GetInstance()->AcceptInvitation(nullptr, lobby); };
  AdManager::GetInstance()->ShowInterstitial(accept, accept, AdTag::JOIN_LOBBY, false);
}

// Without a sender there is nobody to show. An open one may be told again.
template <class Invitation>
void Append(std::vector<Ref<Invitation>>& queue, const Ref<Invitation>& current,
            const List<Ref<Invitation>>& invitations) {
  for (const Ref<Invitation>& invitation : invitations) {
    // Compares ids, as the same invitation may come as another object. The current one may be
    // null, and the new one is checked for null before this is called.
    auto isSame = [&](const Ref<Invitation>& other) { return other && other->id == invitation->id; };
    if (invitation && invitation->senderPlayer && !isSame(current) && std::ranges::none_of(queue, isSame))
      queue.push_back(invitation);
  }
}

}  // namespace

InvitationDialog& InvitationDialog::Get(BaseActivity& activity) {
  if (!sInstance || sInstance->IsDestroyed()) {
    sInstance = CreateDialog<InvitationDialog>(&activity);
    sInstance->SetCancelable(false);
  }
  return *sInstance;
}

void InvitationDialog::Show(BaseActivity& activity, const List<Ref<PartyInvitation>>& partyInvitations) {
  if (partyInvitations.empty()) return;
  InvitationDialog& dialog = Get(activity);
  // The queue is filled after the dialog is made, so PrepareUi has to run later: its ShowNext
  // would hide a dialog with empty queues. This is also what happens if Append leaves out all of
  // them.
  Append(dialog.mPartyInvitations, dialog.mCurrentPartyInvitation, partyInvitations);
}

void InvitationDialog::Show(BaseActivity& activity, const List<Ref<LobbyInvitation>>& lobbyInvitations) {
  if (lobbyInvitations.empty()) return;
  InvitationDialog& dialog = Get(activity);
  Append(dialog.mLobbyInvitations, dialog.mCurrentLobbyInvitation, lobbyInvitations);
}

void InvitationDialog::SetListeners() {
  BaseDialog::SetListeners();
  cbMute->SetListener(this);
  btnAccept->SetOnClickAction({this, &InvitationDialog::Accept});
  btnReject->SetOnClickAction({this, &InvitationDialog::Reject});
}

void InvitationDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  // The first panel grows from nothing, just as later ones do after a rejection.
  trPanel->SetScale(0);
  ShowNext();
}

void InvitationDialog::ShowNext() {
  mCurrentPartyInvitation = TakeFirst(mPartyInvitations);
  // Taken only if there is no party invitation; otherwise the lobby's would leave its queue
  // without being shown.
  mCurrentLobbyInvitation = mCurrentPartyInvitation ? nullptr : TakeFirst(mLobbyInvitations);
  if (mCurrentPartyInvitation)
    ShowSender(StringKey::INVITATION_DIALOG_TITLE_PARTY, mCurrentPartyInvitation->senderPlayer);
  else if (mCurrentLobbyInvitation)
    ShowSender(StringKey::INVITATION_DIALOG_TITLE_LOBBY, mCurrentLobbyInvitation->senderPlayer);
  else
    Hide();
}

void InvitationDialog::ShowSender(const char* titleKey, const Ref<Player>& sender) {
  tvTitle->SetString(titleKey);
  playerCard->SetPlayer(sender, nullptr);
  ShowClub(*tvClub, sender->GetClubName());
  // The dialog is used again for the next invitation: a box ticked for the last one would keep the
  // accept button disabled.
  cbMute->SetChecked(false);
  btnAccept->SetEnable(true);
  Tween::Scale(*trPanel, 1, SCALE_SECONDS).Ease(Ease::OUT_BACK);
}

void InvitationDialog::Accept() {
  const Ref<LobbyInvitation> lobby = mCurrentLobbyInvitation;
  if (mCurrentPartyInvitation)
    RoomInvitationManager::GetInstance()->AcceptInvitation(mCurrentPartyInvitation, nullptr);
  else if (lobby && lobby->GetMapMode() == MapMode::UNKNOWN)
    RoomEntry::ShowUnknownModeAlert();
  else if (lobby)
    AcceptAfterAd(lobby);
  Hide();
}

void InvitationDialog::Reject() {
  RoomInvitationManager& manager = *RoomInvitationManager::GetInstance();
  // Emptying the field as it is read makes a second tap during the shrinking harmless: it finds
  // neither invitation, so it sends no second answer and skips nobody in the queue.
  if (const auto party = std::exchange(mCurrentPartyInvitation, nullptr))
    manager.SendRejectPartyInvitationData(party->id);
  else if (const auto lobby = std::exchange(mCurrentLobbyInvitation, nullptr))
    manager.SendRejectLobbyInvitationData(lobby->id);
  else
    return;  // the next one is on its way
  // Read before ShowNext clears the box. Invitations already in the queue are still shown; the
  // mute concerns those that arrive later.
  if (cbMute->IsChecked()) manager.MuteInvitations();
  // The next sender is filled in only when the panel has shrunk to nothing, so the change isn't
  // seen.
  Tween::Scale(*trPanel, 0, SCALE_SECONDS).Ease(Ease::OUT_QUAD).OnComplete([this] { ShowNext(); });
}
