/*
 * Lists a room's players by side and turns a row dropped on another list into a request to change
 * team. Lobby hooks call RefreshSoon, which leads to RefreshList; that asks the subclass for the
 * mode, the members and new rows, and rebuilds the list. A drop ends in Move, and the rows follow
 * only when a hook reports the change. In between, each row refreshes itself from the Player it
 * holds.
 */
#include "features/rooms/lobby/lobby_team_list_layout.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "engine/canvas.h"
#include "engine/rectangle.h"
#include "features/profile/profile_fragment.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "features/rooms/lobby/lobby_player_popup.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"
#include "ui/widgets/club_label.h"

REGISTER(LobbyTeamListItemLayout, PlayerCardLayout);
// Both attributes come from the layout and must be set before AssignObjects, which builds the
// title from them once.
REGISTER(TeamListLayout, BaseController)
    .Set("team", &TeamListLayout::SetTeam)
    .Set("ffa", &TeamListLayout::isFFA);
REGISTER(LobbyTeamListLayout, TeamListLayout);

// ---- The list

void TeamListLayout::SetTeam(const std::string& name) { team = GetByName<Team>(name).value_or(Team::NONE); }

// Spectators are asked for first, as a free-for-all list may be theirs too.
const char* TeamListLayout::GetTitleKey() const {
  if (team == Team::NONE) return StringKey::LOBBY_FRAGMENT_SPECTATORS_TITLE;
  if (isFFA) return StringKey::LOBBY_FRAGMENT_TEAMS_TITLE;
  return team == Team::RED ? StringKey::LOBBY_FRAGMENT_RED_TEAM_TITLE
                           : StringKey::LOBBY_FRAGMENT_BLUE_TEAM_TITLE;
}

void TeamListLayout::AssignObjects() {
  BaseController::AssignObjects();
  mTitle = GetString(GetTitleKey());
}

void TeamListLayout::SetListeners() {
  BaseController::SetListeners();
  dropSlotView->SetDropListener(this);
}

void TeamListLayout::PrepareUi() {
  BaseController::PrepareUi();
  RefreshList();
}

// Once a frame, however many were moved. While it is hidden, or one of its rows is under a finger, it waits.
void TeamListLayout::RefreshSoon() { InvokeActionInNextFrame({this, &TeamListLayout::RefreshList}, true); }

void TeamListLayout::RefreshList() {
  const MapMode* mode = GetMode();
  // A list made for the other kind of mode stops here, with its rows untouched.
  if (mode && mode->isFFA != isFFA) return;
  const DragDropItemView* held = DragDropItemView::GetDraggingItem();
  // Destroying the row under the finger would break the drag, so the refresh is put off by a
  // frame, again and again until it is released.
  if (held && held->GetNode().GetParent() == trContent.Get()) return RefreshSoon();
  for (Node* row : trContent->GetChildren()) row->Destroy();
  // Comes after the rows are cleared, so that a list without a mode ends up empty, and before
  // GetMembers, which needs a lobby.
  if (!mode) return;
  const Room::Players players = GetMembers();
  // Three players give the title followed by (3); an empty list has the bare title.
  tvTitle->SetText(players.empty() ? mTitle : mTitle + " (" + std::to_string(players.size()) + ")");
  // The hint is for those who can drag somebody here, and only on an empty side.
  trHint->SetActive(GetRoomType() == RoomType::LOBBY && team != Team::NONE && players.empty() &&
                    IsMeAdminOrReferee());
  for (const Ref<Player>& player : players) {
    LobbyTeamListItemLayout& row = CreateRow(*trContent);
    if (isFFA || team != Team::NONE) row.SetSize(1.25f, 145);
    row.SetData(player);
  }
}

void TeamListLayout::OnDrop(DragDropSlotView&, DragDropItemView& item) {
  const auto* row = item.GetNode().GetComponent<LobbyTeamListItemLayout>();
  // The item may be no player's row, or a row without a player.
  if (row && row->GetPlayer()) Move(*row->GetPlayer());
}

// ---- In a lobby

const MapMode* LobbyTeamListLayout::GetMode() const {
  return GetLobby() ? GetLobby()->GetMapMode() : nullptr;
}

Room::Players LobbyTeamListLayout::GetMembers() const {
  // In a free-for-all, the list of those who play takes everybody with a team, whichever it is.
  // The spectators' list still goes by team.
  const bool isForAll = isFFA && team != Team::NONE;
  return isForAll ? GetLobby()->GetTeamedPlayers() : GetLobby()->GetTeamPlayers(team);
}

