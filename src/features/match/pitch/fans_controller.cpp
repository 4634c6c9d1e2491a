/*
 * Builds the stands around a pitch, fills them with fans and makes these sway by what happens in
 * the match. CreateStands cuts the outline into stands, each a FansController and a Crowd on one
 * node, and the fans are made when a stand is activated. From then on OnLateUpdate finds one
 * excitement for the whole stand and shakes each fan by it, and Crowd draws them as a single mesh.
 * A stand that is switched off keeps its fans but neither moves nor draws them.
 */
#include "features/match/pitch/fans_controller.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "common/random.h"
#include "core/controller/ears.h"
#include "engine/clock.h"
#include "engine/geometry.h"
#include "engine/world_graphic.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/match_events.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/match_layers.h"
#include "match_sim/pitch.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"

REGISTER(FansController, BaseController);

namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr int PICTURES = 14, ROWS = 4;

Handle<BaseActivity> sTooSlowFor;  // the match that this device can't show with them

Random& GetDice() { return Random::ForLooks(); }
float Swing(float most) { return GetDice().Float(-most, most); }
// How far a value follows its target within a frame, for a low-pass of so many Hertz.
float Follow(float hertz, float seconds) { return 1 - std::exp(-2 * PI * hertz * seconds); }

// All on a stand at once, each behind a rail that stays where it is.
class Crowd final : public WorldGraphic {
 public:
  void Draw(Painter& painter) override {
    const auto& stand = *GetNode().GetComponent<FansController>();
    if (!stand.IsActivated() || stand.GetFans().empty()) return;
    // Shared by the crowds of all stands, so each must first clear what the last one left.
    static Geometry geometry;
    geometry.Clear();
    const Sprite& rail = *stand.GetRail();
    const float half = FanController::SIZE / 2, railHeight = 2 * half * rail.place.height / rail.place.width;
    for (const FanController& fan : stand.GetFans()) {
      // Each fan is followed by their own rail, so the rail covers them, and the next fan, who
      // stands lower, covers both. The rail takes the seat and not the place, and so does not
      // sway.
      Add(*fan.GetPicture(), {-half, -half, 2 * half, 2 * half}, fan.GetPlace(), geometry);
      Add(rail, {-half, -half - railHeight / 2, 2 * half, railHeight}, fan.GetSeat(), geometry);
    }
    // The mesh has one texture, the rail's, so the fans' pictures must lie in that same texture.
    painter.Mesh(rail.texture, geometry.vertices, geometry.indices);
  }

 private:
  void Add(const Sprite& picture, const Rect& part, const Affine& place, Geometry& geometry) const {
    const size_t first = geometry.vertices.size();
    geometry.AddQuad(part, picture.GetUv(), GetColor());
    for (size_t i = first; i < geometry.vertices.size(); i++)
      geometry.vertices[i].position = place * geometry.vertices[i].position;
  }
};

}  // namespace

REGISTER(Crowd, WorldGraphic);

// ---- One of them

FanController::FanController(SpritePtr picture)
    : mPicture(std::move(picture)),
      mDrivePosition{Swing(1), Swing(1)},
      mDriveRotation(Swing(1)),
      mRandomPosition(1 + Swing(0.2f)),
      mRandomRotation(1 + Swing(0.2f)) {}

void FanController::SetPosition(Vec2 position, float degrees) {
  mInitialPosition = position;
  mInitialRotation = degrees;
}

