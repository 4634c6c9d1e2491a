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

// They stand in for the real ones, which only phones have: see local_sign_in_service.cpp. What each is asked for:
//   Play Games      an id token
//   Google Sign-In  an id token, e-mail and profile, for the game's web client
//   Apple           e-mail and full name; its identity token is what our servers know the account by
//   Game Center     the local player's id and shown name
//   Facebook        "public_profile" and "email", with a nonce on iOS, where the login is the limited one
struct SignInServices {
  static std::unique_ptr<SignInService> sPlayGames, sGoogle, sApple, sGameCenter, sFacebook;
};
