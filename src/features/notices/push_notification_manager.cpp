/*
 * Leads push messages from PushService to the game, and the phone's token to the servers.
 * Messaging starts on the main screen when the tutorial is completed and no match rewards wait.
 * With permission the token is fetched, compared with the last one the servers confirmed, and sent
 * if it differs. The service may answer on any thread, so its callbacks move to the main thread
 * first and check there, through a Handle, that the manager still exists. A message that comes
 * during the game is told at once; a tapped one is kept until it is taken.
 */
#include "features/notices/push_notification_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/preference_helper.h"
#include "core/device/system_utils.h"
#include "engine/log.h"
#include "engine/platform.h"
#include "features/account/login_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/notices/push_service.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/requests.h"
#include "model/known.h"
#include "model/notices/records.h"
#include "model/value_type.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(PushNotificationManager);

namespace {

// Data are texts, also where the game wants a number.
std::string ToPayloadJson(const PushMessage::Data& data) {
  std::string json;
  for (const auto& [name, value] : data) {
    // Just these three names are written as bare numbers: type "3" becomes "type":3, while a title
    // "3" stays "title":"3".
    const bool isNumber = name == "type" || name == "status" || name == "giftGemCount";
    // Counts a leading minus as 1, so "-5" is a number, while "-" and an empty text fail the size
    // test below and stay quoted.
    const size_t sign = value.starts_with('-');
    const bool isDigits = value.size() > sign && std::all_of(value.begin() + long(sign), value.end(),
                                                             [](char c) { return c >= '0' && c <= '9'; });
    json += (json.empty() ? "" : ",") + ToJson(Text(name)) + ":" +
            (isNumber && isDigits ? std::string(value) : ToJson(value));
  }
  return "{" + json + "}";
}

// Reads the same JSON twice: first as the base class, to learn the type, then as the class which
// that type names. Title and message are taken from the message itself and replace what the data
// may hold under these names. It throws when either reading gives null, so it is called inside
// Guarded.
Ref<BasePushNotification> ReadPayload(const PushMessage& message) {
  const std::string json = ToPayloadJson(message.data);
  const auto base = FromJson<BasePushNotification>(json);
  if (!base) throw std::runtime_error("the data can't be read: " + json);
  const auto payload =
      std::static_pointer_cast<BasePushNotification>(FromJson(json, *base->GetPushDataType()->classType));
  if (!payload) throw std::runtime_error("the data can't be read: " + json);
  payload->title = message.title;
  payload->message = message.body;
  return payload;
}

}  // namespace

void PushNotificationManager::Hear(Ears& on) {
  // They may end when the next match takes the main screen away.
  on(MatchEndManager::EVENT_REWARDS_FINISHED, [this] {
    if (IsCurrentActivity(ActivityType::MAIN)) StartMessaging();
  });
  on(LoginManager::EVENT_SOCIAL_ACCOUNT_CONNECTED, [this] {
    // Sent without a comparison: CheckNewPushToken would hold back a token that is already stored
    // as confirmed, though the account has just changed.
    if (!GetPushToken().IsNull()) SendSetPushTokenRequest();
  });
  // It may have changed since it was sent.
  on([](const SetPushTokenRequest& request, const BaseResponse&) {
    // Written only when the answer comes. If the request fails, the old value stays, and the next
    // CheckNewPushToken finds a difference and sends again.
    PreferenceHelper::SetString(PreferenceKey::PUSH_TOKEN, request.token);
  });
}

// Behind the end screen of a match it waits for the rewards: no question lies over the result.
void PushNotificationManager::OnAControllerStart(BaseController& baseController) {
  const ActivityType* type = BaseActivity::TypeOf(baseController);
  if (type == ActivityType::SPLASH) mIsPermissionAsked = false;  // a new start closes every question
  if (type == ActivityType::MAIN && !MatchEndManager::GetInstance()->GetWaitingRewards()) StartMessaging();
}

// ---- Its start

void PushNotificationManager::StartMessaging() {
  if (!TutorialManager::IsTutorialCompleted()) return;
  InitializeIfNeeded();
  if (Platform::GetDevice() == Device::ANDROID) RequestBatteryWhitelist();
}