// A drive runs after chance, and the body after the drive. Both are quicker the more there is to see.
void FanController::Shake(float excitement, float seconds) {
  // At full excitement and 1/60 of a second the drive goes about 19% of the way to its target (2
  // Hertz) and the body about 27% (3 Hertz).
  const float drive = Follow(1.8f * excitement + 0.2f, seconds);
  const float body = Follow(2.4f * excitement + 0.6f, seconds);
  mDrivePosition = Lerp(mDrivePosition, Vec2{Swing(1), Swing(1)}, drive);
  mDriveRotation = std::lerp(mDriveRotation, Swing(1), drive);
  // At excitement 1 the liveliest fan aims at up to 3 * 1.2 = 3.6 units along each axis and 15 *
  // 1.2 = 18 degrees; at 0.25 it is a quarter of that.
  mPositionOffset = Lerp(mPositionOffset, mDrivePosition * (3 * excitement * mRandomPosition), body);
  mRotationOffset = std::lerp(mRotationOffset, 15 * excitement * mRandomRotation * mDriveRotation, body);
}

Affine FanController::GetPlace() const {
  return Affine::Of(mInitialPosition + mPositionOffset, mInitialRotation + mRotationOffset, {1, 1});
}

Affine FanController::GetSeat() const { return Affine::Of(mInitialPosition, mInitialRotation, {1, 1}); }

// ---- A stand

void FansController::CreateStands(const Pitch& pitch, Node& map) {
  const std::vector<Vec2>& corners = pitch.playerAreaOutline;  // clockwise
  for (size_t i = 0; i < corners.size(); i++) {
    const Vec2 from = corners[i], to = corners[(i + 1) % corners.size()];
    // With two sides, an edge that crosses x = 0 is cut there, so that each stand cheers for one
    // team. From x = -10 to 30 the cut lies at -10 / (-10 - 30) = 0.25 of the way.
    if (pitch.map->mapMode->isFFA || from.x * to.x >= 0) {
      CreateStand(pitch, map, from, to);
    } else {
      const Vec2 middle = Lerp(from, to, from.x / (from.x - to.x));  // where the two sides part
      CreateStand(pitch, map, from, middle);
      CreateStand(pitch, map, middle, to);
    }
  }
}

void FansController::CreateStand(const Pitch& pitch, Node& map, Vec2 from, Vec2 to) {
  const float BOARDS = 1.2f;  // between field and stand
  Node& node = Node::Create("Stand", &map);
  auto& stand = node.AddComponent<FansController>();
  stand.mWidth = (to - from).Length();
  stand.mAlong = (to - from) / stand.mWidth;
  // A quarter turn to the left, which leads away from the field only because the corners run
  // clockwise: along the top edge (1, 0) becomes (0, 1).
  stand.mOutwards = {-stand.mAlong.y, stand.mAlong.x};
  stand.mStart = from + stand.mOutwards * BOARDS;
  const MapMode* mode = pitch.map->mapMode;
  stand.mIsTurned = mode == MapMode::JAPAN || mode == MapMode::JAPAN_ELIMINATION;
  if (!mode->isFFA) {
    const bool isRight = from.x + to.x > 0;
    stand.mTeam = isRight ? Team::RED : Team::BLUE;
    stand.mOpponentGoalPosition = pitch.goals[isRight ? 1 : 0].position;
  }
  auto& crowd = node.AddComponent<Crowd>();
  crowd.SetLayer(MatchLayers::GROUND);
  crowd.SetOrder(1);
}

void FansController::Hear(Ears& on) {
  on(EditControlsEvents::EVENT_SHOW_FANS_CHANGED,
     [this](bool areShown) { areShown ? ActivateFansIfNeeded(true) : DeactivateFans(); });
  on(FpsLayout::EVENT_BAD_FPS, [this] {
    sTooSlowFor = GetCurrentActivity();
    DeactivateFans();
  });
  on(BallFxController::EVENT_BALL_HIT_TO_GOAL_POST, [this](Team team, float) {
    if (team == mTeam || mTeam == Team::NONE) mIsHitGoalPostAccumulator = 30;
  });
}

void FansController::PrepareUi() {
  BaseController::PrepareUi();
  ActivateFansIfNeeded(false);
}

