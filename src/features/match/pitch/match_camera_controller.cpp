/*
 * Moves the camera after ball and player and sets its zoom. SetTargets gives it what to follow,
 * and until there is a ball OnLateUpdate leaves the position alone. The zoom starts from a value
 * for the map's size and glides to the user's own once the versus dialog hides. The followed place
 * is kept in mMiddle, apart from the shake, which lives on a child node and is added when the
 * position is set.
 */
#include "features/match/pitch/match_camera_controller.h"

#include <algorithm>
#include <cmath>

#include "core/controller/ears.h"
#include "engine/clock.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/party/versus_dialog.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"

REGISTER(MatchCameraController, BaseController);

Handle<MatchCameraController> MatchCameraController::instance;

void MatchCameraController::Hear(Ears& on) {
  on(VersusDialog::EVENT_HIDE, [this] { StartInitAnim(false); });
}

void MatchCameraController::AssignObjects() {
  BaseController::AssignObjects();
  instance = this;
  // A copy: SetCameraOffset changes this one and not the settings.
  mOffset = GetUserSettings()->cameraOffset;
  mShake = Node::Create("Shake", &GetNode());
}

void MatchCameraController::PrepareUi() {
  BaseController::PrepareUi();
  SetInitialZoom();
}

void MatchCameraController::OnGameMeJoined(const Ref<Match>&) { SetInitialZoom(); }

void MatchCameraController::SetTargets(BallController* ballController, PlayerController* playerController) {
  mBallController = ballController;
  mMyPlayerController = playerController;
}

// ---- Zoom

int MatchCameraController::GetUserZoom() const { return GetUserSettings()->cameraZoom; }
float MatchCameraController::GetCameraZoom() const { return mCamera->GetSize(); }

void MatchCameraController::SetInitialZoom() {
  // Indexed by the size's id minus 1, so ids start at 1, and those above 6 use the last entry. Id
  // 3 gives 45, or 29.7 in a free-for-all.
  static constexpr int ZOOMS[] = {INITIAL_ZOOM_1V1, INITIAL_ZOOM_2V2, INITIAL_ZOOM_3V3,
                                  INITIAL_ZOOM_4V4, INITIAL_ZOOM_5V5, INITIAL_ZOOM_6V6};
  const MapSize* size = GetMapSize();
  const BaseActivity* activity = GetActivity();
  if (!size || (activity && activity->GetActivityType() == ActivityType::INPUT_SETTINGS)) {
    return mCamera->SetSize(float(GetUserZoom()));
  }
  const float zoom = float(ZOOMS[std::min(size->id, 6) - 1]);
  mCamera->SetSize(GetMapMode() && GetMapMode()->isFFA ? zoom * 0.66f : zoom);
}

void MatchCameraController::StartInitAnim(bool isTutorial) {
  // The flag is set before the size is checked, so a call without a map size uses up the one run
  // too.
  if (std::exchange(mIsInitAnimStarted, true) || !GetMapSize()) return;
  SetInitialZoom();
  Tween::To<&Camera::GetSize, &Camera::SetSize>(*mCamera, float(GetUserZoom()), isTutorial ? 1 : 3)
      .Ease(Ease::IN_OUT_QUAD);
}

void MatchCameraController::SetCameraZoom(int zoom) {
  Post([this, zoom] {
    // Otherwise a running StartInitAnim would go on changing the size and undo this one.
    Tween::Kill(*mCamera);
    mCamera->SetSize(float(zoom));
  });
}

// ---- Place

// What my zoom shows, whatever the camera shows now.
Vec2 MatchCameraController::GetView() const {
  const float height = 2 * float(GetUserZoom());
  return {mCamera->GetAspect() * height, height};
}

// How far its middle may be from that of the field.
Vec2 MatchCameraController::GetReach() const {
  const Vec2 area = MapController::instance->GetPitch().playerAreaSize, beyond = area - GetView();
  // With an area of 100 x 60 and a view of 80 x 40 the reach is 10 x 10; an offset of 2 adds 10 x
  // 6. If the view is the larger one, the absolute value lets the camera move as long as the whole
  // field stays in view.
  return Vec2{std::abs(beyond.x), std::abs(beyond.y)} / 2 + area * (float(mOffset) / 20);
}

Vec2 MatchCameraController::FindTarget() const {
  const Vec2 ball = mBallController->GetNode().GetPosition().XY();
  const bool isFollowingMe = mMyPlayerController && !mMyPlayerController->GetMatchPlayer()->isPenalized;
  if (!isFollowingMe) return ball;
  const Vec2 me = mMyPlayerController->GetNode().GetPosition().XY(), middle = (ball + me) / 2;
  const Vec2 view = GetView();
  const float radius = mMyPlayerController->GetRadius();
  // Each axis is judged alone. With a view 100 wide and a radius of 2, the limit is 92: ball at 0
  // and me at 100 give 87.5 instead of 50.
  const bool isApartX = std::abs(ball.x - me.x) > view.x - 4 * radius;
  const bool isApartY = std::abs(ball.y - me.y) > view.y - radius;
  return {Lerp(middle.x, me.x, isApartX ? 0.75f : 0), Lerp(middle.y, me.y, isApartY ? 0.75f : 0)};
}

void MatchCameraController::OnLateUpdate() {
  BaseController::OnLateUpdate();
  if (!mBallController) return;
  // At 0.02 seconds a frame covers 6% of the way. The cap at 1 keeps a frame longer than a third
  // of a second from overshooting.
  mMiddle = Lerp(mMiddle, FindTarget(), std::min(Clock::GetDelta() * SMOOTHING, 1.f));
  const Vec2 reach = GetReach();
  mMiddle = {std::clamp(mMiddle.x, -reach.x, reach.x), std::clamp(mMiddle.y, -reach.y, reach.y)};
  GetNode().SetPosition({mMiddle + mShake->GetLocalPosition().XY(), GetNode().GetPosition().z});
}

void MatchCameraController::Shake(float strength, float seconds) {
  if (!GetAppSettings()->gameEffect) return;
  Tween::Kill(*mShake);
  // An interrupted shake may have left the node off its place, and that would stay in the picture.
  mShake->SetLocalPosition({});
  Tween::ShakePosition(*mShake, Vec2{strength, strength}, seconds);
}
