/*
 * Fills the member lists of a lobby and turns a drop or a tap on a row into a request or a popup.
 * A list keeps no members of its own: a refresh destroys its rows and builds new ones from the
 * lobby, so a change of membership only has to ask for a refresh. A row holds its player and
 * redraws just the part that a hook or message concerns. Dropping a row on a list asks
 * LobbyManager for the change of team, and the list follows when the hook comes.
 */
#include "features/rooms/lobby_team_list_layout.h"

#include "core/controller/ears.h"
#include "engine/canvas.h"
#include "engine/rectangle.h"
#include "features/rooms/lobby_manager.h"
#include "features/rooms/lobby_player_popup.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/base_fragment.h"

REGISTER(LobbyTeamListItemLayout, PlayerCardLayout);
REGISTER(LobbyTeamListLayout, BaseController)
    .Set("team", &LobbyTeamListLayout::SetTeam)
    .Set("ffa", &LobbyTeamListLayout::isFFA);

// ---- The list

void LobbyTeamListLayout::SetTeam(const std::string& name) {
  // A name that isn't found gives Team::NONE, which makes this the list of spectators.
  team = GetByName<Team>(name).value_or(Team::NONE);
}

const char* LobbyTeamListLayout::GetTitleKey() const {
  if (team == Team::NONE) return StringKey::LOBBY_FRAGMENT_SPECTATORS_TITLE;
  if (isFFA) return StringKey::LOBBY_FRAGMENT_TEAMS_TITLE;
  return team == Team::RED ? StringKey::LOBBY_FRAGMENT_RED_TEAM_TITLE
                           : StringKey::LOBBY_FRAGMENT_BLUE_TEAM_TITLE;
}

void LobbyTeamListLayout::AssignObjects() {
  BaseController::AssignObjects();
  mTitle = GetString(GetTitleKey());
}

void LobbyTeamListLayout::SetListeners() {
  BaseController::SetListeners();
  dropSlotView->SetDropListener(this);
}

void LobbyTeamListLayout::PrepareUi() {
  BaseController::PrepareUi();
  RefreshList();
}

// Once a frame, however many were moved. While it is hidden it waits.
void LobbyTeamListLayout::RefreshSoon() {
  InvokeActionInNextFrame({this, &LobbyTeamListLayout::RefreshList}, true);
}

void LobbyTeamListLayout::RefreshList() {
  const Ref<Lobby>& lobby = GetLobby();
  // A list for the other kind of mode returns before it touches its rows. Without a lobby this
  // test is passed over, so the rows are still cleared below.
  if (lobby && lobby->GetMapMode()->isFFA != isFFA) return;
  for (Node* row : trContent->GetChildren()) row->Destroy();
  if (!lobby) return;
  // In a free-for-all the team only tells players from spectators: any value but NONE lists the
  // members of all teams together.
  const bool isForAll = isFFA && team != Team::NONE;
  const Room::Players players = isForAll ? lobby->GetTeamedPlayers() : lobby->GetTeamPlayers(team);
  // Three members under the title "Red" give "Red (3)"; an empty list shows the bare title.
  tvTitle->SetText(players.empty() ? mTitle : mTitle + " (" + std::to_string(players.size()) + ")");
  trHint->SetActive(team != Team::NONE && players.empty() && IsMeAdminOrReferee());
  for (const Ref<Player>& player : players) {
    auto& row = LobbyTeamListItemLayout::Create(*trContent);
    // Only the spectators of a mode with sides keep the prefab's own size.
    if (isFFA || team != Team::NONE) row.SetSize(1.25f, 145);
    row.SetData(player);
  }
}

// The row stays where it is until the mediator has moved the member.
void LobbyTeamListLayout::OnDrop(DragDropSlotView&, DragDropItemView& item) {
  const auto* row = item.GetNode().GetComponent<LobbyTeamListItemLayout>();
  // An item without such a row, or a row without a player, is ignored.
  if (row && row->GetPlayer()) LobbyManager::GetInstance()->ChangePlayerTeam(*row->GetPlayer(), team);
}