void FansController::ActivateFansIfNeeded(bool isForceToShow) {
  const BaseActivity* activity = GetCurrentActivity();
  const ActivityType* screen = activity ? activity->GetActivityType() : nullptr;  // none: a sample
  // An express wish to see the fans overrides the note of a bad frame rate, which all stands
  // share.
  if (isForceToShow) sTooSlowFor = nullptr;
  if (activity && sTooSlowFor.Get() == activity) return;  // the match goes on with another map
  // A replay shows the fans whatever the settings say. Elsewhere both the config and the player
  // must want them, and the screen must be the game or none.
  if (screen != ActivityType::MATCH_REPLAY) {
    if (!GetConfig().isFansEnabled2 || !(isForceToShow || GetAppSettings()->fans)) return;
    if (screen && screen != ActivityType::GAME) return;
  }
  if (mFans.empty()) CreateFans();
  mIsFansActivated = true;
}

// Cell by cell, the first row at the field.
void FansController::CreateFans() {
  mRail = GetSpriteFromAtlas("fan_rail", AtlasType::FAN);
  if (!mRail) return;
  const int columns = int(mWidth) / FAN_SIZE, count = ROWS * columns;
  for (int i = 0; i < count; i++) {
    // Cell i is taken with a chance of 1 - i / count, so the first is all but sure, and with 40
    // cells number 20, which begins the third row, is taken half of the time.
    if (GetDice().Float(0, 1) >= 1 - float(i) / float(count)) continue;
    const float along = 2 + float(FAN_SIZE * (i % columns)) + Swing(1);
    const float outwards = 2 + float(FAN_SIZE * (i / columns)) + GetDice().Float(0, 1.5f);
    const Vec2 place = mStart + mAlong * along + mOutwards * outwards;
    SpritePtr picture =
        GetSpriteFromAtlas("fan_" + std::to_string(mFans.size() % PICTURES + 1), AtlasType::FAN);
    if (!picture) return;
    // Turned fans have their feet to the middle: at (0, 10) the angle is -90 + 90 = 0, at (0, -10)
    // it is 90 + 90 = 180.
    mFans.emplace_back(std::move(picture))
        .SetPosition(place, mIsTurned ? std::atan2(-place.y, -place.x) * 180 / PI + 90 : 0);
  }
  // A fan who stands lower is in front.
  std::ranges::sort(mFans, std::greater(), [](const FanController& fan) { return fan.GetPlace().ty; });
}

// ---- What they see

float FansController::FindExcitement() {
  const GameState* state = GetShownGameState();
  const Team winner = GetShownGameStateTeam();
  const bool isDecided = state == GameState::GOAL || state == GameState::WIN ||
                         (state == GameState::TIME_IS_OVER && winner != Team::NONE);
  if (isDecided) return mTeam == Team::NONE || mTeam == winner ? 1 : 0.1f;
  // Each call uses up one frame of the count, so this may run only once a frame for a stand, not
  // once for each fan.
  if (mIsHitGoalPostAccumulator > 0) {
    mIsHitGoalPostAccumulator--;
    return 1;
  }
  const bool isPressing = mTeam != Team::NONE && BallFxController::instance && BallController::instance &&
                          BallFxController::instance->GetPressuringTeam() == mTeam;
  if (!isPressing) return 0.25f;
  const float distance = (BallController::instance->GetPosition() - mOpponentGoalPosition).Length();
  // Falls evenly from 0.9 at the goal to 0. With the goal at x = 40, a ball 10 units away gives
  // 0.9 - 0.25 = 0.65, and one 30 units away 0.15, less than the 0.25 of a quiet stand.
  return std::max(0.f, 0.9f - std::min(distance / std::abs(mOpponentGoalPosition.x), 1.f));
}

void FansController::OnLateUpdate() {
  BaseController::OnLateUpdate();
  if (!mIsFansActivated) return;
  const float excitement = FindExcitement();
  for (FanController& fan : mFans) fan.Shake(excitement, Clock::GetDelta());
}
