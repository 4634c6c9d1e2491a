#include "features/match/pitch/ball_fx_controller.h"

#include <cmath>
#include <numbers>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "engine/clock.h"
#include "engine/line.h"
#include "engine/particles.h"
#include "features/match/cosmetics.h"
#include "features/match/game_manager.h"
#include "features/match/match_events.h"
#include "features/match/pad/vibration_utils.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/kick_flash.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"

REGISTER(BallFxController, BaseController);

Handle<BallFxController> BallFxController::instance;

namespace {

constexpr float LEAST_GOAL_WALL_IMPACT = 2, LEAST_WALL_IMPACT = 5;
constexpr float TRAIL_SECONDS = 1;

void PlayParticles(Node& node) {
  node.Walk([](Node& part) {
    if (auto* particles = part.GetComponent<Particles>()) particles->Restart();
  });
}

void SetTrailsEmitting(Node& node, bool isEmitting) {
  node.Walk([=](Node& part) {
    if (auto* trail = part.GetComponent<Trail>()) trail->SetEmitting(isEmitting);
  });
}

std::string GetTrailKey(const Ref<Player>& player) {
  return ChooseCosmetic(player ? player->GetEquippedBallTrailItem() : nullptr, "bt_");
}

}  // namespace

void BallFxController::Hear(Ears& on) {
  on(PlayerController::EVENT_CREATED,
     [this](PlayerController* player) { LoadTrail(GetTrailKey(player->GetPlayer())); });
  on(EditControlsEvents::EVENT_GAME_EFFECTS_CHANGED, [this](bool isOn) {
    mIsEffectsEnabled = isOn;
    trFootprint->SetActive(mIsEffectsEnabled);
  });
}

void BallFxController::OnAwake() {
  BaseController::OnAwake();
  instance = this;
  mIsEffectsEnabled = GetAppSettings()->gameEffect;
}

void BallFxController::BindViews() {
  BaseController::BindViews();
  mBallController = GetNode().GetComponent<BallController>();
}

void BallFxController::OnStart() {
  BaseController::OnStart();
  trFootprint->SetActive(mIsEffectsEnabled);
  LoadTrail("bt_default");
  for (PlayerController* player : PlayerController::ALL) LoadTrail(GetTrailKey(player->GetPlayer()));
}

void BallFxController::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool) {
  mLastKicks.erase(matchPlayer->id);
}

void BallFxController::OnMatchEvent(const MatchEvent& event) {
  if (event.type == MatchEvent::Type::TOUCHED && event.part) return OnHit(event);
  const PlayerController* player = PlayerController::GetById(event.playerId);
  if (event.type == MatchEvent::Type::KICKED && player) OnKick(*player, event);
}

// ---- Kicks

void BallFxController::OnKick(const PlayerController& player, const MatchEvent& event) {
  auto [last, isFirst] = mLastKicks.try_emplace(event.playerId, event.frame);
  if (!isFirst && event.frame - last->second < LEAST_TIME_BETWEEN_KICKS) return;
  last->second = event.frame;
  const MatchPlayer& matchPlayer = *player.GetMatchPlayer();
  const bool isPower = event.input.kick == KickState::POWER_KICK &&
                       MapController::instance->GetPitch().map->gameMode != GameMode::EQUAL;
  if (isPower) {
    PlayPowerKickFx(matchPlayer);
  } else {
    PlayKickFx();
  }
  if (matchPlayer.IsMe() && !IsCurrentActivity(ActivityType::MATCH_REPLAY))
    isPower ? VibrationUtils::PowerKick() : VibrationUtils::Kick();
  if (mIsEffectsEnabled) ShowKickFlash(player, event, isPower);
  SendEvent(EVENT_KICK_SOUND_PLAYED, matchPlayer.id);
}

void BallFxController::PlayKickFx() { AudioManager::Play(AudioType::KICK); }

void BallFxController::PlayPowerKickFx(const MatchPlayer& matchPlayer) {
  HideBallTrailFx();
  AudioManager::Play(AudioType::POWER_KICK);
  if (!mIsEffectsEnabled) return;
  mActiveBallTrail = LoadTrail(GetTrailKey(matchPlayer.player));
  if (!mActiveBallTrail) return;
  Tween::Kill(*mActiveBallTrail);
  mActiveBallTrail->SetScale(1);
  mActiveBallTrail->SetActive(true);
  SetTrailsEmitting(*mActiveBallTrail, true);
  PlayParticles(*mActiveBallTrail);
  InvokeDelayedAction(TRAIL_SECONDS, {this, &BallFxController::HideBallTrailFx}, true);
}

void BallFxController::HideBallTrailFx() {
  if (!mActiveBallTrail) return;
  Node& trail = *std::exchange(mActiveBallTrail, nullptr);
  SetTrailsEmitting(trail, false);
  Tween::Scale(trail, 0, 1).OnComplete([&trail] { trail.SetActive(false); });
}

void BallFxController::ClearTrails() {
  GetNode().Walk([](Node& part) {
    if (auto* trail = part.GetComponent<Trail>()) trail->Clear();
  });
}

