#include "features/account/platform_login.h"

#include <algorithm>
#include <deque>

#include "common/random.h"
#include "core/device/logger.h"
#include "core/device/main_thread.h"
#include "core/tools/string_extension.h"
#include "engine/log.h"
#include "engine/platform.h"
#include "features/account/sign_in_service.h"
#include "model/base64.h"
#include "model/record_table.h"

struct GoogleJwtData : Record {
  RECORD(GoogleJwtData)
  FIELD(Text, sub)
};
RECORD_TABLE(GoogleJwtData)

namespace {

using Converter = std::function<PlatformAccount(const SignInAnswer& answer)>;

// An account without an id is none.
void SignIn(SignInService& service, const std::string& where, bool isSilent, Converter convert,
            PlatformLoginCallback callback, const std::string& nonce = "") {
  auto done = [=](const SignInAnswer& answer) {
    MainThread::Invoke([=] {
      std::optional<PlatformAccount> account;
      if (answer.state == SignInAnswer::State::SIGNED_IN) account = convert(answer);
      if (account && account->providerId.empty()) account.reset();
      bool isCanceled = answer.state == SignInAnswer::State::CANCELED;
      L::E(where, account ? " Success" : isCanceled ? " Canceled" : " Failed: ", answer.error);
      callback(account);
    });
  };
  try {
    service.SignIn(isSilent, nonce, done);
  } catch (const std::exception& error) {
    done({.error = error.what()});
  }
}

// "Ada Lovelace" is proposed as "ada_lovelace".
Text ProposeByName(const Text& name) {
  if (name.IsNull()) return {};
  std::string username = ToLowerLocalized(name);
  std::ranges::replace(username, ' ', '_');
  return username;
}

Text ProposeByEmail(const Text& email) {
  size_t at = email.find('@');
  return at == email.npos ? Text() : Text(email.substr(0, at));
}

void SignInWithPlayGames(bool isSilent, PlatformLoginCallback callback) {
  auto convert = [](const SignInAnswer& answer) {
    return PlatformAccount{GoogleLoginManager::ParseGoogleIdFromToken(answer.idToken), {}, answer.name};
  };
  SignIn(*SignInServices::sPlayGames, "GoogleLoginManager.SignInWithPlayGames", isSilent, convert, callback);
}

void SignInWithGoogleSignIn(bool isSilent, PlatformLoginCallback callback) {
  auto convert = [](const SignInAnswer& answer) {
    return PlatformAccount{answer.userId, {}, ProposeByName(answer.name)};
  };
  SignIn(*SignInServices::sGoogle, "GoogleLoginManager.SignInWithGoogleSignIn", isSilent, convert, callback);
}

using Attempt = std::pair<void (*)(bool isSilent, PlatformLoginCallback callback), bool>;

// Until one succeeds.
void TryNext(std::deque<Attempt> attempts, PlatformLoginCallback callback) {
  auto [signIn, isSilent] = attempts.front();
  attempts.pop_front();
  signIn(isSilent, [=](const std::optional<PlatformAccount>& account) {
    account || attempts.empty() ? callback(account) : TryNext(attempts, callback);
  });
}

}  // namespace

// ---- Google

void GoogleLoginManager::Login(bool isOnlySilent, PlatformLoginCallback callback) {
  L::E("GoogleLoginManager.Login");
  if (Platform::GetDevice() == Device::IOS) return SignInWithGoogleSignIn(false, callback);
  std::deque<Attempt> attempts = {{SignInWithPlayGames, true}, {SignInWithGoogleSignIn, true}};
  if (!isOnlySilent) {
    attempts.push_back({SignInWithPlayGames, false});
    attempts.push_back({SignInWithGoogleSignIn, false});
  }
  TryNext(attempts, callback);
}

void GoogleLoginManager::Logout() {
  L::E("GoogleLoginManager.Logout");
  for (auto* service : {&SignInServices::sGoogle, &SignInServices::sPlayGames}) {
    Guarded("GoogleLoginManager.Logout", [&] { (*service)->SignOut(); });
  }
}

Text GoogleLoginManager::ParseGoogleIdFromToken(const std::string& token) {
  size_t first = token.find('.'), second = token.find('.', first + 1);
  if (std::ranges::count(token, '.') != 2) return {};
  std::string payload = token.substr(first + 1, second - first - 1);
  std::ranges::replace(payload, '-', '+');
  std::ranges::replace(payload, '_', '/');
  payload.resize((payload.size() + 3) / 4 * 4, '=');
  auto data = FromJson<GoogleJwtData>(FromBase64(payload));
  return data ? data->sub : Text();
}

// ---- Apple

void AppleLoginManager::Login(PlatformLoginCallback callback) {
  L::E("AppleLoginManager.Login");
  if (!SignInServices::sApple->IsSupported()) {
    L::E("AppleLoginManager.Login error: the device doesn't support it");
    return callback({});
  }
  auto convert = [](const SignInAnswer& answer) {
    return PlatformAccount{answer.idToken, answer.email, ProposeByName(answer.name)};
  };
  SignIn(*SignInServices::sApple, "AppleLoginManager.Login", false, convert, callback);
}

void AppleLoginManager::LoginGameCenter(bool isOnlySilent, PlatformLoginCallback callback) {
  L::E("AppleLoginManager.LoginGameCenter");
  auto convert = [](const SignInAnswer& answer) { return PlatformAccount{answer.userId, {}, answer.name}; };
  SignIn(*SignInServices::sGameCenter, "AppleLoginManager.LoginGameCenter", isOnlySilent, convert, callback);
}

// ---- Facebook

void FacebookLoginManager::Login(PlatformLoginCallback callback) {
  L::E("FacebookLoginManager.Login");
  auto convert = [](const SignInAnswer& answer) {
    return PlatformAccount{answer.userId, answer.email, ProposeByEmail(answer.email)};
  };
  std::string nonce;
  for (int i = 0; i < 16; i++) nonce += char('a' + Random::ForSpreading().Int(26));
  SignIn(*SignInServices::sFacebook, "FacebookLoginManager.Login", false, convert, callback, nonce);
}

void FacebookLoginManager::Logout() {
  L::E("FacebookLoginManager.Logout");
  SignInServices::sFacebook->SignOut();
}
