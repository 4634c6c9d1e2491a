/*
 * Runs a practice pitch whose map, team and kick-offs can be changed from a panel while it is
 * open. Panel events arrive in OnEventReceive and lead to Santra, AddMe, RemoveMe or a new map,
 * while OnFixedUpdate advances players, ball and map. Between the old map and the new one
 * mMapController is null, and ticks, AddMe and Santra leave the field alone. mMyTeam outlives a
 * map change, so that the player can be put back.
 */
#include "offline/game_play_test_activity.h"

#include "core/project_settings.h"
#include "engine/label.h"
#include "match/ball_controller.h"
#include "match/ball_lock_area_controller.h"
#include "match/game_pad_layout.h"
#include "match/match_camera_controller.h"
#include "match/midfield_controller.h"
#include "match/player_controller.h"
#include "model/item_records.h"
#include "model/match_records.h"
#include "model/user_records.h"
#include "ui/alert_dialog.h"

REGISTER(GamePlayTestActivity, BaseActivity);

Handle<GamePlayTestActivity> GamePlayTestActivity::instance;

void GamePlayTestActivity::SetListeners() {
  BaseActivity::SetListeners();
  btnBack->SetOnClickListener(this);
  btnShowHide->SetOnClickListener(this);
}

void GamePlayTestActivity::OnStart() {
  BaseActivity::OnStart();
  instance = this;
  SetPhysicFrameRate(ProjectSettings::FRAME_RATE);
  // The layout and the map come before AddMe, which shows the one and puts the player on the
  // other.
  GamePadLayout::Create();
  CreateGameObjects();
  AddMe(Team::RED);
}

// ---- The field

void GamePlayTestActivity::CreateGameObjects() {
  mMapController = MapController::Create(GetSceneRoot());
  mMapController->CreateMap(mMapSize, mMapMode, mGameMode, [this](Node& field) {
    mMapController->GetMatchEventListeners().Add(*this);
    BallController& ball = BallController::Create(&field);
    if (mMapMode == MapMode::REAL_SOCCER) BallLockAreaController::Create(&field);
    MatchCameraController::instance->SetTargets(&ball, nullptr);
  });
}

// A moment later, so that what is destroyed has gone.
void GamePlayTestActivity::ChangeMap() {
  // There may be no controller already, when the last choice had no map. Setting it to null pauses
  // the ticks until the new map is made.
  if (mMapController) mMapController->Destroy();
  mMapController = nullptr;
  GamePadLayout::instance->GetNode().SetActive(false);
  InvokeDelayedAction(1, {this, &GamePlayTestActivity::RecreateGameObjects}, true);
}

void GamePlayTestActivity::RecreateGameObjects() {
  // A choice of size, mode and game may have no map. Then the field stays empty until another
  // choice is made, and mMyTeam is kept for it.
  if (!MapType::Get(mMapSize, mMapMode, mGameMode)) return;
  CreateGameObjects();
  if (mMyTeam != Team::NONE) AddMe(mMyTeam);
}

void GamePlayTestActivity::OnFixedUpdate() {
  BaseActivity::OnFixedUpdate();
  if (!mMapController) return;
  // Walks a copy, so that a change of ALL during a tick doesn't upset the loop. My input is set
  // before my own tick, and physics runs after all the ticks.
  for (PlayerController* player : PlayerController::List(PlayerController::ALL)) {
    if (player->IsMe()) {
      GamePadLayout::instance->PrepareCurrentInputs();
      player->SetCurrentInput(GamePadLayout::instance->PreparePlayerInput());
    }
    player->OnSimulateTick();
  }
  BallController::instance->OnSimulateTick();
  mMapController->OnSimulateTick();
  SimulatePhysic();
}

// ---- Who is on it

