/*
 * Opens and closes the panels over a match and sets the buttons by what the player may do. Taps on
 * the pause and card buttons only send a wish; the screen changes when a hook brings the result.
 * SetOpen alone changes mOpenPanel, and the motions, the dimmed background and the texts beside
 * the panels follow from it. The card rows are built from the match while their panel is open, and
 * each then refreshes its own buttons.
 */
#include "features/rooms/referee/referee_layout.h"

#include "common/markup_text.h"
#include "core/tools/string_extension.h"
#include "core/tools/string_key.h"
#include "features/match/game_manager.h"
#include "features/rooms/invitations/invite_dialog.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"
#include "ui/shown_username.h"

REGISTER(RefereeLayout, BaseController);
REGISTER(RefereeCardPlayerListItemLayout, BaseController);

namespace {

constexpr float SECONDS = 0.2f;  // of all motions here

// Roles count only in a lobby: in a ranked or public room this is false for everybody.
bool IsRefereeOfLobby() { return GetRoomType() == RoomType::LOBBY && IsMeAdminOrReferee(); }

}  // namespace

RefereeLayout& RefereeLayout::Create(Node& refereeLayoutContainer) {
  return CreatePrefab<RefereeLayout>(&refereeLayoutContainer);
}

void RefereeLayout::SetListeners() {
  BaseController::SetListeners();
  // The right is looked up at the tap and not when the listener is set, since roles can change
  // during the match.
  const auto wish = [](GamePlayState state) {
    return [state] {
      if (IsRefereeOfLobby()) GameManager::GetInstance()->ChangeGamePlayState(state);
    };
  };
  btnPause->SetOnClickAction(wish(GamePlayState::PAUSED));
  btnResume->SetOnClickAction(wish(GamePlayState::RESUMING));
  btnTeams->SetOnClickAction([this] { Toggle(GetTeamsPanel()); });
  btnCards->SetOnClickAction([this] { Toggle(*trCardsPanel); });
  btnInvite->SetOnClickAction([this] { InviteDialog::Show(*GetActivity()); });
  // The background is an image, so it needs a View to take the taps that close the open panel.
  imgDimBackground->GetNode().EnsureComponent<View>().SetOnClickAction([this] { SetOpen(nullptr); });
}

void RefereeLayout::PrepareUi() {
  BaseController::PrepareUi();
  // Scale 0 is where SetOpen's growing to 1 starts.
  for (Node* panel : {trDuoTeamsPanel.Get(), trFFATeamsPanel.Get(), trCardsPanel.Get()}) panel->SetScale(0);
  for (Node* spectators : {trSpectators.Get(), trFFASpectators.Get()})
    spectators->SetActive(GetRoomType() != RoomType::RANKED);
  RefreshRoom();
  RefreshButtonsVisibilities();
}

void RefereeLayout::RefreshRoom() {
  // A ranked match sets no name. Where no branch sets the zone either, it stays null and its label
  // becomes empty.
  Text name, zone;
  if (GetRoomType() == RoomType::PUBLIC)
    name = GetPublicRoom()->name, zone = GetPublicRoom()->gameServerZone;
  else if (GetRoomType() == RoomType::LOBBY)
    name = GetLobby()->name, zone = GetLobby()->gameServerZone;
  else if (GetRankedLobby())
    zone = GetRankedLobby()->gameServerZone;
  tvRoomName->SetText(EscapeAllButColors(ToUpperLocalized(name)));
  tvZone->SetText(zone.IsNull() ? "" : GetString(StringKey::LOBBY_FRAGMENT_ZONE, zone));
}

// ---- The two panels, of which one is open at most

Node& RefereeLayout::GetTeamsPanel() const {
  // Without a map mode the panel for two teams is used.
  return GetMapMode() && GetMapMode()->isFFA ? *trFFATeamsPanel : *trDuoTeamsPanel;
}

void RefereeLayout::Toggle(Node& panel) { SetOpen(mOpenPanel.Get() == &panel ? nullptr : &panel); }

