#pragma once

#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "ui/widgets/text_view.h"

// How many frames were drawn in the last second. Its colour tells how far that is from what a display shows: 60 on a
// screen of 60 Hz is as good as 120 on a faster one.
class FpsLayout final : public BaseController, public GameListener {
 public:
  static constexpr Color HIGH_DEVIATION_COLOR{1, 89 / 255.f, 89 / 255.f, 1};
  static constexpr Color LOW_DEVIATION_COLOR{244 / 255.f, 209 / 255.f, 29 / 255.f, 1};
  static constexpr Color NORMAL_DEVIATION_COLOR{1, 1, 1, 1};
  // A match is over: its frames, second by second.
  static inline const Event<std::vector<int>> EVENT_FPS_HISTORY_IS_READY;
  // The last seconds had too few (Config::badFpsLimit): what is only there to be looked at may go.
  static inline const Event<> EVENT_BAD_FPS;

  void AddFps(int fps);

  void AssignObjects() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnGameMatchStarting() override;
  void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                           const List<Ref<Score>>& scores) override;

 private:
  void CountBadFps(int fps);

  Child<TextView> txtTitle{this, "TitleText"}, txtValue{this, "ValueText"};
  std::vector<int> mFpsHistory;
  int mCurrentFps = 0;
  double mTime = 0;  // game time at which the count began
  int mBadFpsCount = 0;
};
