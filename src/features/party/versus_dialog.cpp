#include "features/party/versus_dialog.h"

#include <algorithm>

#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/rectangle.h"
#include "features/start/network_error_dialog.h"
#include "model/account/user_records.h"
#include "model/match/history_records.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/sound_fx_manager.h"

REGISTER(VersusDialog, BaseDialog);
REGISTER(VersusDialogTeamListItemLayout, PlayerCardLayout);

Handle<VersusDialog> VersusDialog::instance;

namespace {

const float OUTSIDE = 2500;   // where the parts go, and where those from the sides wait
const float BG_X = 860;       // of the halves, from the middle
const float BG_WIDTH = 3800;  // of both together

const PlayerCardList::Shape TEAM_SHAPES[] = {
    {1, 1, {720, 600}, 2},
    {2, 1, {630, 525}, 1.75f},
    {6, 2, {430, 360}, 0},
    {SIZE_MAX, 3, {338, 299}, 0.95f},  // nine are seen at once
};
const PlayerCardList::Shape FFA_SHAPES[] = {
    {2, 2, {800, 600}, 2},    {3, 3, {700, 600}, 1.7f}, {4, 2, {550, 450}, 1.4f},
    {6, 3, {550, 450}, 1.4f}, {8, 4, {500, 450}, 1.3f},
};

}  // namespace

template <class MatchRoom>
VersusDialog& VersusDialog::ShowRoom(const MatchRoom& room, const Room::Players& ffaTeam) {
  auto& dialog = CreateDialog<VersusDialog>();
  dialog.mServerZone = room.gameServerZone;
  dialog.mGameMode = room.matchOptions->GetGameMode();
  dialog.mIsFFA = room.matchOptions->GetMapMode()->isFFA;
  dialog.mFFATeam = ffaTeam;
  dialog.mRedTeam = room.GetTeamPlayers(Team::RED);
  dialog.mBlueTeam = room.GetTeamPlayers(Team::BLUE);
  return dialog;
}

VersusDialog& VersusDialog::Show(const Ref<RankedLobby>& rankedLobby) {
  return ShowRoom(*rankedLobby, rankedLobby->players);
}

// Only the players with a team are shown: the others in a lobby watch.
VersusDialog& VersusDialog::Show(const Ref<Lobby>& lobby) {
  return ShowRoom(*lobby, lobby->GetTeamedPlayers());
}

VersusDialog& VersusDialog::Show(const Ref<PublicRoom>& publicRoom) {
  VersusDialog& dialog = ShowRoom(*publicRoom, {});
  dialog.mIsPublic = true;
  return dialog;
}

VersusDialog& VersusDialog::Show(const Ref<MatchHistoryItem>& matchHistoryItem) {
  const MatchHistoryItem& match = *matchHistoryItem;
  auto& dialog = CreateDialog<VersusDialog>();
  dialog.mIsRecorded = true;
  dialog.mGameMode = match.GetMapType()->gameMode;
  dialog.mIsFFA = match.GetMapType()->mapMode->isFFA;
  dialog.mFFATeam = match.GetTeamedPlayers();
  dialog.mRedTeam = match.GetTeamPlayers(Team::RED);
  dialog.mBlueTeam = match.GetTeamPlayers(Team::BLUE);
  return dialog;
}

void VersusDialog::OnAwake() {
  BaseDialog::OnAwake();
  instance = this;
  mDialogOpenTime = Clock::GetTime();
  SoundFxManager::sAreArrivalsSilent = true;
}

void VersusDialog::OnStart() {
  BaseDialog::OnStart();
  // At once: while the crowd came up as slowly as the music goes, there would be a hole between them.
  AudioManager::PlayBackground(AudioType::STADIUM_CROWD, true);
}

// ---- What it shows

void VersusDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  for (Node* node : {trBgRed.Get(), trBgBlue.Get()}) node->SetActive(!mIsFFA);
  for (Node* node : {trRedTeam.Get(), trBlueTeam.Get(), &imgVs->GetNode()})
    node->SetActive(!mIsFFA && !mIsPublic);
  trBgFFA->SetActive(mIsFFA);
  trFFATeam->SetActive(mIsFFA && !mIsPublic);
  trFxFFA->SetActive(false);
  tvAutoMatch->SetVisible(mIsPublic);

  tvServer->SetText(mServerZone.IsNull() ? "" : GetString(StringKey::VERSUS_DIALOG_SERVER, mServerZone));
  if (!mIsPublic) RefreshPlayers();
  InvokeRepeatingAction(0.5f, {this, &VersusDialog::RefreshMatchBegins}, true);
  StartOpenAnimation();
  if (!mIsRecorded) InvokeDelayedAction(JOIN_PATIENCE, {this, &VersusDialog::GiveUp});
}

void VersusDialog::RefreshPlayers() {
  auto createCard = [this](Node& parent, const Ref<Player>& player) -> PlayerCardLayout& {
    auto& card = VersusDialogTeamListItemLayout::Create(parent, mIsFFA ? Team::RED : player->team);
    card.SetPlayer(player, mGameMode);
    return card;
  };
  if (mIsFFA) return ffaPlayers->SetPlayers(mFFATeam, FFA_SHAPES, createCard);
  redPlayers->SetPlayers(mRedTeam, TEAM_SHAPES, createCard);
  bluePlayers->SetPlayers(mBlueTeam, TEAM_SHAPES, createCard);
  // Teams that don't fit in are scrolled through, so that everybody is seen.
  InvokeDelayedAction(1, [this] {
    redPlayers->ScrollToEnd(1);
    bluePlayers->ScrollToEnd(1);
  });
}

