#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct GetInitDataRequest;
struct GetInitDataResponse;
struct SetUserMetricsRequest;

// Counts what the player does: how often they have begun, played and won, and what their ads have brought. The servers
// keep the counts and send them with the initial data. Sessions and ranked matches they count by themselves; of the rest
// they are told the new totals.
//
// It comes before all managers that read known.userMetrics when a match ends or the game begins.
class UserMetricsManager final : public BaseManager<UserMetricsManager>,
                                 public LifecycleListener,
                                 public GameListener {
 public:
  // On the clock of GetSecondsSinceStart.
  int GetSessionStartTime() const { return mSessionStartTime; }
  static int GetSecondsSinceStart();

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                           const List<Ref<Score>>& scores) override;

 private:
  void HandleInitData(const GetInitDataRequest& request, const GetInitDataResponse& response);
  static int CalculateDailySessionCount();
  void CountAd(double revenue);
  static void SendAds();

  int mSessionStartTime = 0;
  bool mIsAdPending = false;  // seen during a match, and not sent yet
};
