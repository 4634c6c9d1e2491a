#include "ui/sound_fx_manager.h"

#include "core/device/addressable_manager.h"
#include "core/device/audio_manager.h"
#include "model/api_types.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/rewards/responses.h"
#include "model/rooms/records.h"
#include "ui/base_activity.h"
#include "ui/base_dialog.h"
#include "ui/view.h"
#include "ui/widgets/drag_drop_slot_view.h"
#include "ui/widgets/popup_view.h"

REGISTER_MANAGER(SoundFxManager);

namespace {

// What is heard from a screen's start on. The others keep what plays.
const struct {
  std::string_view className;
  const AudioType* background;  // null: silence
} BACKGROUNDS[] = {
    {"SplashActivity", nullptr},
    {"InputSettingsActivity", AudioType::STADIUM_CROWD},
    {"MatchReplayActivity", AudioType::STADIUM_CROWD},
    {"TutorialGamePlayActivity", AudioType::STADIUM_CROWD},
    {"GamePlayTestActivity", AudioType::STADIUM_CROWD},
    {"VersusDialog", AudioType::STADIUM_CROWD},
    {"LobbyFragment", AudioType::LOBBY},
};

// By name: the screens belong to rooms that stand on this one.
bool IsA(const BaseController& controller, std::string_view className) {
  const ClassInfo* info = ClassInfo::ByName(className);
  return info && controller.GetClass().DerivesFrom(*info);
}

bool IsMainActivityInFront() {
  BaseActivity* activity = BaseController::GetCurrentActivity();
  return activity && IsA(*activity, "MainActivity");
}

// It has a sound for everybody who joins the match.
bool IsVersusDialogOpen() {
  return BaseController::sAllControllers.AnyFromNewest(
      [](BaseController& controller) { return IsA(controller, "VersusDialog"); });
}

void PlayBackground(const AudioType* audioType) {
  AudioManager::StopAll();
  if (audioType) AudioManager::Play(audioType);
}

// The main screen sounds like a lobby while friends are around.
void PlayMainBackground() {
  Ref<Party> party = GetParty();
  PlayBackground(party && party->players.size() > 1 ? AudioType::LOBBY : AudioType::GAME_LOOP);
}

}  // namespace

void SoundFxManager::OnAwake() {
  BaseManager::OnAwake();
  View::sPlayClickSound = [] { AudioManager::Play(AudioType::BUTTON_CLICK); };
  BaseDialog::sPlayOpenSound = [] { AudioManager::Play(AudioType::DIALOG_OPEN); };
  PopupView::sPlayOpenSound = [] { AudioManager::Play(AudioType::POPUP_OPEN); };
  DragDropSlotView::sPlayDropSound = [] { AudioManager::Play(AudioType::SLOT_DROP); };
}

// ---- Screens
void SoundFxManager::OnAControllerStart(BaseController& baseController) {
  for (const auto& [className, background] : BACKGROUNDS) {
    if (IsA(baseController, className)) PlayBackground(background);
  }
}

void SoundFxManager::OnAControllerResume(BaseController& baseController) {
  if (IsA(baseController, "MainActivity") && !IsLobbyExists()) PlayMainBackground();
}

void SoundFxManager::OnAControllerDestroy(BaseController& baseController) {
  if (IsA(baseController, "LobbyFragment") && !IsLobbyExists()) PlayBackground(AudioType::GAME_LOOP);
}

// ---- Rooms
void SoundFxManager::OnPartyMeJoined(const Ref<Party>& party) {
  if (IsMainActivityInFront()) PlayMainBackground();
}

void SoundFxManager::OnPartyMeLeft() {
  if (IsMainActivityInFront()) PlayBackground(AudioType::GAME_LOOP);
}

void SoundFxManager::OnPartyPlayerJoined(const Ref<Player>& player) {
  AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) {
  AudioManager::Play(AudioType::LEFT_ROOM);
}

void SoundFxManager::OnLobbyPlayerJoined(const Ref<Player>& player) {
  AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnLobbyPlayerLeft(const Ref<Player>& player) {
  AudioManager::Play(AudioType::LEFT_ROOM);
}

// ---- Matches
void SoundFxManager::OnGameMeJoined(const Ref<Match>& match) {
  if (!IsVersusDialogOpen()) AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  if (!IsVersusDialogOpen()) AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) {
  if (!IsVersusDialogOpen()) AudioManager::Play(AudioType::LEFT_ROOM);
}

void SoundFxManager::OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                                        Team relatedTeam) {
  if (newGameState == GameState::SANTRA) {
    bool isFirst =
        previousGameState == GameState::WAITING_TO_START || previousGameState == GameState::COUNTDOWN;
    AudioManager::Play(isFirst ? AudioType::MATCH_START : AudioType::SANTRA);
  } else if (newGameState->IsTouchOrOutOrCorner()) {
    AudioManager::Play(AudioType::SANTRA);
  } else if (newGameState == GameState::GOAL || newGameState->IsEndOfMatch()) {
    AudioManager::Stop(AudioType::MISSED_GOAL_REACTION);
    AudioManager::Play(AudioType::SCORE);
    if (newGameState->IsEndOfMatch()) AudioManager::Play(AudioType::MATCH_END);
  }
}

// ---- Everything else
void SoundFxManager::OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                                          bool isSuccess) {
  if (methodType != ApiMethodType::BUY || !isSuccess) return;
  auto bought = std::dynamic_pointer_cast<BuyResponse>(apiResponse);
  if (bought && bought->isPurchased) AudioManager::Play(AudioType::PURCHASE);
}

// The audio manager is older, so it has loaded the music when this hears of it.
void SoundFxManager::OnEventReceive(int e, const EventData& datas) {
  if (e == AddressableManager::EVENT_LOCAL_ADDRESSABLE_GET_READY)
    AudioManager::Play(AudioType::GAME_LOOP, true);
}