void RefereeLayout::SetOpen(Node* panel) {
  Node* const last = mOpenPanel.Get();
  if (panel == last) return;
  mOpenPanel = panel;
  // Must follow the assignment above: the rows are only built when mOpenPanel is already the cards
  // panel.
  RefreshCardPlayers();
  if (last) {
    Tween::Kill(*last);
    // The node stays active until it has shrunk, or the motion wouldn't be seen.
    Tween::Scale(*last, 0, SECONDS).Ease(Ease::OUT_QUAD).OnComplete([last] { last->SetActive(false); });
  }
  if (panel) {
    // A panel opened again within the 0.2 seconds of its closing still has that motion running,
    // and its end would switch the panel off.
    Tween::Kill(*panel);
    panel->SetActive(true);
    Tween::Scale(*panel, 1, SECONDS).Ease(Ease::OUT_BACK);
  }
  // The background fades only between no panel and one. Going from teams to cards has both a last
  // and a new panel, so it stays dark.
  if (!panel || !last) FadeDim(panel != nullptr);
  const bool isTeams = panel && panel != trCardsPanel.Get();
  tvRoomName->SetVisible(isTeams);
  tvZone->SetVisible(isTeams);
  // Inviting is for the admin alone; a referee doesn't get the button.
  btnInvite->SetVisible(isTeams && GetRoomType() == RoomType::LOBBY && IsMeAdmin());
  const auto showOpen = [](Image& button, bool isOpen) {
    button.SetSpriteName(isOpen ? "button_secondary" : "button_dark");
  };
  showOpen(*imgTeamsButton, isTeams);
  showOpen(*imgCardsButton, panel && !isTeams);
}

void RefereeLayout::FadeDim(bool isDim) {
  Node& dim = imgDimBackground->GetNode();
  Tween::Kill(*imgDimBackground);
  // The node is switched on before it fades in, but off only after it has faded out. Left on, it
  // would go on taking taps unseen.
  if (isDim) dim.SetActive(true);
  Tween fade = Tween::Alpha(*imgDimBackground, isDim ? 0.7f : 0, SECONDS).Ease(Ease::OUT_QUAD);
  if (!isDim) fade.OnComplete([&dim] { dim.SetActive(false); });
}

bool RefereeLayout::OnBackPress() {
  // An open panel uses up the back press; only without one does it go on to the base class.
  if (!mOpenPanel) return BaseController::OnBackPress();
  SetOpen(nullptr);
  return true;
}

// ---- What I may do

void RefereeLayout::RefreshButtonsVisibilities() {
  if (GetRoomType() == RoomType::NONE) return;
  const bool isReferee = IsRefereeOfLobby();
  // Cards need two sides, so a free-for-all has none even for the admin.
  const bool hasCards = isReferee && GetMapMode() && !GetMapMode()->isFFA;
  btnCards->SetVisible(hasCards);
  // Who loses the right to the cards while looking at them has the panel closed.
  if (!hasCards && mOpenPanel.Get() == trCardsPanel.Get()) SetOpen(nullptr);
  // Hidden here because RefreshPlayPauseButtons returns at once for those who aren't referees and
  // would leave the buttons as they were.
  if (!isReferee) {
    btnPause->SetVisible(false);
    btnResume->SetVisible(false);
  }
  RefreshPlayPauseButtons();
}

void RefereeLayout::RefreshPlayPauseButtons() {
  if (!IsRefereeOfLobby()) return;
  // Any state but PAUSED counts as running, RESUMING included, and offers the pause button.
  const bool isPaused = GetGamePlayState() == GamePlayState::PAUSED;
  btnResume->SetVisible(isPaused);
  btnPause->SetVisible(!isPaused);
}

// They are made anew each time, so only while somebody sees them.
void RefereeLayout::RefreshCardPlayers() {
  if (mOpenPanel.Get() != trCardsPanel.Get() || !GetMatch() || !IsRefereeOfLobby()) return;
  for (auto [team, grid] :
       {std::pair(Team::RED, glRedCardPlayers.Get()), {Team::BLUE, glBlueCardPlayers.Get()}}) {
    for (Node* row : grid->GetChildren()) row->Destroy();
    for (const Ref<MatchPlayer>& player : GetMatch()->GetTeamFieldedPlayers(team))
      RefereeCardPlayerListItemLayout::Create(*grid, player);
  }
}

