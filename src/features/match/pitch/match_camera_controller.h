#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/camera.h"

class BallController;
class PlayerController;

// The camera of a match. Its zoom is half the height that it shows, in units.
//
// How it follows, in every frame:
//   1. It aims at the ball; with a player of mine at the middle between both, and closer to mine once they no
//      longer fit on the screen together.
//   2. It goes a part of the way there, more the longer the frame was.
//   3. It stays within bounds that the field, my zoom and my camera offset give.
//   4. A shake is added to what is shown, and changes nothing of this.
class MatchCameraController final : public BaseController, public GameListener {
 public:
  static constexpr int INITIAL_ZOOM_1V1 = 35;
  static constexpr int INITIAL_ZOOM_2V2 = 40;
  static constexpr int INITIAL_ZOOM_3V3 = 45;
  static constexpr int INITIAL_ZOOM_4V4 = 50;
  static constexpr int INITIAL_ZOOM_5V5 = 50;
  static constexpr int INITIAL_ZOOM_6V6 = 55;
  static constexpr int SMOOTHING = 3;
  static Handle<MatchCameraController> instance;

  void SetTargets(BallController* ballController, PlayerController* playerController);
  void StartInitAnim(bool isTutorial);  // from the whole field to my zoom; once
  void SetInitialZoom();
  int GetUserZoom() const;
  float GetCameraZoom() const;
  void SetCameraZoom(int zoom);
  void SetCameraOffset(int offset) { mOffset = offset; }
  void Shake(float strength, float seconds);  // units

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void PrepareUi() override;
  void OnLateUpdate() override;
  void OnGameMeJoined(const Ref<Match>& match) override;

 private:
  Vec2 GetView() const;
  Vec2 GetReach() const;
  Vec2 FindTarget() const;

  Child<Camera> mCamera{this, ""};
  Handle<BallController> mBallController;
  Handle<PlayerController> mMyPlayerController;
  Handle<Node> mShake;
  int mOffset = 0;
  Vec2 mMiddle;  // without the shake
  bool mIsInitAnimStarted = false;
};