void VersusDialog::RefreshMatchBegins() {
  tvMatchBegins->SetText(GetString(StringKey::VERSUS_DIALOG_MATCH_BEGINS) +
                         std::string(size_t(mMatchBeginsDotCount++ % 4), '.'));
}

// ---- Coming and going

void VersusDialog::StartOpenAnimation() {
  SetAnchoredPositionY(*trBall, 2000);
  SetAnchoredPositionY(*trMatchBegins, -500);
  if (mIsFFA) {
    const float screenHeight = GetNode().GetRectangle()->GetSize().y;
    SetAnchoredPositionY(*trBgFFA, screenHeight);
    SetAnchoredPositionY(*trFFATeam, screenHeight);
    Tween::AnchoredY(*trBgFFA, 0, 0.2f).Ease(Ease::OUT_QUAD);
    Tween::AnchoredY(*trFFATeam, 0, 0.3f).Ease(Ease::OUT_BACK);
    trBgFFA->GetComponent<Shine>()->PlayOnce();
  } else {
    trBg->SetScale(std::max(1.f, GetNode().GetRectangle()->GetSize().x / BG_WIDTH));
    for (auto [background, team, side] :
         {std::tuple(trBgRed.Get(), trRedTeam.Get(), -1), {trBgBlue.Get(), trBlueTeam.Get(), 1}}) {
      SetAnchoredPositionX(*background, side * OUTSIDE);
      SetAnchoredPositionX(*team, side * OUTSIDE);
      Tween::AnchoredX(*background, side * BG_X, 0.2f).Ease(Ease::OUT_QUAD);
      Tween::AnchoredX(*team, 0, 0.3f).Ease(Ease::OUT_BACK);
      background->GetComponent<Shine>()->PlayOnce();
    }
    imgVs->GetNode().SetScale(5);
    imgVs->SetAlpha(0);
  }
  if (mIsPublic) {
    Tween::Scale(tvAutoMatch->GetNode(), 1, 0.2f).From(5.f).Ease(Ease::OUT_BACK);
    Tween::Alpha(*tvAutoMatch->GetNode().GetComponent<GroupFader>(), 1, 0.2f).From(0.f).Ease(Ease::OUT_SINE);
  }
  InvokeDelayedAction(mIsPublic ? 0.5f : 0.2f, {this, &VersusDialog::ShowMatchBegins});
}

void VersusDialog::ShowMatchBegins() {
  if (mIsFFA) {
    trFxFFA->SetActive(!mIsPublic);
  } else {
    Tween::Scale(imgVs->GetNode(), 1, 0.2f).Ease(Ease::OUT_BACK);
    Tween::Alpha(*imgVs, 1, 0.2f).Ease(Ease::OUT_SINE);
  }
  Tween::AnchoredY(*trBall, 60, 0.2f);
  Tween::AnchoredY(*trMatchBegins, -55, 0.2f);
}

void VersusDialog::Close() {
  if (mIsClosing) return;
  mIsClosing = true;
  CancelDelayedAction({this, &VersusDialog::GiveUp});
  Tween::Scale(*trContent, 0, 0.2f).Ease(Ease::IN_BACK);
  Tween last;
  if (mIsFFA) {
    trFxFFA->SetActive(false);
    last = Tween::AnchoredY(*trBgFFA, OUTSIDE, 0.4f);
  } else {
    Tween::AnchoredX(*trBgRed, -OUTSIDE, 0.4f).Delay(0.2f).Ease(Ease::OUT_QUAD);
    last = Tween::AnchoredX(*trBgBlue, OUTSIDE, 0.4f);
  }
  last.Delay(0.2f).Ease(Ease::OUT_QUAD).OnComplete([this] {
    Hide();
    SendEvent(EVENT_HIDE);
  });
}

void VersusDialog::OnGameMeJoined(const Ref<Match>&) {
  CancelDelayedAction({this, &VersusDialog::GiveUp});
  const float shown = float(Clock::GetTime() - mDialogOpenTime);
  InvokeDelayedAction(std::max(0.f, MIN_DISPLAY_DURATION - shown), {this, &VersusDialog::Close});
}

// The game begins anew from there, and finds its way back into a match that runs.
void VersusDialog::GiveUp() {
  NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_GAME_SOCKET_DISCONNECT_DURING_MATCH);
}

void VersusDialog::OnAControllerStart(BaseController& baseController) {
  BaseDialog::OnAControllerStart(baseController);
  if (BaseActivity::TypeOf(baseController) == ActivityType::MATCH_REPLAY) Close();
}

void VersusDialog::OnAControllerDestroy(BaseController& baseController) {
  BaseDialog::OnAControllerDestroy(baseController);
  if (BaseActivity::TypeOf(baseController) == ActivityType::GAME) Close();
}

void VersusDialog::OnDestroyed() {
  BaseDialog::OnDestroyed();
  instance = nullptr;
  SoundFxManager::sAreArrivalsSilent = false;
  SendEvent(EVENT_DESTROYED);
}

// ---- A player

VersusDialogTeamListItemLayout& VersusDialogTeamListItemLayout::Create(Node& parent, Team team) {
  return CreatePrefab<VersusDialogTeamListItemLayout>(
      team == Team::RED ? "VersusDialogRedTeamListItemLayout" : "VersusDialogBlueTeamListItemLayout",
      &parent);
}