LobbyTeamListItemLayout& LobbyTeamListLayout::CreateRow(Node& parent) const {
  return LobbyTeamListItemLayout::Create(parent);
}

void LobbyTeamListLayout::Move(const Player& player) {
  LobbyManager::GetInstance()->ChangePlayerTeam(player, team);
}

// ---- A row

LobbyTeamListItemLayout& LobbyTeamListItemLayout::Create(Node& parent) {
  return CreatePrefab<LobbyTeamListItemLayout>(&parent);
}

void LobbyTeamListItemLayout::SetData(const Ref<Player>& player) {
  // Set at once rather than in the posted part, because SetListeners leaves a row without a player
  // unwired.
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
    // The anchors shrink by as much as the scale enlarges. At 1.25, half is 0.4, so they run from
    // 0.1 to 0.9: 0.8 of the row, which scaled by 1.25 is its full width again.
    const Vec2 half = Vec2{0.5f, 0.5f} / scale, middle{0.5f, 0.5f};
    vContent->GetRectTransform()->SetAnchors(middle - half, middle + half);
    vContent->SetScale(scale, scale);
  });
}

void LobbyTeamListItemLayout::Hear(Ears& on) {
  PlayerCardLayout::Hear(on);
  on([this](const PlayerSocketDataUpdated& update) {
    // Every row hears every update and takes only its own player's.
    if (!mPlayer || update.playerId != mPlayer->id) return;
    mPlayer->MergeItems(update);
    RefreshPlayerInfo();
  });
}

void LobbyTeamListItemLayout::SetListeners() {
  PlayerCardLayout::SetListeners();
  // The copy under the finger has no player, and so gets neither a click nor a drag of its own.
  if (!mPlayer) return;
  vContent->SetOnClickAction({this, &LobbyTeamListItemLayout::OpenMenu});
  dragDropItemView->SetListener(this);
}

const GameMode* LobbyTeamListItemLayout::GetRules() const {
  return GetLobby() ? GetLobby()->GetGameMode() : nullptr;
}
bool LobbyTeamListItemLayout::IsSubstitute() const { return mPlayer->isSubstitute; }
bool LobbyTeamListItemLayout::IsReady() const { return mPlayer->isReady; }

void LobbyTeamListItemLayout::RefreshPlayerInfo() {
  SetPlayer(mPlayer, GetRules());
  ShowClub(*tvClub, mPlayer->GetClubName(), StringKey::LOBBY_FRAGMENT_NO_CLUB_LABEL);
  GetNode().GetComponent<GroupFader>()->alpha = IsSubstitute() ? 0.62f : 1;
}

void LobbyTeamListItemLayout::RefreshReady() {
  if (mPlayer) trReady->SetActive(IsReady());
}

// Runs on each change of admin or referee, whoever it concerns, since one's own rights decide
// whether this row can be dragged.
void LobbyTeamListItemLayout::RefreshRoles() {
  if (!mPlayer) return;
  const bool isLobby = GetRoomType() == RoomType::LOBBY;  // elsewhere these say nothing
  trAdmin->SetActive(isLobby && mPlayer->isAdmin);
  trReferee->SetActive(isLobby && mPlayer->isReferee);
  dragDropItemView->SetDragEnable(isLobby && IsMeAdminOrReferee());
}

void LobbyTeamListItemLayout::OnLobbyAdminChanged(const Ref<Player>&, const Ref<Player>&) { RefreshRoles(); }
void LobbyTeamListItemLayout::OnLobbyPlayerRefereeStatusChanged(const Ref<Player>&) { RefreshRoles(); }

// Pictures aren't copied with the row.
void LobbyTeamListItemLayout::OnDragBegin(Node& copy) {
  copy.GetComponent<LobbyTeamListItemLayout>()->SetPlayer(mPlayer, GetRules());
}

void LobbyTeamListItemLayout::OpenMenu() {
  if (GetRoomType() != RoomType::LOBBY || !LobbyPlayerPopup::HasSomethingAbout(*mPlayer))
    return ProfileFragment::Show(*GetActivity(), mPlayer);
  const BaseFragment* page = GetFragment();  // none in a match
  LobbyPlayerPopup::Show(mPlayer, tvUsername, page ? page->GetNode() : GetActivity()->GetNode());
}
