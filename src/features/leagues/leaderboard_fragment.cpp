#include "features/leagues/leaderboard_fragment.h"

#include <algorithm>

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "features/clubs/club_fragment.h"
#include "features/leagues/leaderboard_lists.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "ui/shown_username.h"
#include "ui/widgets/flag_icon.h"

REGISTER(LeaderboardFragment, BaseFragment);

namespace {

constexpr int TAB_PLAYERS = 0, TAB_CLUBS = 1, TAB_GOALS = 2;

template <class Request>
bool IsFirstPage(const ApiResponse& response) {
  auto request = std::dynamic_pointer_cast<Request>(response.GetRequest());
  return request && request->offset == 0;
}

// Whose place it is, a user or a club; null when nobody has it.
template <class Place, class Owner>
Owner FindOwner(const List<Ref<Place>>& places, Owner Place::* owner, int rank, bool isLocal) {
  auto found =
      std::ranges::find_if(places, [=](const auto& place) { return place->GetRank(isLocal) == rank; });
  return found != places.end() ? (**found).*owner : nullptr;
}

}  // namespace

void LeaderboardFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(&LeaderboardFragment::ShowBestPlayers);
  on(&LeaderboardFragment::ShowBestClubs);
  on(&LeaderboardFragment::ShowGoalKing);
}

void LeaderboardFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  tvWorld->SetOnClickAction([this] { SelectLocal(false); });
  tvLocal->SetOnClickAction([this] { SelectLocal(true); });
}

void LeaderboardFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  ClearPodiums();
  const Ref<Country> country = GetUser() ? GetUser()->GetCountry() : nullptr;
  tvLocal->SetText(country ? ToCapitalLocalized(country->name) : "");
  imgLocalFlag->GetNode().SetActive(country != nullptr);
  if (country) imgLocalFlag->SetSpriteName("AaFlagAtlas/" + country->flagName);
  RefreshHeaderSwitch();
  tabView->SetSelectedIndex(TAB_PLAYERS);
}

// Until the first page of the list that begins anew.
void LeaderboardFragment::ClearPodiums() {
  for (Node* podium : {trTopPlayers.Get(), trTopClubs.Get()}) {
    for (const char* place : {"1", "2", "3"}) podium->FindChild(place)->SetActive(false);
  }
  vGoalKing->SetVisible(false);
}

void LeaderboardFragment::OnTabSelect(int index) {
  ClearPodiums();
  Find<UserLeaderboardListLayout>("UserListLayout").SetVisibility(index == TAB_PLAYERS);
  Find<ClubLeaderboardListLayout>("ClubListLayout").SetVisibility(index == TAB_CLUBS);
  Find<GoalLeaderboardListLayout>("GoalListLayout").SetVisibility(index == TAB_GOALS);
  trTopPlayers->SetActive(index == TAB_PLAYERS);
  trTopClubs->SetActive(index == TAB_CLUBS);
  trGoalKing->SetActive(index == TAB_GOALS);
}

// ---- World or country

void LeaderboardFragment::SelectLocal(bool isLocal) {
  if (mIsLocalSelected == isLocal) return;
  mIsLocalSelected = isLocal;
  RefreshHeaderSwitch();
  ClearPodiums();
  SendEvent(EVENT_LOCAL_SELECTION_CHANGED, isLocal);
}

void LeaderboardFragment::RefreshHeaderSwitch() {
  const char *const CHOSEN = "#FFC924", *const OTHER = "#FFFFFF";
  tvWorld->SetColor(mIsLocalSelected ? OTHER : CHOSEN);
  tvLocal->SetColor(mIsLocalSelected ? CHOSEN : OTHER);
  trWorldUnselectedLayer->SetActive(mIsLocalSelected);
  trLocalUnselectedLayer->SetActive(!mIsLocalSelected);
  SetAnchoredPositionX(*trBottomArrow, mIsLocalSelected ? 550 : -550);
}

// ---- The best

void LeaderboardFragment::ShowBestPlayers(const GetUserLeaderboardResponse& response) {
  const bool isLocal = IsFirstPage<GetMyRegionUserLeaderboardRequest>(response);
  if (!isLocal && !IsFirstPage<GetAllRegionsUserLeaderboardRequest>(response)) return;
  for (int rank = 1; rank <= 3; rank++)
    ShowUser(Find<View>("TopPlayers/" + std::to_string(rank)),
             FindOwner(response.leaderboards, &UserLeaderboard::user, rank, isLocal));
}

void LeaderboardFragment::ShowBestClubs(const GetClubLeaderboardResponse& response) {
  const bool isLocal = IsFirstPage<GetMyRegionClubLeaderboardRequest>(response);
  if (!isLocal && !IsFirstPage<GetAllRegionsClubLeaderboardRequest>(response)) return;
  for (int rank = 1; rank <= 3; rank++)
    ShowClub(Find<View>("TopClubs/" + std::to_string(rank)),
             FindOwner(response.clubLeaderboards, &ClubLeaderboard::club, rank, isLocal));
}

void LeaderboardFragment::ShowGoalKing(const GetGoalLeaderboardResponse& response) {
  const bool isLocal = IsFirstPage<GetMyRegionGoalLeaderboardRequest>(response);
  if (!isLocal && !IsFirstPage<GetAllRegionsGoalLeaderboardRequest>(response)) return;
  const Ref<User> king = FindOwner(response.goalLeaderboards, &GoalLeaderboard::user, 1, isLocal);
  ShowUser(*vGoalKing, king);
  if (!king) return;
  ShowFlag(*ViewUtils::Find<Image>(vGoalKing->GetNode(), "Username/Flag"), king->GetFlagName());
  ViewUtils::Find<TextView>(vGoalKing->GetNode(), "Goals/Text")
      ->SetString(StringKey::LEADERBOARD_FRAGMENT_GOALS, ToStringFormatted(GetSeasonGoalCount(*king)));
}

void LeaderboardFragment::ShowUser(View& place, const Ref<User>& user) {
  place.SetVisible(user != nullptr);
  if (!user) return;
  place.SetOnClickAction([id = user->id] { SendEvent(RankRow::EVENT_USER_CLICKED, id); });
  auto& hero = *ViewUtils::Find<CharacterLayout>(place.GetNode(), "CharacterLayout");
  hero.SetCharacter(*user->GetCharacter(), false);
  hero.SetIdleAnimationEnable(true);
  ViewUtils::Find<TextView>(place.GetNode(), "Username")->SetText(GetShownUsername(user->id, user->username));
}

void LeaderboardFragment::ShowClub(View& place, const Ref<Club>& club) {
  place.SetVisible(club != nullptr);
  if (!club) return;
  place.SetOnClickAction([club] { ClubFragment::Start(club); });
  ViewUtils::Find<ClubBadgeLayout>(place.GetNode(), "ClubBadgeLayout")->SetData(club->GetClubBadge());
  ViewUtils::Find<TextView>(place.GetNode(), "Username")->SetText(EscapeAllButColors(club->name));
}
