#pragma once

#include <functional>
#include <memory>

#include "model/values.h"

// How an account service of a phone's system answers.
struct SignInAnswer {
  enum class State { SIGNED_IN, CANCELED, FAILED };

  State state = State::FAILED;
  Text userId;
  Text idToken;  // a JSON Web Token about the user
  Text email, name;
  std::string error = {};  // why it failed
};

// An account service of a phone's system. It may answer on any thread.
class SignInService {
 public:
  using Done = std::function<void(const SignInAnswer& answer)>;

  virtual ~SignInService() = default;
  virtual bool IsSupported() const { return true; }
  // Silently it shows nothing: it succeeds when the player has signed in before. The nonce, for services that
  // take one, comes back within the token.
  virtual void SignIn(bool isSilent, const std::string& nonce, Done done) = 0;
  virtual void SignOut() = 0;
};

// They stand in for the real ones, which only phones have: see local_sign_in_service.cpp.
struct SignInServices {
  static std::unique_ptr<SignInService> sPlayGames, sGoogle, sApple, sGameCenter, sFacebook;
};
