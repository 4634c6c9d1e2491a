#pragma once

#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "ui/widgets/text_view.h"

// The ping of the game server, once a second; while the server is silent, for how long it has been. A match on this
// device has none: it stays at 0.
class PingLayout final : public BaseController, public GameListener {
 public:
  static constexpr int LOW_PING_MAX_VALUE = 100;     // ms
  static constexpr int MEDIUM_PING_MAX_VALUE = 150;  // ms
  static constexpr int LONGEST_SILENCE = 500;        // ms, of a line that is only bad
  static constexpr Color LOW_PING_COLOR{1, 1, 1, 1};
  static constexpr Color MEDIUM_PING_COLOR{244 / 255.f, 209 / 255.f, 29 / 255.f, 1};
  static constexpr Color HIGH_PING_COLOR{1, 89 / 255.f, 89 / 255.f, 1};
  // A server match is over: its pings in ms, one for each second.
  static inline const Event<std::vector<int>> EVENT_PING_HISTORY_IS_READY;

  void AddPing(int ping);

  void PrepareUi() override;
  void OnStart() override;
  void OnGameMatchStarting() override;
  void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                           const List<Ref<Score>>& scores) override;

 private:
  void UpdatePing();
  void Show(int ping);

  Child<TextView> txtTitle{this, "TitleText"}, txtValue{this, "ValueText"};
  std::vector<int> mPingHistory;
};
