#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

class AlertDialog;
class ApiRequest;
struct GetInitConfigResponse;
struct InitConfig;

// Asks the init server where all others are, and whether this build may talk to them. Nothing goes on while
// the servers are in maintenance, or while they want a newer version; a running match is played to its end
// unless the maintenance is a hard one. After trouble with a server it asks again: they may have moved.
class InitConfigManager final : public BaseManager<InitConfigManager>, public MediatorSocketListener {
 public:
  static inline const Event<Ref<InitConfig>> EVENT_INIT_CONFIG_CHANGED;

  static void SendGetInitConfigRequest(bool isSendingFromSplash = false);

  // Both need a configuration, which is there once the splash screen has been passed.
  bool IsNeedToMaintenance() const;
  void HandleMaintenance();

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketConnectFail(const std::string& error) override;

 private:
  void HandleAnswer(const GetInitConfigResponse& response);
  void HandleInitConfig(const Ref<InitConfig>& newInitConfig);
  void ShowMaintenanceAlert();
  void ShowForceUpdateAlert();
  void Refresh();
  void RefreshSoon();
  void CancelRefreshForApiError();
  void HandleFailure(const Failed<ApiRequest>& failed);
  void ForgetRefresh();

  Handle<AlertDialog> mMaintenanceAlert, mForceUpdateAlert;
  bool mIsInitConfigWillBeRefreshedForApiError = false;
  bool mIsInitConfigWillBeRefreshedForMediatorError = false;
};
