/*
 * Plays the phone's messaging service on this machine. Messages and new tokens arrive as files
 * through PhoneInbox, while the token and the player's permission are kept in the preferences and
 * so outlast a restart. The last line puts the service into PushService::sInstance, through which
 * PushNotificationManager calls it.
 */
#include "common/random.h"
#include "core/device/logger.h"
#include "core/device/preference_helper.h"
#include "engine/platform.h"
#include "features/notices/phone_inbox.h"
#include "features/notices/push_service.h"
#include "model/record_table.h"
#include "ui/alert_dialog.h"

RECORD_TABLE(PushMessage)

namespace {

// Messages come as files: servers/README.md shows one.
class LocalPushService final : public PushService {
 public:
  void Start(std::function<void(const Ref<PushMessage>&)> onMessage,
             std::function<void(const std::string&)> onToken) override {
    PhoneInbox::Watch("push", [=](const std::string& text) { onMessage(FromJson<PushMessage>(text)); });
    PhoneInbox::Watch("push-token", [=](const std::string& token) {
      // Stored before it is told, so a later FetchToken gives the same token that onToken got.
      PreferenceHelper::SetString(TOKEN, token);
      onToken(token);
    });
  }

  void FetchToken(std::function<void(const Text&)> done) override {
    Text token = PreferenceHelper::GetString(TOKEN);
    // Only the first call makes a token, "local-" and sixteen random letters; later calls find the
    // stored one.
    if (token.IsNull()) {
      token = "local-";
      for (int i = 0; i < 16; i++) token += char('a' + Random::ForSpreading().Int(26));
      PreferenceHelper::SetString(TOKEN, token);
    }
    done(token);
  }

  bool IsAuthorized() const override {
    return Platform::IsPhone() && PreferenceHelper::GetBool(PERMISSION, false);
  }

  void RequestPermission(std::function<void(bool)> done) override {
    if (!Platform::IsPhone()) return done(false);
    // Shared by the button and by cancelling, so closing the dialog without a choice is answered
    // too. A refusal isn't stored: IsAuthorized stays false and the question can come again.
    Action refuse = [done] { done(false); };
    AlertDialog::Show("Notifications", "This stands in for the phone. May Vexokick send you notifications?")
        .SetPositiveButton("Allow",
                           [done] {
                             PreferenceHelper::SetBool(PERMISSION, true);
                             done(true);
                           })
        .SetNegativeButton("Don't allow", refuse)
        .SetCancelAction(refuse);
  }

  void AskToIgnoreBatteryOptimization() override {
    L::E("LocalPushService: the battery's settings would open");
  }

 private:
  static constexpr const char* TOKEN = "LOCAL_PUSH_TOKEN";
  static constexpr const char* PERMISSION = "LOCAL_PUSH_PERMISSION";
};

}  // namespace

std::unique_ptr<PushService> PushService::sInstance = std::make_unique<LocalPushService>();
