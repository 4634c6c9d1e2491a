/*
 * Handles two separate paths. A link from LinkService is moved to the main thread, kept in mUrl,
 * taken apart by ParseUrl and logged. After a login on Android the install referrer is fetched and
 * sent to the servers, and a flag in the preferences is set once they have answered, which ends
 * further attempts. LocalLinkService supplies both the links and the referrer here.
 */
#include "features/notices/deeplink_manager.h"

#include "api/http_utils.h"
#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/preference_helper.h"
#include "core/tools/validation_utils.h"
#include "engine/platform.h"
#include "features/account/login_manager.h"
#include "features/notices/link_service.h"
#include "features/notices/phone_inbox.h"
#include "model/account/requests.h"
#include "model/value_type.h"
#include "net/servers.h"

REGISTER_MANAGER(DeeplinkManager);

namespace {

class LocalLinkService final : public LinkService {
 public:
  void Start(std::function<void(const std::string&)> onLink) override {
    if (!Platform::IsPhone()) return;
    // Only the first line of the text counts as the link. Without a line break find returns npos,
    // and substr takes the whole text.
    PhoneInbox::Watch("link", [=](const std::string& text) { onLink(text.substr(0, text.find('\n'))); });
  }
  void FetchInstallReferrer(std::function<void(const std::string&, const std::string&)> done) override {
    // Answers at once, before the call returns; the empty error means success.
    done("utm_source=local", "");
  }
};

}  // namespace

// SetListeners and the referrer fetch use this pointer unchecked, so it must not be null by then.
std::unique_ptr<LinkService> LinkService::sInstance = std::make_unique<LocalLinkService>();

void DeeplinkManager::Hear(Ears& on) {
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, &DeeplinkManager::FetchInstallReferrerIfNeeded);
  // Marked as sent on the answer and not on sending, so a request that gets none is made again
  // after a later login.
  on([](const SetInstallReferrerRequest&, const BaseResponse&) {
    PreferenceHelper::SetInstallReferrerSent(true);
  });
}

void DeeplinkManager::SetListeners() {
  BaseManager::SetListeners();
  // A link may come after the manager is gone, so the lambda holds a Handle and tests it on the
  // main thread. The inner capture copies the url, which is only a reference here.
  LinkService::sInstance->Start([self = Handle<DeeplinkManager>(this)](const std::string& url) {
    MainThread::Invoke([=] {
      if (self) self->OnDeepLinkActivated(url);
    });
  });
}

// ---- Links

void DeeplinkManager::OnDeepLinkActivated(const std::string& url) {
  mUrl = url;
  ParseUrl();
}

void DeeplinkManager::ParseUrl() const {
  const size_t scheme = mUrl.find("://");
  // Refuses text without a scheme, also when it begins with the separator itself.
  if (scheme == std::string::npos || scheme == 0 || !ValidationUtils::IsValidUrl(mUrl)) {
    return L::E("DeeplinkManager.ParseUrl Exception: this is no address: ", mUrl);
  }
  const std::string address = mUrl.substr(0, mUrl.find_first_of("?#"));
  List<Text> segments = EMPTY;
  // The search begins behind the separator, so the host is no segment. A path of /shop//packs/
  // gives shop and packs, as empty pieces are dropped.
  for (size_t slash = address.find('/', scheme + 3); slash != std::string::npos;) {
    const size_t next = address.find('/', slash + 1);
    const std::string segment =
        address.substr(slash + 1, next == std::string::npos ? next : next - slash - 1);
    if (!segment.empty()) segments.push_back(segment);
    slash = next;
  }
  Map<std::string, Text> parameters;
  // When a name comes twice, the later value replaces the earlier one.
  for (const auto& [name, value] : HttpUtils::ParseQueryString(mUrl)) parameters[name] = value;
  L::E("DeeplinkManager.ParseUrl URL: ", mUrl, "\nSegments: ", ToJson(segments),
       "\nQueryParams: ", ToJson(parameters));
}

// ---- Where the installation has come from

void DeeplinkManager::FetchInstallReferrerIfNeeded() {
  if (Platform::GetDevice() != Device::ANDROID || PreferenceHelper::IsInstallReferrerSent()) return;
  L::E("DeeplinkManager.FetchInstallReferrerIfNeeded");
  LinkService::sInstance->FetchInstallReferrer([](const std::string& referrer, const std::string& error) {
    if (!error.empty()) return;  // the next login tries again
    // The request is sent from the main thread, and the referrer is copied for the way there.
    MainThread::Invoke([=] {
      L::E("DeeplinkManager.OnReferrerInformationCollected: ", referrer);
      auto request = std::make_shared<SetInstallReferrerRequest>();
      request->installReferrer = referrer;
      SendApiRequest(request);
    });
  });
}
