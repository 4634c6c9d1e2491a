/*
 * Sends requests to the REST client and settles what each answer leads to. A request goes through
 * SendApiRequest, which marks and lists it, to ApiManager, and its answer comes back through
 * ApiListenerImp. A failure kept in mFailedRequests takes the same road again by
 * SendFailedRequests. Sending, cancelling and answering share the lists of running and failed
 * requests, so a change to one of these must keep the others in step. The free functions at the
 * end reach the same methods through App::instance, which must be set before they are called.
 */
#include "app/base_app.h"

#include <algorithm>

#include "app/app.h"
#include "core/controller/telling.h"
#include "core/device/logger.h"
#include "core/device/system_utils.h"
#include "engine/keyboard.h"
#include "engine/platform.h"
#include "features/ads/ad_manager.h"
#include "features/collection/booking_manager.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/progress_dialog.h"
#include "ui/toast.h"

void BaseApp::OnAwake() {
  ApiManager::GetInstance()->AddListener(mApiListenerImp);
  BaseController::OnAwake();
}

// The first screen begins the game anew, perhaps for another user: old failures must not be sent again. Nor is the player
// told of what screens that have gone still wait for: there that alert could only quit, in place of one that leads on.
void BaseApp::OnAControllerAwake(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == &ActivityType::GetInitialActivity()) {
    mFailedRequests.clear();
    mProgressRequests.clear();
    mIsProgressShowedByApiRequest = false;
    // These are still answered after the lists above are emptied. OnApiResponseReceive knows them
    // by this list, and passes a failure of theirs on without an alert and without keeping it for
    // another try.
    mFormerRequests = ApiManager::GetInstance()->GetActiveRequests();
  }
}

void BaseApp::OnApplicationForeground() {
  BaseController::OnApplicationForeground();
  L::E("OnApplicationForeground");
}

void BaseApp::OnApplicationBackground() {
  BaseController::OnApplicationBackground();
  L::E("OnApplicationBackground");
}

void BaseApp::OnUpdate() {
  BaseController::OnUpdate();
  // Asked after the base update, so that an object destroyed in it no longer acts on the key.
  if (!IsDestroyed() && Keyboard::WentDown(Key::ESCAPE)) HandleBackPress();
}

// The first screen leaves the back key to the system: on a phone that means to leave the game.
void BaseApp::HandleBackPress() {
  if (ProgressDialog::IsProgressDialogActive()) return;
  BaseActivity* activity = GetCurrentActivity();
  // The singleton controllers are asked only when there is no current activity. An activity that
  // returns false doesn't pass the key on to them.
  bool isConsumed =
      activity
          ? activity->HandleBackPress()
          : sSingletonControllers.AnyFromNewest([](BaseUtilityController& c) { return c.OnBackPress(); });
  if (!isConsumed && Platform::IsPhone()) SystemUtils::KillApp();
}

void BaseApp::OnDestroyed() {
  BaseController::OnDestroyed();
  // mApiListenerImp refers back to this object, so it must leave the client before the object
  // goes.
  ApiManager::GetInstance()->RemoveListener(mApiListenerImp);
}

// ---- The road of a request

void BaseApp::SendApiRequest(const Ref<ApiRequest>& request, bool isShowProgressAllowed, bool isRetryable) {
  request->SetShowProgressAllowed(isShowProgressAllowed);
  request->SetRetryable(isRetryable);
  AdManager::Mark(*request);
  // A request held up here is in no list yet, so no overlay waits for an answer to it.
  if (!BookingManager::GetInstance()->MaySend(request)) return;
  // Only the step from no request to one shows the overlay: of three sent in a row, the first
  // calls Show and the others just join the list. Listing comes before Send, so that the answer
  // finds its entry however early it arrives.
  if (isShowProgressAllowed) {
    if (mProgressRequests.empty()) {
      mIsProgressShowedByApiRequest = true;
      ProgressDialog::Show();
    }
    mProgressRequests.push_back(request);
  }
  ApiManager::GetInstance()->Send(request);
}

