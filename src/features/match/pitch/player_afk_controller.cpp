/*
 * Watches in public rooms whether a player is idle. Each fixed update counts down while there is
 * no input, and input fills the count again. At the warning mark the player becomes AFK, and from
 * then on markers rise from them at a fixed interval until they act or play stops.
 */
#include "features/match/pitch/player_afk_controller.h"

#include <algorithm>

#include "common/random.h"
#include "core/tools/string_key.h"
#include "engine/label.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/player_controller.h"
#include "model/known.h"
#include "model/match/types.h"
#include "ui/toast.h"

REGISTER(PlayerAfkController, BaseController);

void PlayerAfkController::OnAwake() {
  BaseController::OnAwake();
  SetEnabled(GetRoomType() == RoomType::PUBLIC);
}

void PlayerAfkController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  if (!mPlayerController) return;
  CheckPlayer();
  CreateMarkers();
}

void PlayerAfkController::CheckPlayer() {
  // The count is kept here, not refilled, so idle time before and after an interruption adds up.
  if (GetGameState() != GameState::PLAYING) {
    mIsAfk = false;
    return;
  }
  const SimPlayer* player = mPlayerController->GetSimPlayer();
  // A player without a body or input in the simulation counts as idle too.
  const bool isIdle = !player || !player->input ||
                      (player->input->joystick == JoystickState::UP && player->input->kick == KickState::UP);
  if (!isIdle) {
    mIsAfk = false;
    mAfkRemainingFrames = MAX_AFK_FRAMES;
  } else if (--mAfkRemainingFrames == AFK_WARNING_FRAMES) {
    // The count equals the mark in a single tick, so the message comes once, though the count runs
    // on.
    mIsAfk = true;
    if (mPlayerController->IsMe()) Toast::Show(GetString(StringKey::GAME_ACTIVITY_AFK_MESSAGE));
  }
}

void PlayerAfkController::OnGameStateChanged(const GameState* previousGameState,
                                             const GameState* newGameState, Team) {
  // The count is refilled at the first kick-off, and not at those that follow other states.
  if (previousGameState != GameState::STARTING || newGameState != GameState::SANTRA) return;
  mIsAfk = false;
  mAfkRemainingFrames = MAX_AFK_FRAMES;
}

// ---- Markers

void PlayerAfkController::CreateMarkers() {
  const int frame = GameManager::GetInstance()->GetFrame();
  if (!mIsAfk || frame - mLastAfkTextCreatedFrame < CREATE_AFK_TEXT_INTERVAL) return;
  mLastAfkTextCreatedFrame = frame;
  CreateMarker();
}

// White at first, and red when the countdown has ended.
void PlayerAfkController::CreateMarker() {
  constexpr float SECONDS = 1;
  Node& marker = *CreatePrefab("AfkZzzItem", nullptr);
  // Markers remove themselves after a second; dropping their empty handles keeps the list short.
  std::erase_if(mMarkers, [](const Handle<Node>& old) { return !old; });
  mMarkers.emplace_back(marker);
  const float offset = mPlayerController->GetRadius() * 2 / 3;
  const Vec2 place = mPlayerController->GetPosition() + Vec2{offset, offset};
  marker.SetPosition(place);
  Label& text = *marker.FindChild("Text")->GetComponent<Label>();
  // 1 at the warning, 0.5 halfway and 0 from the end on, as the count goes below zero.
  const float whiteness = std::clamp(float(mAfkRemainingFrames) / AFK_WARNING_FRAMES, 0.f, 1.f);
  text.SetColor({1, whiteness, whiteness, 1});

  Random& dice = Random::ForLooks();
  const Vec2 way{dice.Float(2, 3), dice.Float(2, 3)};
  Tween::Position(marker, place + way, SECONDS).Ease(Ease::LINEAR);
  Tween::Scale(marker, marker.GetScale() * 2, SECONDS).Ease(Ease::LINEAR);
  Tween::Alpha(text, 0, SECONDS).Ease(Ease::IN_CUBIC);
  Tween::After(marker, SECONDS, [&marker] { marker.Destroy(); });
}

void PlayerAfkController::OnDestroyed() {
  BaseController::OnDestroyed();
  // Markers are created without a parent, so they wouldn't go with the player's node.
  for (const Handle<Node>& marker : mMarkers) {
    if (marker) marker->Destroy();
  }
}
