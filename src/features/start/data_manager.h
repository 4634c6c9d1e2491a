#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct ConditionData;
struct GetDailyLeaderboardsResponse;
struct GetInitDataResponse;
struct GetOnlineCountResponseData;
struct LiveStream;
struct LiveStreamUpdatedData;

// The data of this run that belong to nobody else: the token of the sockets, the servers' clock, and what the
// main screen shows of the world. It also says what a lost connection to the mediator means.
class DataManager final : public BaseManager<DataManager>,
                          public LifecycleListener,
                          public MediatorSocketListener {
 public:
  static inline const Event<> EVENT_ONLINE_COUNT_UPDATED;
  static inline const Event<> EVENT_DAILY_LEADERBOARDS_UPDATED;
  static inline const Event<> EVENT_LIVE_STREAM_UPDATED;

  // The player as the conditions of bundles and offers see them; empty until all of it is known.
  ConditionData GetConditionData() const;
  void SendMainFragmentRequests();

  void Hear(Ears& on) override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override;
  void OnAControllerResume(BaseController& baseController) override;
  void OnAControllerPause(BaseController& baseController) override;
  void OnApplicationForeground() override;

 private:
  void HandleInitData(const GetInitDataResponse& response);
  void HandleOnlineCount(const GetOnlineCountResponseData& data);
  void HandleDailyLeaderboards(const Ref<GetDailyLeaderboardsResponse>& data);
  void HandleLiveStream(const LiveStreamUpdatedData& data);

  const BaseController* mMainFragment = nullptr;  // that is shown
  double mReturnTime = -9999;                     // from the background, on the game's clock
};
