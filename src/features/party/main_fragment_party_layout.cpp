#include "features/party/main_fragment_party_layout.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/party/party_manager.h"
#include "features/party/party_match_starting_layout.h"
#include "features/party/versus_dialog.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/rooms/invitations/invite_dialog.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/fx.h"

REGISTER(MainFragmentPartyLayout, BaseLayout);

void MainFragmentPartyLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  // Nothing else tells of a party that is no more.
  on([this](const GetMyActiveLobbyResponseData&) { Refresh(); });
}

void MainFragmentPartyLayout::SetListeners() {
  BaseLayout::SetListeners();
  for (auto* button : {&btnPlay, &btnReady}) {
    (*button)->SetOnClickAction([this] {
      mTapGuard.Start();
      PartyManager::GetInstance()->Play();
    });
  }
  for (auto* button : {&btnUnready, &btnCancel})
    (*button)->SetOnClickAction({this, &MainFragmentPartyLayout::CallOff});
  btnLeaveTeam->SetOnClickAction({this, &MainFragmentPartyLayout::ShowLeaveAlert});
  btnRooms->SetOnClickAction(OpenRooms);
  for (auto* slot : {&vSlot1, &vSlot2, &vSlot4})
    (*slot)->SetOnClickAction([this] { InviteDialog::Show(*GetActivity()); });
}

// These buttons appear under the finger that has just started the search.
void MainFragmentPartyLayout::CallOff() {
  if (!mTapGuard.IsSecondTap()) PartyManager::GetInstance()->SendUnready();
}

void MainFragmentPartyLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  Tween::Scale(*trPlay, 1.04f, 0.8f).Ease(Ease::IN_OUT_SINE).Loops(Tween::ENDLESS, Tween::YOYO);
}

void MainFragmentPartyLayout::OnResume() {
  BaseLayout::OnResume();
  Refresh();
}

bool MainFragmentPartyLayout::IsWithOthers() {
  const Ref<Party> party = GetParty();
  return party && party->GetOtherPlayer(0);
}

void MainFragmentPartyLayout::Refresh() {
  const Ref<Party> party = GetParty();
  MainFragmentCharacterLayout* const places[] = {&*characterLayout4, &*characterLayout2, &*characterLayout1};
  for (int i = 0; i < 3; i++) {
    MainFragmentCharacterLayout& place = *places[i];
    const Ref<Player> player = party ? party->GetOtherPlayer(i) : nullptr;
    const bool isNew = player && !place.GetNode().IsActive();
    place.SetVisible(player != nullptr);
    if (player) place.SetPlayer(player);
    if (isNew) Fx::Open(place.GetNode(), 0.5f, place.GetScale());
  }
  // The next free place is offered to a friend.
  View* const slots[] = {&*vSlot4, &*vSlot2, &*vSlot1};
  for (int i = 0; i < 3; i++) {
    const bool isNext = i == 0 || (party && party->GetOtherPlayer(i - 1));
    slots[i]->SetVisible(isNext && !places[i]->GetNode().IsActive());
  }

  // A party that is left in the middle of its search tells its former member nothing more of it.
  if (!party) mIsSearching = false;
  const Ref<Player> me = party ? party->GetMyPlayer() : nullptr;
  const bool isReady = me && me->isReady;
  characterLayoutMe->SetReady(isReady);
  const bool isWithOthers = IsWithOthers();
  btnPlay->SetVisible(!mIsSearching && !isWithOthers);
  btnRooms->SetVisible(!mIsSearching && !isWithOthers);
  btnReady->SetVisible(!mIsSearching && isWithOthers && !isReady);
  btnUnready->SetVisible(!mIsSearching && isWithOthers && isReady);
  btnLeaveTeam->SetVisible(!mIsSearching && isWithOthers);
  btnCancel->SetVisible(mIsSearching);
}

void MainFragmentPartyLayout::SetSearching(bool isSearching) {
  mIsSearching = isSearching;
  Refresh();
}

void MainFragmentPartyLayout::ShowLeaveAlert() {
  AlertDialog::Show(GetActivity(), GetString(StringKey::MAIN_FRAGMENT_LEAVE_PARTY_ALERT_TITLE),
                    GetString(StringKey::MAIN_FRAGMENT_LEAVE_PARTY_ALERT_MESSAGE))
      .SetPositiveButton(GetString(StringKey::MAIN_FRAGMENT_LEAVE_PARTY_ALERT_LEAVE_BUTTON),
                         [] { PartyManager::GetInstance()->LeaveFromParty(nullptr); })
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO));
}

// A party of one ends with the search for other rooms.
void MainFragmentPartyLayout::OpenRooms() {
  if (!GetParty()) return RoomsFragment::Start();
  PartyManager::GetInstance()->LeaveFromParty(
      [](const LeaveFromPartyResponseData&) { RoomsFragment::Start(); });
}

// During the search the key calls that off, see MainFragment.
bool MainFragmentPartyLayout::OnBackPress() {
  if (PartyMatchStartingLayout::IsVisible() || !IsWithOthers()) return false;
  ShowLeaveAlert();
  return true;
}

// ---- What becomes of the party

void MainFragmentPartyLayout::OnPartyCreated(const Ref<Party>&) { Refresh(); }
void MainFragmentPartyLayout::OnPartyMeJoined(const Ref<Party>&) { Refresh(); }
void MainFragmentPartyLayout::OnPartyMeLeft() { Refresh(); }
void MainFragmentPartyLayout::OnPartyPlayerJoined(const Ref<Player>&) { Refresh(); }
void MainFragmentPartyLayout::OnPartyPlayerLeft(const Ref<Party>&, const Ref<Player>&) { Refresh(); }
void MainFragmentPartyLayout::OnPartyPlayerKicked(const Ref<Player>&) { Refresh(); }
void MainFragmentPartyLayout::OnPartyPlayerReady(const Ref<Player>&) { Refresh(); }

// ---- The search for a match. It needs everybody to be ready

void MainFragmentPartyLayout::OnPartyPlayerUnready(const Ref<Player>&) { SetSearching(false); }
void MainFragmentPartyLayout::OnPartyMatchMakingStarted() { SetSearching(true); }
void MainFragmentPartyLayout::OnPartyMatchMakingCanceled() { SetSearching(false); }
void MainFragmentPartyLayout::OnRankedLobbySomePlayersCouldNotConnectToGameServer() { SetSearching(false); }
void MainFragmentPartyLayout::OnRankedLobbyMatchFailed() { SetSearching(false); }

// No button comes back in the moment before the match.
void MainFragmentPartyLayout::OnAControllerStart(BaseController& baseController) {
  if (!dynamic_cast<VersusDialog*>(&baseController)) return;
  mIsSearching = false;
  btnCancel->SetVisible(false);
}