void BaseApp::CancelApiRequest(const Ref<ApiRequest>& request) {
  ApiManager::GetInstance()->Cancel(request);
  std::erase(mProgressRequests, request);
  std::erase(mFailedRequests, request);
  if (mProgressRequests.empty()) ProgressDialog::Hide();
}

void BaseApp::CancelApiRequest(ApiMethodType methodType) {
  ApiManager::GetInstance()->Cancel(methodType);
  auto isMeant = [&](const Ref<ApiRequest>& request) { return request->GetApiMethod() == methodType; };
  std::erase_if(mProgressRequests, isMeant);
  std::erase_if(mFailedRequests, isMeant);
  if (mProgressRequests.empty()) ProgressDialog::Hide();
}

void BaseApp::CancelAllApiRequests() {
  ProgressDialog::Hide();
  ApiManager::GetInstance()->CancelAll();
  mProgressRequests.clear();
  mFailedRequests.clear();
}

void BaseApp::SendFailedRequests() {
  // The list is emptied before the first is sent. One that fails again at once then lands in the
  // fresh list, and neither disturbs this loop nor gets lost.
  for (const Ref<ApiRequest>& request : std::exchange(mFailedRequests, {})) SendApiRequestAgain(request);
}

void BaseApp::ApiListenerImp::OnApiRequestSend(ApiMethodType methodType, const Ref<ApiRequest>& request) {
  TellRequest(request);
}

void BaseApp::ApiListenerImp::OnApiResponseReceive(ApiMethodType methodType,
                                                   const Ref<ApiResponse>& apiResponse, bool isSuccess) {
  const Ref<ApiRequest>& request = apiResponse->GetRequest();
  const bool isKeptBack = BookingManager::GetInstance()->KeepBack(apiResponse, isSuccess);
  // Takes out one entry only. A request listed twice needs two answers before the overlay may go,
  // while cancelling it removes both entries at once.
  auto running = std::find(mParent.mProgressRequests.begin(), mParent.mProgressRequests.end(), request);
  if (running != mParent.mProgressRequests.end()) mParent.mProgressRequests.erase(running);
  // The flag tells whether a request brought the overlay. One that was shown for another reason
  // stays, and the exchange makes sure that Hide is called once for each showing.
  if (mParent.mProgressRequests.empty() && std::exchange(mParent.mIsProgressShowedByApiRequest, false)) {
    ProgressDialog::Hide();
  }
  // An answer kept back has still freed the overlay above, but raises no message or alert and
  // isn't told to the listeners.
  if (isKeptBack) return;
  const bool isFormer = std::erase(mParent.mFormerRequests, request) > 0;
  if (isSuccess) {
    Text message = apiResponse->GetApiMessage();
    if (request->IsShowSuccessMessage() && !message.empty()) Toast::Show(message);
  } else if (request->IsAutoShowError() && !isFormer) {
    // Kept before the alert opens, so that its button finds the request in the list.
    if (request->IsRetryable()) mParent.mFailedRequests.push_back(request);
    mParent.ShowApiErrorAlert(apiResponse);
  }
  TellAnswer(apiResponse);
}

// ---- The short ways to it from everywhere (net/servers.h)

void SendApiRequest(const Ref<ApiRequest>& request, Progress progress) {
  App::instance->SendApiRequest(request, progress == Progress::SHOWN, false);
}
void SendRetryableApiRequest(const Ref<ApiRequest>& request, Progress progress) {
  App::instance->SendApiRequest(request, progress == Progress::SHOWN, true);
}
void SendApiRequestAgain(const Ref<ApiRequest>& request) {
  // The request carries both choices from its first sending, so another try shows the overlay, or
  // may be repeated, just as before.
  App::instance->SendApiRequest(request, request->IsShowProgressAllowed(), request->IsRetryable());
}
void CancelApiRequest(const Ref<ApiRequest>& request) { App::instance->CancelApiRequest(request); }
void CancelApiRequest(ApiMethodType methodType) { App::instance->CancelApiRequest(methodType); }
void CancelAllApiRequests() { App::instance->CancelAllApiRequests(); }
void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse) { App::instance->ShowApiErrorAlert(apiResponse); }