// ---- A row

LobbyTeamListItemLayout& LobbyTeamListItemLayout::Create(Node& parent) {
  return CreatePrefab<LobbyTeamListItemLayout>(&parent);
}

void LobbyTeamListItemLayout::SetData(const Ref<Player>& player) {
  mPlayer = player;
  Post([this] {
    RefreshPlayerInfo();
    RefreshReady();
    RefreshRoles();
  });
}

// The content keeps the row's width, whatever its scale.
void LobbyTeamListItemLayout::SetSize(float scale, float height) {
  Post([=, this] {
    SetHeight(*this, height);
    // The anchors span 1/scale of the row around its middle. At 1.25 half is 0.4, so they run from
    // 0.1 to 0.9, and that 0.8 of the width times 1.25 is the whole width again.
    const Vec2 half = Vec2{0.5f, 0.5f} / scale, middle{0.5f, 0.5f};
    vContent->GetRectTransform()->SetAnchors(middle - half, middle + half);
    vContent->SetScale(scale, scale);
  });
}

void LobbyTeamListItemLayout::Hear(Ears& on) {
  PlayerCardLayout::Hear(on);
  on([this](const PlayerSocketDataUpdated& update) {
    // Each row hears the updates of all players and takes only those of its own.
    if (!mPlayer || update.playerId != mPlayer->id) return;
    mPlayer->MergeItems(update);
    RefreshPlayerInfo();
  });
}

void LobbyTeamListItemLayout::SetListeners() {
  PlayerCardLayout::SetListeners();
  // The player must be set before this runs, or the row takes neither taps nor drags.
  if (!mPlayer) return;
  vContent->SetOnClickAction({this, &LobbyTeamListItemLayout::OpenMenu});
  dragDropItemView->SetListener(this);
}

void LobbyTeamListItemLayout::RefreshPlayerInfo() {
  const Ref<Lobby>& lobby = GetLobby();
  SetPlayer(mPlayer, lobby ? lobby->GetGameMode() : nullptr);
  const std::string club = mPlayer->GetClubName();
  tvClub->SetText(club.empty() ? GetString(StringKey::LOBBY_FRAGMENT_NO_CLUB_LABEL) : club);
  tvClub->SetColor(club.empty() ? "#FFFFFF80" : "#FFFFFF");
  GetNode().GetComponent<GroupFader>()->alpha = mPlayer->isSubstitute ? 0.62f : 1;
}

void LobbyTeamListItemLayout::RefreshReady() {
  if (mPlayer) trReady->SetActive(mPlayer->isReady);
}

void LobbyTeamListItemLayout::RefreshRoles() {
  if (!mPlayer) return;
  trAdmin->SetActive(mPlayer->isAdmin);
  trReferee->SetActive(mPlayer->isReferee);
  // Dragging depends on my own role, not on the member's. So the role hooks below refresh every
  // row, whoever the change was about.
  dragDropItemView->SetDragEnable(IsMeAdminOrReferee());
}

void LobbyTeamListItemLayout::OnLobbyAdminChanged(const Ref<Player>&, const Ref<Player>&) { RefreshRoles(); }
void LobbyTeamListItemLayout::OnLobbyPlayerRefereeStatusChanged(const Ref<Player>&) { RefreshRoles(); }

// Pictures aren't copied with the row.
void LobbyTeamListItemLayout::OnDragBegin(Node& copy) {
  const Ref<Lobby>& lobby = GetLobby();
  copy.GetComponent<LobbyTeamListItemLayout>()->SetPlayer(mPlayer, lobby ? lobby->GetGameMode() : nullptr);
}

// The others would see the member's profile, which is still to come.
void LobbyTeamListItemLayout::OpenMenu() {
  if (LobbyPlayerPopup::HasSomethingAbout(*mPlayer))
    LobbyPlayerPopup::Show(mPlayer, tvUsername, GetFragment()->GetNode());
}