void PushNotificationManager::InitializeIfNeeded() {
  if (!Platform::IsPhone()) return;
  L::E("PushNotificationManager.Initialize");
  // Later main screens only check the token again. A second Start would register the callbacks
  // twice, and each message would be handled twice.
  if (mIsMessagingInitialized) {
    return InvokeDelayedAction(TOKEN_CHECK_DELAY, {this, &PushNotificationManager::CheckNewPushToken});
  }
  // From here on GetPushToken gives the token; before, it gives null whatever mPushToken holds.
  mIsMessagingInitialized = true;
  const Handle<PushNotificationManager> self(this);
  PushService::sInstance->Start(
      [self](const Ref<PushMessage>& message) {
        MainThread::Invoke([=] {
          if (self) self->HandleMessage(message);
        });
      },
      [self](const std::string& token) {
        MainThread::Invoke([=] {
          L::E("PushNotificationManager: a token has come");
          if (self) self->SetToken(token, TOKEN_CHECK_DELAY);
        });
      });
  if (IsPermissionGranted()) return FetchToken();
  RequestPermission([](bool) {});
}

// Once for an installation, whatever the player answers.
void PushNotificationManager::RequestBatteryWhitelist() {
  if (PreferenceHelper::IsBatteryWhitelistRequested()) return;
  // Set before the question, so that it isn't repeated even if asking fails.
  PreferenceHelper::SetBatteryWhitelistRequested(true);
  Guarded("PushNotificationManager.RequestBatteryWhitelist",
          [] { PushService::sInstance->AskToIgnoreBatteryOptimization(); });
}

// ---- Permission

bool PushNotificationManager::IsPermissionGranted() const { return PushService::sInstance->IsAuthorized(); }

void PushNotificationManager::RequestPermission(const std::function<void(bool isGranted)>& callback) {
  // Stays true until the answer has reached the main thread, or until a splash screen starts.
  // Other questions look at it through IsPermissionAsked.
  mIsPermissionAsked = true;
  PushService::sInstance->RequestPermission(
      [self = Handle<PushNotificationManager>(this), callback](bool isGranted) {
        MainThread::Invoke([=] {
          if (!self) return;
          self->mIsPermissionAsked = false;
          // A yes fetches the token here, so a caller with nothing else to do, such as
          // InitializeIfNeeded, passes an empty callback.
          if (isGranted) self->FetchToken();
          callback(isGranted);
        });
      });
}

// ---- The token

void PushNotificationManager::FetchToken() {
  PushService::sInstance->FetchToken([self = Handle<PushNotificationManager>(this)](const Text& token) {
    MainThread::Invoke([=] {
      L::E("PushNotificationManager: the token ", token.IsNull() ? "didn't come" : "has come");
      // A null token changes nothing: one that is known already is kept.
      if (self && !token.IsNull()) self->SetToken(token, 0);
    });
  });
}

// Keeps the token at once but compares it after the delay: 0 for one that was fetched,
// TOKEN_CHECK_DELAY for one that the service brings by itself.
void PushNotificationManager::SetToken(const Text& token, float delay) {
  mPushToken = token;
  InvokeDelayedAction(delay, {this, &PushNotificationManager::CheckNewPushToken}, true);
}

void PushNotificationManager::CheckNewPushToken() {
  // Read when the delay is over, so the latest token counts if it has changed meanwhile.
  const Text token = GetPushToken();
  if (!token.IsNull() && PreferenceHelper::GetString(PreferenceKey::PUSH_TOKEN) != token)
    SendSetPushTokenRequest();
}

void PushNotificationManager::SendSetPushTokenRequest() {
  // Without a login nothing is sent or stored, so the token still counts as new at a later check.
  if (!IsLoggedIn()) return;
  auto request = std::make_shared<Quiet<SetPushTokenRequest>>();  // it is sent again at the next start
  request->token = GetPushToken();
  request->deviceType = SystemUtils::GetDeviceType();
  SendApiRequest(request);
}

// ---- Messages

void PushNotificationManager::HandleMessage(const Ref<PushMessage>& message) {
  Guarded("PushNotificationManager.OnNotificationReceive", [&] {
    if (!message) throw std::runtime_error("the message can't be read");
    const Ref<BasePushNotification> payload = ReadPayload(*message);
    L::E("PushNotificationManager.", message->isOpened ? "OnNotificationClick" : "OnNotificationReceive",
         ", type : ", payload->type, " data : ", ToJson(*payload));
    // A tapped message isn't told to the listeners. It replaces an earlier one that nobody has
    // taken yet.
    if (message->isOpened)
      mWaitingPushNotification = payload;
    else
      TellMessage(payload->GetPushDataType(), payload);
  });
}

Ref<BasePushNotification> PushNotificationManager::GetWaitingPushNotification() {
  // Taking it leaves null behind, so one tap is acted on once.
  return std::exchange(mWaitingPushNotification, nullptr);
}
