#include "features/tutorial/tutorial_game_play_activity.h"

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/project_settings.h"
#include "features/match/controls/practice_pitch.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/party/party_manager.h"
#include "features/party/party_match_starting_layout.h"
#include "features/party/versus_dialog.h"
#include "features/rooms/room_road.h"
#include "features/tutorial/practice_dialog.h"
#include "features/tutorial/tutorial_kick2_dialog.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/party/messages.h"

REGISTER(TutorialGamePlayActivity, BaseActivity);

TutorialGamePlayActivity::TutorialGamePlayActivity() : mPitch(std::make_unique<PracticePitch>()) {}
TutorialGamePlayActivity::~TutorialGamePlayActivity() = default;

void TutorialGamePlayActivity::Hear(Ears& on) {
  BaseActivity::Hear(on);
  on(TutorialManager::EVENT_STATE_START, &TutorialGamePlayActivity::ShowTutorialState);
  on([](const CreatePartyResponseData& data) {
    if (!data.isSuccess) RoomRoad::ReturnToMain();
  });
  // The search is over, and no match follows.
  on(PartyMatchStartingLayout::EVENT_HIDE, [this] {
    if (IsLayoutReady() && !VersusDialog::instance) RoomRoad::ReturnToMain();
  });
}

void TutorialGamePlayActivity::OnStart() {
  BaseActivity::OnStart();
  AudioManager::PlayBackground(AudioType::STADIUM_CROWD);
  GameManager::GetInstance()->SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
  GamePadLayout::Create();
  mPitch->Build(*GetSceneRoot(), GetMapSize(), GetGameMode());
  ShowTutorialState(TutorialManager::GetCurrentTutorialState());
}

void TutorialGamePlayActivity::OnFixedUpdate() {
  BaseActivity::OnFixedUpdate();
  mPitch->Tick();
}

void TutorialGamePlayActivity::ShowTutorialState(TutorialState state) {
  if (state == TutorialState::KICK_2)
    TutorialKick2Dialog::Show(*this);
  else
    PracticeDialog::Show(*this, state);
}

// It calls off the search. The practice can't be left.
bool TutorialGamePlayActivity::OnBackPress() {
  if (PartyMatchStartingLayout::IsVisible()) PartyManager::GetInstance()->SendUnready();
  return true;
}
