#pragma once

#include "engine/image.h"
#include "features/clubs/club_members.h"
#include "ui/base_dialog.h"
#include "ui/base_fragment.h"
#include "ui/recycler_view.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/club_badge_layout.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/tab_view.h"

struct ChangeClubBadgeResponse;
struct GetClubRequest;
struct GetClubResponse;
struct JoinClubRequest;
struct JoinClubRequestRequest;

// A club's page. It is mine or another; what it offers depends on what I am there. It opens with what is known of the club, and
// shows it when the servers have told all.
class ClubFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  static void Start(const Ref<Club>& club, int flags = 0);

  void SetData(const Ref<Club>& club) { mClub = club; }  // before it starts
  const Ref<Club>& GetData() const { return mClub; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  bool OnBackPress() override;
  void OnTabSelect(int index) override;

 private:
  void SendGetClubRequest();
  void TakeMine();  // the page is of my club: shows it as it is now
  void HandleClub(const GetClubRequest& request, const GetClubResponse& response);
  void HandleBadge(const ChangeClubBadgeResponse& response);
  void HandleLeft(const Ref<Club>& club);
  void HandleRemoved(const Ref<Club>& club);

  void Refresh();
  void ShowFacts();
  void ShowLists();
  void ShowActions();
  void RefreshMailCount();

  void Leave(bool isAgreed);
  void LeaveOrAsk();
  void Join();
  void OpenBadgeEditor();

  Child<TabView> tabView{this, "Tab"};
  Child<Node> trContent{this, "Content"};
  Child<TextView> tvName{this, "Name"}, tvDescription{this, "Description"},
      tvMemberCount{this, "MemberCount"};
  Child<Image> imgFlag{this, "Flag"};
  Child<ClubBadgeLayout> clubBadgeLayout{this, "ClubBadgeLayout"};
  Child<TextView> tvTrophy{this, "Facts/Trophy/Text"}, tvRank{this, "Facts/Rank/Text"},
      tvRequiredTrophy{this, "Facts/RequiredTrophy/Text"}, tvType{this, "Facts/Type/Text"};
  Child<Node> imgEditClubBadge{this, "EditMark"};
  Child<DefaultButton> btnSettings{this, "SettingsButton"}, btnMails{this, "MailsButton"},
      btnOtherClubs{this, "OtherClubsButton"}, btnLeave{this, "LeaveButton"}, btnJoin{this, "JoinButton"};
  Child<BadgeView> bvMails{this, "MailsButton/BadgeView"}, bvRequests{this, "Tab/Requests/BadgeView"};
  Child<TextView> tvMembersTab{this, "Tab/Members/Text"};
  Child<Node> tvRequestSentMessage{this, "RequestSent"}, tvRequestsEmptyListMessage{this, "NoRequests"};
  Child<RecyclerView> rvMembers{this, "MemberList"}, rvRequests{this, "RequestList"};

  Ref<Club> mClub;
  List<Ref<ClubMember>> mMembers;
  List<Ref<ClubRequest>> mRequests;
  ListAdapter<ClubMemberListItemLayout, Ref<ClubMember>> mMemberAdapter{mMembers, 200};
  ListAdapter<ClubRequestListItemLayout, Ref<ClubRequest>> mRequestAdapter{mRequests, 200};
  Ref<GetClubRequest> mLeaveCheck;  // how the club is when I want to leave it
  bool mIsLeaveAgreed = false;      // as long as nobody else loses it by that
};

// The same page over a dialog that stays open.
class ClubDialog final : public BaseDialog {
 public:
  static void Show(const Ref<Club>& club);
};
