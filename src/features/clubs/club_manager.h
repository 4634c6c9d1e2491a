#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/friends/types.h"

struct AdminKickedPlayerFromClubData;
struct AnswerClubInvitationRequest;
struct AnswerClubInvitationResponse;
struct BaseResponse;
struct BuyClubBadgeRequest;
struct BuyClubBadgeResponse;
struct Club;
struct ClubNoticeData;
struct ClubRequest;
struct CreateClubResponse;
struct KickPlayerFromClubRequest;
struct LeaveClubResponse;
struct OwnerRemovedClubData;
struct UpdateClubResponse;
struct User;

// The player's own club, and what waits for them in clubs. It hears the answers before the screens do, which so find the club
// as it is. What the servers have done it passes on to the others whom it concerns: the mediator and the chat tell them.
class ClubManager final : public BaseManager<ClubManager>, public MediatorSocketListener {
 public:
  static inline const Event<Ref<Club>> EVENT_ME_JOINED;
  static inline const Event<Ref<Club>> EVENT_ME_LEFT;
  static inline const Event<> EVENT_ME_KICKED;  // or the club is gone for another reason than mine
  static inline const Event<Ref<Club>> EVENT_CLUB_REMOVED;  // by my leaving it; before EVENT_ME_LEFT
  static inline const Event<> EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED;
  static inline const Event<> EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED;
  static inline const Event<> EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED;

  void SetMyClub(const Ref<Club>& club);
  void SendGetMyClubRequest();
  void LookWhetherLetIn();  // when there is anything to wait for
  void SendAnswer(const ClubRequest& clubRequest, AnswerStatus status);

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;

 private:
  void TakeMyClub(const Ref<Club>& club);
  void Join(const Ref<Club>& club);
  void Lose();
  void HandleCreated(const CreateClubResponse& response);
  void HandleLeft(const LeaveClubResponse& response);
  void HandleUpdated(const UpdateClubResponse& response);
  void CountRequests();
  void HandleInvitationAnswered(const AnswerClubInvitationRequest& request,
                                const AnswerClubInvitationResponse& response);
  void HandleKicked(const KickPlayerFromClubRequest& request, const BaseResponse& response);
  void HandleMeKicked(const AdminKickedPlayerFromClubData& data);
  void HandleRemoved(const OwnerRemovedClubData& data);
  void HandleBadge(const BuyClubBadgeRequest& request, const BuyClubBadgeResponse& response);
  void Count(int User::* count, int change, const Event<>& event);
  void SetCount(int User::* count, int value, const Event<>& event);

  bool mIsAskingToJoin = false;
};
