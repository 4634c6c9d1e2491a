#pragma once

#include "core/controller/base_manager.h"

class AlertDialog;
struct InitConfig;

// Asks the init server where all others are, and whether this build may talk to them. Nothing goes on while
// the servers are in maintenance, or while they want a newer version; a running match is played to its end
// unless the maintenance is a hard one. After trouble with a server it asks again: they may have moved.
class InitConfigManager final : public BaseManager<InitConfigManager> {
 public:
  static inline const int EVENT_INIT_CONFIG_CHANGED = GetNewEventId();  // with the Ref<InitConfig>

  static void SendGetInitConfigRequest(bool isSendingFromSplash = false);

  // Both need a configuration, which is there once the splash screen has been passed.
  bool IsNeedToMaintenance() const;
  void HandleMaintenance();

  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketConnectFail(const std::string& error) override;
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;

 private:
  void HandleInitConfig(const Ref<InitConfig>& newInitConfig);
  void ShowMaintenanceAlert();
  void ShowForceUpdateAlert();
  void Refresh();
  void RefreshSoon();
  void CancelRefreshForApiError();

  Handle<AlertDialog> mMaintenanceAlert, mForceUpdateAlert;
  bool mIsInitConfigWillBeRefreshedForApiError = false;
  bool mIsInitConfigWillBeRefreshedForMediatorError = false;
};
