/*
 * Declares the rows and lists in which clubs and invitations to clubs are shown. A list holds its
 * records by shared reference and builds an adapter on them, which makes rows of the layout type
 * it names. A row gets its record through SetData and keeps it for later refreshes. The searchable
 * list fits into its base by Ask and GiveUp, while the invitations have a plain Load.
 */
#pragma once

#include "engine/image.h"
#include "model/friends/types.h"
#include "net/latest_request.h"
#include "ui/groups/search_list_layout.h"
#include "ui/widgets/club_badge_layout.h"
#include "ui/widgets/default_button.h"

struct Club;
struct ClubInvitation;
struct GetClubInvitationResponse;

// A club in a list. A tap opens its page.
class ClubListItemLayout : public BaseListItemLayout {
 public:
  void SetListeners() override;
  void SetData(const Ref<Club>& club);

 private:
  void Refresh();

  Child<View> vThis{this, ""};
  Child<TextView> tvName{this, "Name"}, tvDescription{this, "Description"}, tvMember{this, "Member/Text"},
      tvTrophy{this, "Trophy/Text"}, tvRank{this, "Rank/Text"};
  Child<Image> imgFlag{this, "Flag"};
  Child<ClubBadgeLayout> clubBadgeLayout{this, "ClubBadgeLayout"};

  Ref<Club> mClub;
};

// The row of a club that has invited me.
class ClubInvitationListItemLayout final : public ClubListItemLayout {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  // Takes the invitation, not the club, so it hides the base's SetData and doesn't override it.
  void SetData(const Ref<ClubInvitation>& clubInvitation);

 private:
  void RefreshAnswer();
  void Answer(AnswerStatus status);

  Child<View> btnAccept{this, "AcceptButton"}, btnReject{this, "RejectButton"};
  Child<Node> tvAccepted{this, "Accepted"}, tvRejected{this, "Rejected"};

  Ref<ClubInvitation> mClubInvitation;
};

// Clubs worth joining, or those of a name.
class ClubListLayout final : public SearchListLayout {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Ask(const std::string& searchText, int offset, int limit) override;
  // Cancels the request alone; the clubs already listed stay.
  void GiveUp() override { mRequest.Cancel(); }
  void AddClubs(const List<Ref<Club>>& clubs);

  Child<DefaultButton> btnRefresh{this, "RefreshButton"};

  // Must stay declared above mAdapter: members are built in this order, and the adapter is built
  // from the list.
  List<Ref<Club>> mClubs;
  ListAdapter<ClubListItemLayout, Ref<Club>> mAdapter{mClubs, 200};
  LatestRequest mRequest;
};

class ClubInvitationListLayout final : public BaseLayout {
 public:
  void SetVisibility(bool isVisible);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  void Load();
  void HandleInvitations(const GetClubInvitationResponse& response);

  Child<RecyclerView> recyclerView{this, "List"};
  Child<Node> trEmpty{this, "Empty"};

  List<Ref<ClubInvitation>> mClubInvitations;
  ListAdapter<ClubInvitationListItemLayout, Ref<ClubInvitation>> mAdapter{mClubInvitations, 200};
};
