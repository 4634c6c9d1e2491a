#pragma once

#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

class PlayerController;

// In public rooms sleep markers rise from who does nothing for 20 seconds of play, and their own device asks whether
// they are still there. Each device finds out by itself: nothing is sent.
class PlayerAfkController final : public BaseController, public GameListener {
 public:
  // Steps of 1/60 s. The countdown begins at the first number; from the second on the player counts as asleep.
  static constexpr int MAX_AFK_FRAMES = 1800;
  static constexpr int AFK_WARNING_FRAMES = 600;
  static constexpr int CREATE_AFK_TEXT_INTERVAL = 20;

  void SetPlayerController(PlayerController& playerController) { mPlayerController = playerController; }
  bool IsAfk() const { return mIsAfk; }

  void OnAwake() override;
  void OnFixedUpdate() override;
  void OnDestroyed() override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;

 private:
  void CheckPlayer();
  void CreateMarkers();
  void CreateMarker();

  Handle<PlayerController> mPlayerController;
  int mLastAfkTextCreatedFrame = 0;
  int mAfkRemainingFrames = MAX_AFK_FRAMES;
  bool mIsAfk = false;
  std::vector<Handle<Node>> mMarkers;
};
