#include "features/test_pitch/game_play_test_activity.h"

#include <algorithm>
#include <set>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/project_settings.h"
#include "engine/label.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_lock_area_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/alert_dialog.h"

REGISTER(GamePlayTestActivity, BaseActivity);

Handle<GamePlayTestActivity> GamePlayTestActivity::instance;

void GamePlayTestActivity::Hear(Ears& on) {
  BaseActivity::Hear(on);
  using Panel = GamePlayTestPanel;
  on(Panel::EVENT_RED_SANTRA_CLICKED, [this] { Santra(Team::RED); });
  on(Panel::EVENT_BLUE_SANTRA_CLICKED, [this] { Santra(Team::BLUE); });
  on(Panel::EVENT_ADD_ME_RED_CLICKED, [this] { AddMe(Team::RED); });
  on(Panel::EVENT_ADD_ME_BLUE_CLICKED, [this] { AddMe(Team::BLUE); });
  on(Panel::EVENT_REMOVE_ME_CLICKED, &GamePlayTestActivity::RemoveMe);
  on(Panel::EVENT_ADD_RED_BOT_CLICKED,
     [this](const Ref<PlayerPower>& power, int level) { AddBot(Team::RED, power, level); });
  on(Panel::EVENT_ADD_BLUE_BOT_CLICKED,
     [this](const Ref<PlayerPower>& power, int level) { AddBot(Team::BLUE, power, level); });
  on(Panel::EVENT_REMOVE_RED_BOT_CLICKED, [this] { RemoveBot(Team::RED); });
  on(Panel::EVENT_REMOVE_BLUE_BOT_CLICKED, [this] { RemoveBot(Team::BLUE); });
  on(Panel::EVENT_REMOVE_SELECTED_PLAYER, [](PlayerController* player) { player->Destroy(); });
  on(Panel::EVENT_MAP_SIZE_CHANGED, [this](const MapSize* size) { mMapSize = size, ChangeMap(); });
  on(Panel::EVENT_MAP_MODE_CHANGED, [this](const MapMode* mode) { mMapMode = mode, ChangeMap(); });
  on(Panel::EVENT_GAME_MODE_CHANGED, [this](const GameMode* mode) { mGameMode = mode, ChangeMap(); });
}

void GamePlayTestActivity::SetListeners() {
  BaseActivity::SetListeners();
  btnBack->SetOnClickListener(this);
  btnShowHide->SetOnClickListener(this);
}

// It has woken by then: bots ask it whether they may play.
void GamePlayTestActivity::PrepareUi() {
  BaseActivity::PrepareUi();
  trPanel->SetActive(false);
}

void GamePlayTestActivity::OnStart() {
  BaseActivity::OnStart();
  AudioManager::PlayBackground(AudioType::STADIUM_CROWD);
  instance = this;
  GameManager::GetInstance()->SetPhysicsFrameRate(ProjectSettings::FRAME_RATE);
  GamePadLayout::Create().GetNode().SetActive(false);
  CreateGameObjects();
  MatchCameraController::instance->StartInitAnim(true);
  for (Team team : {Team::RED, Team::BLUE})
    AddBot(team, GetInventory()->GetCharacter()->GetPlayerPower(), 10);
}

// ---- The field

void GamePlayTestActivity::CreateGameObjects() {
  mRun.emplace(MapType::Get(mMapSize, mMapMode, mGameMode), MatchSettings::Of(GetConfig()));
  mMapController = MapController::Create(GetSceneRoot(), *mRun);
  mMapController->CreateMap([this](Node& field) {
    BallController& ball = BallController::Create(&field);
    if (mMapMode == MapMode::REAL_SOCCER) BallLockAreaController::Create(&field);
    MatchCameraController::instance->SetTargets(&ball, nullptr);
  });
}

// A moment later, so that what is destroyed has gone. On the way to a field there may be changes without one.
void GamePlayTestActivity::ChangeMap() {
  if (mMapController) {
    mPlayersForMapChange.clear();
    for (PlayerController* player : PlayerController::List(PlayerController::ALL)) {
      mPlayersForMapChange.push_back(player->GetMatchPlayer());
      player->Destroy();
    }
    mMapController->Destroy();
    mMapController = nullptr;
  }
  GamePadLayout::instance->GetNode().SetActive(false);
  InvokeDelayedAction(1, {this, &GamePlayTestActivity::RecreateGameObjects}, true);
}

