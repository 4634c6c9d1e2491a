#pragma once

#include "core/controller/listeners.h"
#include "features/analytics/base_analytics_event_manager.h"

struct ConnectSocialRequest;
struct ConnectSocialResponse;
class ApiRequest;

// Reports what the player does outside of matches, and which screens they reach: a new dialog is a row of the table in the
// .cpp file. Called is only what nobody could hear.
class AnalyticsUIEventManager final : public BaseAnalyticsEventManager<AnalyticsUIEventManager>,
                                      public LifecycleListener,
                                      public MediatorSocketListener {
 public:
  static void BundleViewed(int bundleId);    // for the first time since its dialog has opened
  static void GameEventViewed(int eventId);  // the same
  static void RateVexokick(int stars);
  static void SocialNetworkButtonClick(const std::string& socialNetworkName);
  static void AdBlockerDetected();
  static void MediatorDisconnect();  // while somebody played

  void Hear(Ears& on) override;
  void OnMediatorSocketConnectFail(const std::string& error) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;

 private:
  static void Session();
  void HearOfDownloads(Ears& on);
  static void Login(const std::string& loginType);
  static void ConnectSocialAccount(const std::string& loginType);
  static void HandleFailure(const Failed<ApiRequest>& failed);

  int64_t mAddressableDownloadStartTime = 0;
  int mFirstMatch = -1;  // how many the player had finished when this one began
};
