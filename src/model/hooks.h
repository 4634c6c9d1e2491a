#pragma once

#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "model/values.h"

struct AdConfig;
enum class DeviceType : int;

// Servers that some requests call by their full address. All others go to the main API.
enum class ApiServer { INIT, ANALYTICS, MATCH_RECORD };

// What the vocabulary asks of the application, which fills these when it starts. They are called on every
// use, so that a text follows a change of language. Until then a text is its key.
struct ModelHooks {
  static std::string (*sText)(std::string_view key, std::span<const std::string> parameters);
  static void (*sLogError)(const std::string& message);     // also called by network threads
  static void (*sReportDebug)(const std::string& message);  // to the makers
  static int64_t (*sNow)();                                 // Unix seconds, by this device's clock
  // Seconds since this device was switched on, those included in which it slept. Nobody can set it.
  static double (*sUptime)();
  static int64_t sTrialShift;  // seconds that a trial has moved that clock on
  static DeviceType (*sDeviceType)();
  static std::string (*sServerUrl)(ApiServer server);
  static int (*sVersionOf)(DeviceType device);  // of this build, as the device's store counts them
  static bool (*sIsMaintenanceChecked)();
  static bool (*sIsDeveloper)(int userId);
  // A record of the game socket that was made before and that nobody holds; null when there is none.
  static Ref<void> (*sSpareRecord)(const std::type_info& type);
  static Ref<AdConfig> (*sRemoteAdConfig)();  // null: it has none
  static bool sIsApiEncryptionEnabled;        // a switch of the build
};

inline std::string GetText(std::string_view key, std::span<const std::string> parameters = {}) {
  return ModelHooks::sText(key, parameters);
}
