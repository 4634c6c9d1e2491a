#pragma once

#include <span>
#include <string>
#include <string_view>

struct User;

// What the vocabulary asks of the application, which fills these when it starts. They are called on every
// use, so that a text follows a change of language. Until then a text is its key and nobody is signed in.
struct ModelHooks {
  static std::string (*sText)(std::string_view key, std::span<const std::string> parameters);
  static User* (*sSignedInUser)();
  static void (*sLogError)(const std::string& message);  // also called by network threads
};

inline std::string GetText(std::string_view key, std::span<const std::string> parameters = {}) {
  return ModelHooks::sText(key, parameters);
}