void GamePlayTestActivity::AddMe(Team team) {
  // RemoveMe sets mMyTeam to NONE, so it has to come before the new team is stored. The team is
  // kept even without a map; RecreateGameObjects uses it later.
  RemoveMe();
  mMyTeam = team;
  if (!mMapController || !GetUser()) return;
  auto player = std::make_shared<Player>();
  player->id = GetMyPlayerId();
  player->username = GetUser()->username;
  player->team = team;
  if (GetInventory()) player->items = GetInventory()->GetEquippedItems();
  auto matchPlayer = std::make_shared<MatchPlayer>();
  matchPlayer->id = player->id;
  matchPlayer->team = team;
  matchPlayer->player = player;
  matchPlayer->playerPower = player->GetPlayerPower();

  PlayerController& me = PlayerController::Create(mMapController->GetMap());
  me.SetMatchPlayer(matchPlayer);
  me.Santra();
  GamePadLayout::instance->GetNode().SetActive(true);
  MatchCameraController::instance->SetTargets(BallController::instance.Get(), &me);
  MatchCameraController::instance->StartInitAnim(true);
}

void GamePlayTestActivity::RemoveMe() {
  mMyTeam = Team::NONE;
  PlayerController* me = PlayerController::GetMe();
  if (!me) return;
  me->Destroy();
  MatchCameraController::instance->SetTargets(BallController::instance.Get(), nullptr);
}

// ---- Kick-off

void GamePlayTestActivity::Santra(Team team) {
  if (!mMapController) return;
  mIsSantra = true;
  for (PlayerController* player : PlayerController::ALL) player->Santra();
  BallController::instance->Reset();
  if (auto* midfield = mMapController->GetMidfieldController()) midfield->Activate(team);
}

void GamePlayTestActivity::OnMatchEvent(const MatchEvent& event) {
  const bool isTouch = event.type == MatchEvent::Type::TOUCHED || event.type == MatchEvent::Type::KICKED;
  // The first touch or kick by a player with an id of 0 or more ends the kick-off; later ones find
  // mIsSantra false.
  if (!mIsSantra || !isTouch || event.playerId < 0) return;
  mIsSantra = false;
  if (auto* midfield = mMapController->GetMidfieldController()) midfield->Deactivate();
}

// ---- What the developer does

void GamePlayTestActivity::OnClick(View& view) {
  if (&view == btnBack.Get()) {
    FinishActivity();
    return;
  }
  // Any view but the back button toggles the panel. The label follows the new state: a panel just
  // shown offers to hide itself.
  trPanel->SetActive(!trPanel->IsActive());
  btnShowHide->Find<Label>("Text").SetText(trPanel->IsActive() ? "Hide Panel" : "Show Panel");
}

// Asks first, unlike the back button on the screen, which leaves at once.
bool GamePlayTestActivity::OnBackPress() {
  AlertDialog::Show("Leave", "Do you want to leave?")
      .SetPositiveButton("Leave", [] { FinishActivity(); })
      .SetNegativeButton("Cancel");
  return true;
}

void GamePlayTestActivity::OnEventReceive(int e, const EventData& datas) {
  using Events = GamePlayTestEvents;
  // The ids are handed out at run time, so they can't be case labels. In the last three, the comma
  // stores the new choice before ChangeMap runs.
  if (e == Events::EVENT_RED_SANTRA_CLICKED) Santra(Team::RED);
  if (e == Events::EVENT_BLUE_SANTRA_CLICKED) Santra(Team::BLUE);
  if (e == Events::EVENT_ADD_ME_RED_CLICKED) AddMe(Team::RED);
  if (e == Events::EVENT_ADD_ME_BLUE_CLICKED) AddMe(Team::BLUE);
  if (e == Events::EVENT_REMOVE_ME_CLICKED) RemoveMe();
  if (e == Events::EVENT_REMOVE_SELECTED_PLAYER) datas.Get<PlayerController*>(0)->Destroy();
  if (e == Events::EVENT_MAP_SIZE_CHANGED) mMapSize = datas.Get<const MapSize*>(0), ChangeMap();
  if (e == Events::EVENT_MAP_MODE_CHANGED) mMapMode = datas.Get<const MapMode*>(0), ChangeMap();
  if (e == Events::EVENT_GAME_MODE_CHANGED) mGameMode = datas.Get<const GameMode*>(0), ChangeMap();
}
