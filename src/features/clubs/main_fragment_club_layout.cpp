#include "features/clubs/main_fragment_club_layout.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/tools/string_key.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/club_manager.h"
#include "features/clubs/search_club_fragment.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/clubs/responses.h"
#include "model/known.h"

REGISTER(MainFragmentClubLayout, MainButton);

void MainFragmentClubLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  for (const auto* event : {&ClubManager::EVENT_UNREAD_CLUB_REQUEST_COUNT_CHANGED,
                            &ClubManager::EVENT_UNREAD_CLUB_INVITATION_COUNT_CHANGED,
                            &ClubManager::EVENT_UNREAD_CLUB_MAIL_COUNT_CHANGED})
    on(*event, &MainFragmentClubLayout::RefreshCount);
  on(ClubManager::EVENT_ME_JOINED, &MainFragmentClubLayout::Refresh);
  on(ClubManager::EVENT_ME_LEFT, &MainFragmentClubLayout::Refresh);
  on(ClubManager::EVENT_ME_KICKED, &MainFragmentClubLayout::Refresh);
  on(AddressableManager::EVENT_DOWNLOAD_FINISHED, &MainFragmentClubLayout::Refresh);
}

void MainFragmentClubLayout::SetListeners() {
  MainButton::SetListeners();
  SetOnClickAction([this] {
    if (GetClub()) return ClubFragment::Start(GetClub());
    StartFragment<SearchClubFragment>();
  });
}

void MainFragmentClubLayout::PrepareUi() {
  MainButton::PrepareUi();
  Refresh();
}

void MainFragmentClubLayout::OnResume() {
  MainButton::OnResume();
  Refresh();
  ClubManager::GetInstance()->LookWhetherLetIn();
}

void MainFragmentClubLayout::Refresh() {
  const Ref<Club>& club = GetClub();
  imgDefaultClubBadge->SetActive(!club);
  clubBadgeLayout->SetVisible(club != nullptr);
  if (club) clubBadgeLayout->SetData(club->GetClubBadge());
  SetText(club ? EscapeAllButColors(club->name) : GetString(StringKey::MAIN_FRAGMENT_CLUB));
  RefreshCount();
}

void MainFragmentClubLayout::RefreshCount() {
  const User* me = GetUser();
  if (!me) return;
  badgeView->SetCount(GetClub() ? me->unreadClubRequestCount + me->unreadClubNoticeCount
                                : me->unreadClubInvitationCount);
}