// Made once and kept hidden, so that no kick has to wait for it.
Node* BallFxController::LoadTrail(const std::string& key) {
  if (!mIsEffectsEnabled) return nullptr;
  Handle<Node>& trail = mTrails[key];
  if (!trail) {
    trail = CreatePrefab(key, trTrails.Get());
    if (trail) trail->SetActive(false);
  }
  return trail.Get();
}

// ---- Hits

bool BallFxController::IsDue(double& lastTime) const {
  const double now = Clock::GetTime();
  if (lastTime >= 0 && now - lastTime <= GOAL_POST_SOUND_MINIMUM_INTERVAL) return false;
  lastTime = now;
  return true;
}

void BallFxController::OnHit(const MatchEvent& event) {
  const std::string_view tag = event.part->tag;
  const Vec2 way = event.point - event.ball.position;
  const float distance = way.Length();
  const float impact = distance > 0.00001f ? std::abs(Dot(way, event.ball.velocity)) / distance : 0;
  const Team side = event.part->position.x < 0 ? Team::RED : Team::BLUE;
  if (tag == GameObjectTag::GOAL_POST) {
    if (IsDue(mLastGoalPostHitTime)) OnGoalPostHit(*event.part, event.ball.velocity.Length(), impact);
  } else if (tag == GameObjectTag::GOAL_WALL) {
    if (impact <= LEAST_GOAL_WALL_IMPACT || !IsDue(mLastGoalWallHitTime)) return;
    SendEvent(EVENT_BALL_HIT_TO_GOAL_WALL, side, impact);
    // After a goal the ball hits the net, which the goal's own sound has.
    const GameState* state = GetShownGameState();
    if (state != GameState::GOAL && state != GameState::WIN) AudioManager::Play(AudioType::BALL_HIT_WALL);
  } else if (tag == GameObjectTag::BALL_AREA_WALL) {
    if (impact <= LEAST_WALL_IMPACT || !IsDue(mLastWallHitTime)) return;
    if (mIsEffectsEnabled) {
      psWallHitFx->SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> - 90);
      PlayParticles(*psWallHitFx);
    }
    AudioManager::Play(AudioType::BALL_HIT_WALL);
  }
}

void BallFxController::OnGoalPostHit(const PitchPart& post, float speed, float impact) {
  PlayGoalPostSound(speed);
  if (mIsEffectsEnabled && speed > BALL_SPEED_SLOW) {
    psGoalPostFx->SetPosition(post.position);
    psGoalPostFx->SetScale(speed > BALL_SPEED_FAST ? 0.6f : speed > BALL_SPEED_MEDIUM ? 0.45f : 0.3f);
    PlayParticles(*psGoalPostFx);
  }
  SendEvent(EVENT_BALL_HIT_TO_GOAL_POST, post.position.x < 0 ? Team::RED : Team::BLUE, impact / 5);
}

void BallFxController::PlayGoalPostSound(float speed) {
  if (speed > BALL_SPEED_FAST) {
    AudioManager::Play(AudioType::HIT_GOAL_POST_FAST);
    if (GetShownGameState() == GameState::PLAYING) AudioManager::Play(AudioType::MISSED_GOAL_REACTION);
    VibrationUtils::HitGoalPostFast();
  } else if (speed > BALL_SPEED_MEDIUM) {
    AudioManager::Play(AudioType::HIT_GOAL_POST_MEDIUM);
    VibrationUtils::HitGoalPostMedium();
  } else if (speed > BALL_SPEED_SLOW) {
    AudioManager::Play(AudioType::HIT_GOAL_POST_SLOW);
    VibrationUtils::HitGoalPostSlow();
  }
}

// ---- The crowd

void BallFxController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  const BaseActivity* activity = GetCurrentActivity();
  const bool isPractice = activity && activity->GetActivityType() == ActivityType::INPUT_SETTINGS;
  if (!isPractice) CheckOpponentPressure();
}

// Begins when a side has the ball before the other's goal, and goes on while the ball is there, whoever has it.
void BallFxController::CheckOpponentPressure() {
  const bool isInRedArea = mBallController->IsInsidePressureArea(Team::RED);
  const bool isInBlueArea = mBallController->IsInsidePressureArea(Team::BLUE);
  if (GetShownGameState()->IsEndOfMatch() || (!isInRedArea && !isInBlueArea)) return StopPressure();
  if (mPressuringTeam != Team::NONE) return;
  const auto& owner = MapController::instance->GetRun().ownership.GetCurrentOwner();
  if (!owner || owner->team != (isInRedArea ? Team::BLUE : Team::RED)) return;
  mPressuringTeam = owner->team;
  AudioManager::Play(AudioType::OPPONENT_PRESSURE_1);
  AudioManager::Play(AudioType::OPPONENT_PRESSURE_2);
}

void BallFxController::StopPressure() {
  if (mPressuringTeam == Team::NONE) return;
  mPressuringTeam = Team::NONE;
  AudioManager::Stop(AudioType::OPPONENT_PRESSURE_1);
  AudioManager::Stop(AudioType::OPPONENT_PRESSURE_2);
}
