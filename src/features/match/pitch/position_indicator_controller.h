#pragma once

#include "core/controller/base_controller.h"
#include "engine/image.h"

class BallController;
class PlayerController;

// An arrow at the screen's edge that points to a player or to the ball while they are beyond it.
class PositionIndicatorController final : public BaseController {
 public:
  void SetPlayerController(PlayerController& playerController);
  PlayerController* GetPlayerController() const { return mPlayerController.Get(); }
  void SetBallController(BallController& ballController);
  BallController* GetBallController() const { return mBallController.Get(); }
  bool IsVisible() const;

  // Where an arrow stands for a target at a point of a screen, in pixels, and how far it is turned from the
  // lower left. None when the target is on the screen or exactly on its edge.
  struct Place {
    Vec2 position;
    float degrees;
    bool operator==(const Place&) const = default;
  };
  static std::optional<Place> FindPlace(Vec2 target, Vec2 screen);

  void AssignObjects() override;
  void OnLateUpdate() override;

 private:
  void SetVisibility(bool isVisible);
  void RefreshBackground();

  Child<Image> imgBackground{this, ""};
  Child<Image> imgFace{this, "Face"};
  Handle<PlayerController> mPlayerController;
  Handle<BallController> mBallController;
};

// Gives an arrow to everybody on the pitch.
class PositionIndicatorsContainerController final : public BaseController {
 public:
  void Hear(Ears& on) override;

 private:
  PositionIndicatorController& Add();
  void RemovePlayerIndicator(const PlayerController& playerController);

  std::vector<Handle<PositionIndicatorController>> mPositionIndicatorControllers;
};
