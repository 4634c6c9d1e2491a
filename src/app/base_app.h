#pragma once

#include "api/api_manager.h"
#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"

// What the application object does besides creating the managers: it stands between the controllers and the
// REST client, and hands the back key to whom it is meant for.
//
// It is the client's one listener. Each notice and result goes on to the request's senders, or to all listeners
// when it names none: the application, then managers, then the others. Before they hear of a result, the
// progress overlay goes with the last request that wanted it, the server's word on a success is shown, and a
// failure raises the error alert. A request that may be sent again is kept for the alert's button.
class BaseApp : public BaseController, public LifecycleListener {
 public:
  ControllerKind GetKind() const final { return ControllerKind::APP; }

  void OnAwake() override;
  void OnApplicationForeground() override;
  void OnApplicationBackground() override;
  void OnUpdate() override;
  void OnAControllerAwake(BaseController& baseController) override;
  void OnDestroyed() override;

  void SendApiRequest(const Ref<ApiRequest>& request, bool isShowProgressAllowed, bool isRetryable);
  void CancelApiRequest(const Ref<ApiRequest>& request);
  void CancelApiRequest(ApiMethodType methodType);
  void CancelAllApiRequests();
  void SendFailedRequests();
  virtual void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse) = 0;

 private:
  struct ApiListenerImp : ApiListener {
    explicit ApiListenerImp(BaseApp& parent) : mParent(parent) {}
    void OnApiRequestSend(ApiMethodType methodType, const Ref<ApiRequest>& request) override;
    void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                              bool isSuccess) override;
    BaseApp& mParent;
  };

  void HandleBackPress();

  ApiListenerImp mApiListenerImp{*this};
  std::vector<Ref<ApiRequest>> mProgressRequests;  // running, and the overlay is shown for them
  std::vector<Ref<ApiRequest>> mFailedRequests;    // kept for the alert's button
  std::vector<Ref<ApiRequest>> mFormerRequests;    // under way when the game began anew
  bool mIsProgressShowedByApiRequest = false;
};
