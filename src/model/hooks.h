#pragma once

#include <span>
#include <string>
#include <string_view>

struct User;
enum class DeviceType : int;

// Servers that some requests call by their full address. All others go to the main API.
enum class ApiServer { INIT, ANALYTICS, MATCH_RECORD };

// What the vocabulary asks of the application, which fills these when it starts. They are called on every
// use, so that a text follows a change of language. Until then a text is its key and nobody is signed in.
struct ModelHooks {
  static std::string (*sText)(std::string_view key, std::span<const std::string> parameters);
  static User* (*sSignedInUser)();
  static void (*sLogError)(const std::string& message);  // also called by network threads
  static DeviceType (*sDeviceType)();
  static std::string (*sServerUrl)(ApiServer server);
  static int (*sVersionOf)(DeviceType device);  // of this build, as the device's store counts them
  static bool (*sIsMaintenanceChecked)();
  static bool sIsApiEncryptionEnabled;  // a switch of the build
};

inline std::string GetText(std::string_view key, std::span<const std::string> parameters = {}) {
  return ModelHooks::sText(key, parameters);
}
