#pragma once

#include "core/controller/listeners.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/widgets/progress_bar.h"

class ApiRequest;
struct GetInitConfigRequest;
struct GetInitConfigResponse;

// The first screen, which leads to the main one. Each step begins with the answer to the one before, which the
// managers have seen already:
//
//   1. the init configuration    where the servers are, and whether they let this build in
//   2. the server configuration
//   3. the token                 of an earlier run, renewed; without one the login page gets another
//   4. the initial data          the catalogues that have changed, and the player's things
//   5. the country               players without one choose it
//   6. the season check          after which the download of the assets begins
//   7. the mediator              which has to answer; the chat is connected beside it
//
// The main screen follows when the mediator has answered and the download has begun or been given up, whichever is later;
// for newcomers their practice, and on a device that only shows matches the watching screen. A step that fails leaves an
// alert behind whose button tries again or quits: nobody is left waiting.
class SplashActivity final : public BaseActivity, public ChatSocketListener, public MediatorSocketListener {
 public:
  const ActivityType* GetActivityType() const override { return ActivityType::SPLASH; }

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void PrepareUi() override;
  void OnStart() override;
  void OnLayoutReady() override;
  void OnChatSocketConnect() override;
  void OnMediatorSocketConnect() override;
  void OnMediatorSocketConnectFail(const std::string& error) override;
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override;

 private:
  void SetProgress(float progress, bool isAnimate);
  void Ask(const Ref<ApiRequest>& request);
  void HandleInitConfig(const GetInitConfigRequest& request, const GetInitConfigResponse& response);
  void CheckToken();
  void SendGetInitDataRequest();
  void CheckCountry();
  void SendCheckSeasonRequest();
  void ConnectSockets();
  void WaitForMediator();
  void HandleJoined();
  void HandleNetworkError();
  void HandleAssetsUnderWay();
  void StartNextActivity();
  static void ShowWrongAnswerAlert(Action retry);
  static void ShowUnreadableAlert();

  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<TextView> tvVersion{this, "Version"};

  Text mAuthorizationToken;
  // Of the step under way. Answers to others, also from before this start, don't lead on.
  Ref<ApiRequest> mRequest;
  bool mIsAllOperationsDone = false;
  bool mIsAddressableSignalReceived = false;
  bool mIsNextActivityStarted = false;
};
