#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct GetMyActiveLobbyResponseData;
struct GetMyLobbyInvitationsResponseData;
struct GetMyPartyInvitationsResponseData;
struct LobbyInvitation;
struct LobbyInvitationPush;
struct LobbyInvitationReceivedData;
struct PartyInvitation;
struct PartyInvitationPush;
struct PartyInvitationReceivedData;

// Invitations into a party or a lobby.
//
// What arrives on the main screen or on the controls' practice pitch is shown (InvitationDialog). In a match or a replay it is
// neither shown nor answered: the mediator keeps it, and tells it again when the main screen opens. Who is in no room asks for
// it then, as after a replay; one whose push message the player has tapped comes first.
//
// An acceptance is sent once, and only when the player
//   1. has left the party or lobby that they were in;
//   2. is on the main screen, and no longer on the page of that lobby.
// The mediator answers by letting them in.
class RoomInvitationManager final : public BaseManager<RoomInvitationManager>,
                                    public LifecycleListener,
                                    public LobbyListener,
                                    public PartyListener {
 public:
  static inline const Event<> EVENT_LOBBY_INVITATION_SENT_TO_USER, EVENT_PARTY_INVITATION_SENT_TO_USER;
  static constexpr int PARTY_INVITATION_MUTE_TIME = 1800;  // seconds, of both kinds

  // Into the party that I'm in. False when it takes no such level, of which the player is told.
  bool InviteToParty(int playerId, int level);
  void SendPartyInvitationRequest(int playerId);
  void SendLobbyInvitationRequest(int playerId);

  void AcceptInvitation(const Ref<PartyInvitation>& partyInvitation,
                        const Ref<LobbyInvitation>& lobbyInvitation);
  void SendRejectPartyInvitationData(const Text& invitationId) { AnswerParty(invitationId, false); }
  void SendRejectLobbyInvitationData(const Text& invitationId) { AnswerLobby(invitationId, false); }
  void MuteInvitations();  // the next ones are rejected unseen

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerResume(BaseController& baseController) override;
  void OnLobbyMeLeft() override;
  void OnPartyMeLeft() override;

 private:
  void HandleReceived(const PartyInvitationReceivedData& data);
  void HandleReceived(const LobbyInvitationReceivedData& data);
  void FetchInvitations(const GetMyActiveLobbyResponseData& data);
  bool CanShow();  // one that has come just now; else it is missed
  static void SendGetInvitations();
  void ShowWaiting(const GetMyPartyInvitationsResponseData& data);
  void ShowWaiting(const GetMyLobbyInvitationsResponseData& data);
  void CheckWaitingPushNotification();
  void GoOnAfterLeaving(bool& isWaiting);
  void SendAcceptWaitingInvitationData();
  static void AnswerParty(const Text& invitationId, bool isAccept);
  static void AnswerLobby(const Text& invitationId, bool isAccept);
  void Unmute() { mIsInvitationsMuted = false; }

  Ref<LobbyInvitationPush> mWaitingLobbyInvitationPushNotification;
  Ref<PartyInvitationPush> mWaitingPartyInvitationPushNotification;
  Ref<PartyInvitation> mWaitingPartyInvitation;  // accepted, but not sent yet; like the next
  Ref<LobbyInvitation> mWaitingLobbyInvitation;
  bool mIsWaitingToLeaveParty = false, mIsWaitingToLeaveLobby = false;
  bool mIsInvitationsMuted = false;
  bool mIsOneMissed = false;  // since the main screen was left
};