void RefereeLayout::OnLobbyAdminChanged(const Ref<Player>&, const Ref<Player>& newAdminPlayer) {
  if (newAdminPlayer->IsMe()) RefreshButtonsVisibilities();
}
void RefereeLayout::OnLobbyPlayerRefereeStatusChanged(const Ref<Player>& refereePlayer) {
  if (refereePlayer->IsMe()) RefreshButtonsVisibilities();
}
void RefereeLayout::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  // Spectators have no row among the cards, so their coming changes nothing there.
  if (matchPlayer->team != Team::NONE) RefreshCardPlayers();
}
void RefereeLayout::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  if (matchPlayer->team != Team::NONE) RefreshCardPlayers();
}

// ---- A player with cards

RefereeCardPlayerListItemLayout& RefereeCardPlayerListItemLayout::Create(
    Node& parent, const Ref<MatchPlayer>& matchPlayer) {
  auto& row = CreatePrefab<RefereeCardPlayerListItemLayout>(&parent);
  // PrepareUi reads the player without a check, so it has to run after this assignment.
  row.mMatchPlayer = matchPlayer;
  return row;
}

void RefereeCardPlayerListItemLayout::SetListeners() {
  BaseController::SetListeners();
  btnYellowCard->SetOnClickAction([this] { ShowCard(false); });
  btnRedCard->SetOnClickAction([this] { ShowCard(true); });
  btnFinishPenalization->SetOnClickAction({this, &RefereeCardPlayerListItemLayout::FinishPenalization});
}

void RefereeCardPlayerListItemLayout::PrepareUi() {
  BaseController::PrepareUi();
  const Player& player = *mMatchPlayer->player;
  tvUsername->SetText(GetShownUsername(player.id, player.username));
  if (player.IsMe()) tvUsername->SetColor("#FFE14A");
  characterLayout->SetPlayer(player);
  RefreshButtons();
  // The timer starts whether or not there is a penalty now, so one that begins later needs no
  // timer of its own.
  InvokeRepeatingAction(1, {this, &RefereeCardPlayerListItemLayout::UpdatePenalizedTime}, true);
}

void RefereeCardPlayerListItemLayout::RefreshButtons() {
  const bool isPenalized = mMatchPlayer->isPenalized;
  btnFinishPenalization->SetVisible(isPenalized);
  btnRedCard->SetVisible(!isPenalized);
  // After a yellow card only the red one is left to show.
  btnYellowCard->SetVisible(!isPenalized && !mMatchPlayer->isShownYellowCard);
  // Sets the number at once instead of at the timer's next tick.
  if (isPenalized) UpdatePenalizedTime();
}

// The last number stays until the server ends the penalty.
void RefereeCardPlayerListItemLayout::UpdatePenalizedTime() {
  constexpr int PENALTY = 30;  // seconds of the match
  if (!GetMatch()) return;
  // A penalty from second 100 has 100 + 30 - 112 = 18 left at second 112. At 130 this is 0, so the
  // text stays at 1.
  const int remaining = mMatchPlayer->penalizedTime + PENALTY - GetMatch()->currentTime;
  if (remaining >= 1) btnFinishPenalization->SetText(std::to_string(remaining));
}

// The first yellow card may still be on its way: a second tap would make it red.
void RefereeCardPlayerListItemLayout::ShowCard(bool isRedCard) {
  // Both card buttons share the guard, so a tap on yellow also holds back a quick tap on red.
  if (mTapGuard.IsSecondTap()) return;
  mTapGuard.Start();
  ShowCardToPlayerData data;
  data.playerId = mMatchPlayer->id;
  data.isRedCard = isRedCard;
  SendGameSocketData(data);
}

void RefereeCardPlayerListItemLayout::FinishPenalization() {
  FinishPlayerPenalizationData data;
  // The button stays until OnGamePlayerPenalizationFinished refreshes the row.
  data.playerId = mMatchPlayer->id;
  SendGameSocketData(data);
}
