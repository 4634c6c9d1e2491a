#include "features/clubs/search_club_fragment.h"

#include "core/controller/ears.h"
#include "features/clubs/club_manager.h"
#include "features/clubs/create_club_dialog.h"
#include "model/account/user_records.h"
#include "model/clubs/responses.h"
#include "model/known.h"
#include "ui/base_activity.h"

REGISTER(SearchClubFragment, BaseFragment);

void SearchClubFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(ClubManager::EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED, &SearchClubFragment::RefreshInvitationCount);
  on([this](const CreateClubResponse& response) {
    if (!response.isNotEnoughBalance) Finish();
  });
}

void SearchClubFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnCreate->SetOnClickAction([this] {
    GetClub() ? CreateClubDialog::ShowAlreadyMember() : CreateClubDialog::Show(*GetActivity(), false);
  });
}

void SearchClubFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  RefreshInvitationCount();
  tabView->SetSelectedIndex(0);
}

void SearchClubFragment::OnTabSelect(int index) {
  clubListLayout->SetVisibility(index == 0);
  invitationListLayout->SetVisibility(index == 1);
}

void SearchClubFragment::RefreshInvitationCount() {
  bvInvitations->SetCount(IsLoggedIn() ? GetUser()->unreadClubInvitationCount : 0);
}