void GamePlayTestActivity::RecreateGameObjects() {
  if (!MapType::Get(mMapSize, mMapMode, mGameMode)) return;
  CreateGameObjects();
  for (const Ref<MatchPlayer>& player : mPlayersForMapChange) {
    if (player->player->isBot)
      AddBot(player->team, player->playerPower, player->player->botLevel);
    else
      AddMe(player->team);
  }
}

void GamePlayTestActivity::OnFixedUpdate() {
  BaseActivity::OnFixedUpdate();
  if (!mMapController) return;
  mMapController->RunLocalTick();
  if (mIsSantra && mRun->ownership.GetCurrentOwner()) EndSantra();
}

// ---- Who is on it

PlayerController& GamePlayTestActivity::AddPlayer(const Ref<Player>& player,
                                                  const Ref<PlayerPower>& playerPower) {
  player->items = GetInventory()->GetEquippedItems();
  const Ref<MatchPlayer> matchPlayer = MatchPlayer::Of(player);
  matchPlayer->playerPower = playerPower;
  PlayerController& controller = PlayerController::Create(mMapController->GetMap());
  controller.SetMatchPlayer(matchPlayer);
  return controller;
}

void GamePlayTestActivity::AddMe(Team team) {
  RemoveMe();
  if (!mMapController) return;
  auto player = std::make_shared<Player>();
  player->id = GetMyPlayerId();
  player->username = GetUser()->username;
  player->team = team;
  PlayerController& me = AddPlayer(player, GetInventory()->GetCharacter()->GetPlayerPower());
  GamePadLayout::instance->GetNode().SetActive(true);
  MatchCameraController::instance->SetTargets(BallController::instance.Get(), &me);
}

void GamePlayTestActivity::RemoveMe() {
  PlayerController* me = PlayerController::GetMe();
  if (!me) return;
  me->Destroy();
  MatchCameraController::instance->SetTargets(BallController::instance.Get(), nullptr);
}

void GamePlayTestActivity::AddBot(Team team, const Ref<PlayerPower>& playerPower, int botLevel) {
  if (!mMapController) return;
  auto player = std::make_shared<Player>();
  player->id = GetFreeId();
  player->username = "bot " + std::to_string(player->id);
  player->team = team;
  player->botLevel = botLevel;
  player->isBot = true;
  AddPlayer(player, playerPower).EnableBotController();
}

// Players of this frame aren't in PlayerController::ALL yet.
int GamePlayTestActivity::GetFreeId() const {
  std::set<int> taken{GetMyPlayerId()};
  for (const Node* node : mMapController->GetMap()->GetChildren()) {
    if (const auto* player = node->GetComponent<PlayerController>())
      taken.insert(player->GetMatchPlayer()->id);
  }
  int id = 0;
  while (taken.contains(id)) id++;
  return id;
}

void GamePlayTestActivity::RemoveBot(Team team) {
  const auto& players = PlayerController::ALL;
  auto bot = std::ranges::find_if(players, [=](const PlayerController* player) {
    return player->GetPlayer()->isBot && player->GetTeam() == team;
  });
  if (bot != players.end()) (*bot)->Destroy();
}

void GamePlayTestActivity::OnUpdate() {
  BaseActivity::OnUpdate();
  PlayerController::SelectTapped(GetCamera());
}

// ---- Kick-off

void GamePlayTestActivity::Santra(Team team) {
  if (!mMapController) return;
  mIsSantra = true;
  for (PlayerController* player : PlayerController::ALL) player->Santra();
  BallController::instance->Reset();
  mRun->ownership.Reset();
  if (auto* midfield = mMapController->GetMidfieldController()) midfield->Activate(team);
}

void GamePlayTestActivity::EndSantra() {
  mIsSantra = false;
  if (auto* midfield = mMapController->GetMidfieldController()) midfield->Deactivate();
}

// ---- What the developer does

void GamePlayTestActivity::OnClick(View& view) {
  if (&view == btnBack.Get()) {
    FinishActivity();
    return;
  }
  trPanel->SetActive(!trPanel->IsActive());
  btnShowHide->Find<Label>("Text").SetText(trPanel->IsActive() ? "Hide Panel" : "Show Panel");
}

bool GamePlayTestActivity::OnBackPress() {
  AlertDialog::Show("Leave", "Do you want to leave?")
      .SetPositiveButton("Leave", [] { FinishActivity(); })
      .SetNegativeButton("Cancel");
  return true;
}
