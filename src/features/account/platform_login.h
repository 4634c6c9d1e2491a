#pragma once

#include <functional>
#include <optional>

#include "model/values.h"

// The accounts of the platforms, behind one shape. Each attempt ends with one call of its callback, on the main
// thread: with the account, or with nothing when the player or the service didn't want to.
struct PlatformAccount {
  Text providerId;  // what our servers know the account by
  Text email;       // null where the service doesn't tell
  Text username;    // a proposal; may be null
};
using PlatformLoginCallback = std::function<void(const std::optional<PlatformAccount>& account)>;

class GoogleLoginManager {
 public:
  // On Android it tries Play Games and Google Sign-In, first silently, then, if that may be, by asking the
  // player. On iOS there is only the latter, and it always asks.
  void Login(bool isOnlySilent, PlatformLoginCallback callback);
  void Logout();

  // The subject of a JSON Web Token; null when it can't be read. Nobody checks the signature here: our servers
  // ask the service.
  static Text ParseGoogleIdFromToken(const std::string& token);
};

class AppleLoginManager {
 public:
  void Login(PlatformLoginCallback callback);
  void LoginGameCenter(bool isOnlySilent, PlatformLoginCallback callback);
};

class FacebookLoginManager {
 public:
  void Login(PlatformLoginCallback callback);
  void Logout();
};
