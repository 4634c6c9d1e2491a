#include "features/match/pitch/position_indicator_controller.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "engine/camera.h"
#include "engine/rectangle.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/player_background_controller.h"
#include "features/match/pitch/player_controller.h"

REGISTER(PositionIndicatorController, BaseController);
REGISTER(PositionIndicatorsContainerController, BaseController);

// ---- One arrow

void PositionIndicatorController::AssignObjects() {
  BaseController::AssignObjects();
  SetVisibility(false);
}

void PositionIndicatorController::SetPlayerController(PlayerController& playerController) {
  mPlayerController = playerController;
  Post({this, &PositionIndicatorController::RefreshBackground}, false);
}

void PositionIndicatorController::SetBallController(BallController& ballController) {
  mBallController = ballController;
  Post({this, &PositionIndicatorController::RefreshBackground}, false);
}

void PositionIndicatorController::RefreshBackground() {
  const char* sprite = "position_indicator_ball";
  if (mPlayerController) {
    const Team team = mPlayerController->GetTeam();
    sprite = team == Team::RED    ? "position_indicator_red"
             : team == Team::BLUE ? "position_indicator_blue"
                                  : "position_indicator_other";
    imgFace->SetSprite(mPlayerController->GetPlayerBackgroundController().GetHeroSprite());
  }
  imgBackground->SetSprite(GetSpriteFromAtlas(sprite, AtlasType::GAME));
}

bool PositionIndicatorController::IsVisible() const { return imgBackground->IsEnabled(); }

void PositionIndicatorController::SetVisibility(bool isVisible) {
  if (IsVisible() == isVisible) return;
  imgBackground->SetEnabled(isVisible);
  imgFace->GetNode().SetActive(isVisible && mPlayerController);
}

std::optional<PositionIndicatorController::Place> PositionIndicatorController::FindPlace(Vec2 target,
                                                                                         Vec2 screen) {
  const auto [x, y] = target;
  const auto [width, height] = screen;
  if (x < 0 && y < 0) return Place{{0, 0}, 0};
  if (x < 0 && y < height) return Place{{0, y}, -45};
  if (x < 0 && y > height) return Place{{0, height}, -90};
  if (x < width && y > height) return Place{{x, height}, -135};
  if (x > width && y > height) return Place{{width, height}, -180};
  if (x > width && y > 0) return Place{{width, y}, -225};
  if (x > width && y < 0) return Place{{width, 0}, -270};
  if (x > 0 && x <= width && y < 0) return Place{{x, 0}, -315};
  return std::nullopt;
}

// After the camera has moved.
void PositionIndicatorController::OnLateUpdate() {
  BaseController::OnLateUpdate();
  const Node* target = mPlayerController ? &mPlayerController->GetNode()
                       : mBallController ? &mBallController->GetNode()
                                         : nullptr;
  const Camera* camera = GetCamera();
  if (!target || !camera) return SetVisibility(false);
  const auto corners =
      GetNode().GetParent()->GetRectangle()->GetWorldCorners();  // what lies beyond is hidden
  const Vec2 origin = corners[0], screen = corners[2] - origin;
  const std::optional<Place> place =
      FindPlace(camera->WorldToScreen(target->GetPosition().XY()) - origin, screen);
  SetVisibility(place.has_value());
  if (!place) return;
  // Not half beyond the next edge, when the target is near a corner.
  const float room = GetNode().GetRectangle()->GetSize().x * GetNode().GetWorldScale().x * 0.6f;
  const bool isAtSide = place->position.x == 0 || place->position.x == screen.x;
  const bool isAtEnd = place->position.y == 0 || place->position.y == screen.y;
  Vec2 position = place->position;
  if (!isAtEnd) position.y = std::clamp(position.y, room, std::max(room, screen.y - room));
  if (!isAtSide) position.x = std::clamp(position.x, room, std::max(room, screen.x - room));
  GetNode().SetPosition(position + origin);
  GetNode().SetRotation(place->degrees);
  imgFace->GetNode().SetRotation(-place->degrees);
}

// ---- All of them

void PositionIndicatorsContainerController::Hear(Ears& on) {
  on(PlayerController::EVENT_CREATED, [this](PlayerController* player) {
    auto& indicator = Add();
    indicator.SetPlayerController(*player);
    indicator.GetNode().SetSiblingIndex(0);  // nobody hides where the ball is
  });
  on(PlayerController::EVENT_REMOVED, [this](PlayerController* player) { RemovePlayerIndicator(*player); });
  on(BallController::EVENT_CREATED, [this] { Add().SetBallController(*BallController::instance); });
}

PositionIndicatorController& PositionIndicatorsContainerController::Add() {
  // Of a ball or player that went with its field.
  std::erase_if(mPositionIndicatorControllers, [](const Handle<PositionIndicatorController>& indicator) {
    const bool isLost = indicator && !indicator->GetPlayerController() && !indicator->GetBallController();
    if (isLost) indicator->Destroy();
    return isLost || !indicator;
  });
  auto& indicator = CreatePrefab<PositionIndicatorController>("PositionIndicator", &GetNode());
  mPositionIndicatorControllers.push_back(indicator);
  return indicator;
}

void PositionIndicatorsContainerController::RemovePlayerIndicator(const PlayerController& playerController) {
  auto found = std::ranges::find_if(mPositionIndicatorControllers, [&](const auto& indicator) {
    return indicator && indicator->GetPlayerController() == &playerController;
  });
  if (found == mPositionIndicatorControllers.end()) return;
  (*found)->Destroy();
  mPositionIndicatorControllers.erase(found);
}
