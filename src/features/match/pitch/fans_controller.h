#pragma once

#include <vector>

#include "core/controller/base_controller.h"
#include "engine/sprite.h"

enum class Team : int;
struct Pitch;

// A spectator, who sways about their place: slightly while little happens, and jumps for joy.
class FanController {
 public:
  static constexpr float SIZE = 3.4f;  // of the picture, in units

  explicit FanController(SpritePtr picture);
  void SetPosition(Vec2 position, float degrees);
  // A frame. Excitement is 0 to 1.
  void Shake(float excitement, float seconds);
  Affine GetPlace() const;
  Affine GetSeat() const;  // the place about which they sway
  const SpritePtr& GetPicture() const { return mPicture; }

 private:
  SpritePtr mPicture;
  Vec2 mInitialPosition, mDrivePosition, mPositionOffset;
  float mInitialRotation = 0, mDriveRotation = 0, mRotationOffset = 0;  // degrees
  float mRandomPosition, mRandomRotation;                               // how lively this one is
};

// A stand along a side of the field and those on it, fewer with each row. On the right they are for RED, whose goals
// fall there, on the left for BLUE.
// Where everybody plays for themselves they are glad about every goal.
class FansController final : public BaseController {
 public:
  static constexpr int FAN_SIZE = 4;  // room for one, in units

  // All around a field; they go with its node.
  static void CreateStands(const Pitch& pitch, Node& map);

  void ActivateFansIfNeeded(bool isForceToShow);
  void DeactivateFans() { mIsFansActivated = false; }
  bool IsActivated() const { return mIsFansActivated; }
  const std::vector<FanController>& GetFans() const { return mFans; }  // those behind come first
  const SpritePtr& GetRail() const { return mRail; }
  float FindExcitement();  // in this frame

  void Hear(Ears& on) override;
  void PrepareUi() override;
  void OnLateUpdate() override;

 private:
  static void CreateStand(const Pitch& pitch, Node& map, Vec2 from, Vec2 to);
  void CreateFans();

  Vec2 mStart, mAlong, mOutwards;  // its corner at the field, and its sides, of a length of 1
  float mWidth = 0;
  Team mTeam{};                // NONE: for nobody
  Vec2 mOpponentGoalPosition;  // that this side attacks
  bool mIsTurned = false;      // they face the middle of the field
  SpritePtr mRail;             // in front of each
  std::vector<FanController> mFans;
  bool mIsFansActivated = false;
  int mIsHitGoalPostAccumulator = 0;  // frames in which they still hold their heads
};
