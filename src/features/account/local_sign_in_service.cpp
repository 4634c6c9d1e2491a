#include "common/random.h"
#include "core/device/preference_helper.h"
#include "engine/canvas.h"
#include "features/account/sign_in_service.h"
#include "model/base64.h"
#include "ui/alert_dialog.h"

namespace {

// An account that exists on this machine only. The player is asked once; then it is signed in until it is
// signed out, and it stays the same account.
class LocalSignInService final : public SignInService {
 public:
  explicit LocalSignInService(const char* name) : mName(name) {}

  void SignIn(bool isSilent, const std::string& nonce, Done done) override {
    if (PreferenceHelper::GetBool(GetKey("IS_SIGNED_IN"), false)) return done(GetAccount(nonce));
    if (isSilent) return done({.error = "nobody has signed in"});
    AlertDialog& alert =
        AlertDialog::Show(mName, "This stands in for " + mName + ". Sign in as Local Player?");
    alert.SetPositiveButton("Sign in", [=, this] {
      PreferenceHelper::SetBool(GetKey("IS_SIGNED_IN"), true);
      done(GetAccount(nonce));
    });
    Action cancel = [done] { done({.state = SignInAnswer::State::CANCELED}); };
    alert.SetNegativeButton("Cancel", cancel);
    alert.SetCancelAction(cancel);
    // Like a window of the system it lies above all of the game, the progress overlay too.
    alert.GetNode().GetComponent<Canvas>()->SetSortingOrder(10001);
  }

  void SignOut() override { PreferenceHelper::DeleteKey(GetKey("IS_SIGNED_IN")); }

 private:
  std::string GetKey(const std::string& what) const { return "LOCAL_ACCOUNT_" + mName + "_" + what; }

  SignInAnswer GetAccount(const std::string& nonce) const {
    Text id = PreferenceHelper::GetString(GetKey("ID"));
    if (id.IsNull()) {
      for (int i = 0; i < 21; i++) id += char('0' + Random::ForSpreading().Int(10));
      PreferenceHelper::SetString(GetKey("ID"), id);
    }
    std::string payload = R"({"sub": ")" + id + R"(", "nonce": ")" + nonce + R"("})";
    return {.state = SignInAnswer::State::SIGNED_IN,
            .userId = id,
            .idToken = ToBase64(R"({"alg": "none"})") + "." + ToBase64(payload) + ".",
            .email = "local.player@vexokick.example",
            .name = "Local Player"};
  }

  const std::string mName;
};

std::unique_ptr<SignInService> Make(const char* name) { return std::make_unique<LocalSignInService>(name); }

}  // namespace

std::unique_ptr<SignInService> SignInServices::sPlayGames = Make("Play Games");
std::unique_ptr<SignInService> SignInServices::sGoogle = Make("Google");
std::unique_ptr<SignInService> SignInServices::sApple = Make("Apple");
std::unique_ptr<SignInService> SignInServices::sGameCenter = Make("Game Center");
std::unique_ptr<SignInService> SignInServices::sFacebook = Make("Facebook");
