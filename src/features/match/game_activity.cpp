#include "features/match/game_activity.h"

#include "core/device/project_settings.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/chat/chat_layout.h"
#include "features/match/controls/edit_controls_dialog.h"
#include "features/match/game_manager.h"
#include "features/match/match_controller.h"
#include "features/match/match_test_panel.h"
#include "features/match/network_test_panel.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "features/rooms/public_room_manager.h"
#include "features/rooms/referee/referee_layout.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/start/config_records.h"
#include "net/game_socket_manager.h"
#include "net/servers.h"
#include "ui/activity_stack_manager.h"
#include "ui/alert_dialog.h"
#include "ui/pitch_screen.h"

REGISTER(GameActivity, BaseActivity);

void GameActivity::SetListeners() {
  BaseActivity::SetListeners();
  btnQuitMatch->SetOnClickListener(this);
  btnEditControls->SetOnClickListener(this);
}

void GameActivity::PrepareUi() {
  BaseActivity::PrepareUi();
  btnQuitMatch->SetVisible(GetRoomType() == RoomType::LOBBY || GetRoomType() == RoomType::PUBLIC);
  // Where there is a banner, the chat is opened by its edge.
  const bool isBannerThere = AdManager::IsBannerAdActive(true);
  const bool isChatThere = TutorialManager::IsTutorialCompleted();
  trQuickChat->SetActive(isChatThere && !isBannerThere);
  ChatLayout::SetToggleButtonEnabled(isChatThere && isBannerThere);
}

void GameActivity::OnStart() {
  BaseActivity::OnStart();
  GameManager& game = *GameManager::GetInstance();
  const bool isOnServer = IsPlayingInGameServer();
  if (!game.IsMatchAvailable() || (isOnServer && !GameSocketManager::GetInstance()->IsConnected()))
    return StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
  game.SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
  if (GetRankedLobby()) SendEvent(EVENT_RANKED_MATCH_STARTED);
  if (isOnServer && ProjectSettings::NETWORK_TEST_PANEL_ENABLED) NetworkTestPanel::Create(GetPageContainer());
  if (ProjectSettings::MATCH_TEST_PANEL_ENABLED) MatchTestPanel::Create(GetPageContainer());
  isOnServer ? game.JoinToGameServer() : game.CreateLocalMatch();
}

void GameActivity::OnGameMeJoined(const Ref<Match>&) {
  CreateController<MatchController>(false, GetSceneRoot());
  RefereeLayout::Create(*trRefereeLayoutContainer);
  GamePadLayout::Create();
}

// A player who only watches in a public room has time for an ad.
void GameActivity::OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                                      Team) {
  if (previousGameState != GameState::STARTING || newGameState != GameState::SANTRA) return;
  const Ref<Player> me = GetRoomType() == RoomType::PUBLIC ? GetMyPlayer() : nullptr;
  if (me && me->team == Team::NONE && GetConfig().isAdEnabledForPublic)
    AdManager::GetInstance()->ShowInterstitial([] {}, [] {}, AdTag::PUBLIC_MATCH_END, false);
}

void GameActivity::OnDestroyed() {
  BaseActivity::OnDestroyed();
  ChatLayout::SetToggleButtonEnabled(false);
  if (!IsCurrentActivity(ActivityType::MAIN)) DisconnectGameSocket();  // or it is done, see below
}

// ---- The way out

// A ranked match can't be left.
bool GameActivity::OnBackPress() {
  ShowLeaveAlert();
  return true;
}

void GameActivity::OnClick(View& view) {
  if (&view == btnEditControls.Get()) return EditControlsDialog::Show(*this, GetGameMode());
  ShowLeaveAlert();
}

// An admin who leaves a lobby's match ends it for everybody, and is asked so. Who the admin is may change
// while the question stands.
void GameActivity::ShowLeaveAlert() {
  const bool isLobby = GetRoomType() == RoomType::LOBBY;
  if (!isLobby && GetRoomType() != RoomType::PUBLIC) return;
  const bool isCanceling = isLobby && IsMeAdmin();
  AlertDialog::Show(this,
                    GetString(isCanceling ? StringKey::GAME_ACTIVITY_LEAVE_ALERT_TITLE_CANCEL_LOBBY_MATCH
                                          : StringKey::GAME_ACTIVITY_LEAVE_ALERT_TITLE_QUIT_MATCH),
                    GetString(isCanceling ? StringKey::GAME_ACTIVITY_LEAVE_ALERT_MESSAGE_CANCEL_LOBBY_MATCH
                                          : StringKey::GAME_ACTIVITY_LEAVE_ALERT_MESSAGE_QUIT_MATCH))
      .SetPositiveButton(GetString(isCanceling ? StringKey::GAME_ACTIVITY_LEAVE_ALERT_BUTTON_CANCEL_MATCH
                                               : StringKey::GAME_ACTIVITY_LEAVE_ALERT_BUTTON_QUIT),
                         [isLobby] {
                           if (!isLobby) return PublicRoomManager::GetInstance()->LeaveFromPublicRoom();
                           LobbyManager& lobbies = *LobbyManager::GetInstance();
                           IsMeAdmin() ? lobbies.CancelMatch() : lobbies.LeaveFromLobby(nullptr);
                         })
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO));
}

void GameActivity::OnGameLobbyMatchEnd(const Ref<LobbyMatchEndData>&, const Ref<ScoresData>&) {
  btnQuitMatch->SetVisible(false);
}

void GameActivity::OnAControllerAwake(BaseController& baseController) {
  CountFragments(baseController, 1);
  // Now, since the main screen may be on the way back into the match before this one is gone.
  if (BaseActivity::TypeOf(baseController) == ActivityType::MAIN) DisconnectGameSocket();
}
void GameActivity::OnAControllerDestroy(BaseController& baseController) {
  CountFragments(baseController, -1);
}

void GameActivity::CountFragments(const BaseController& controller, int change) {
  if (controller.GetKind() != ControllerKind::FRAGMENT) return;
  mFragmentCount += change;
  trActivityBg->SetActive(mFragmentCount > 0);
}
