/*
 * Gives each hook of ModelHooks a default, so that the model can run before the application sets
 * its own: errors go to stderr, debug reports are dropped, and the server address, spare record
 * and ad config are empty. The lambdas capture nothing and become plain function pointers at
 * compile time, so the hooks are set before dynamic initializers run.
 */
#include "model/hooks.h"

#include <cstdio>
#include <ctime>

#include "model/app_types.h"

std::string (*ModelHooks::sText)(std::string_view, std::span<const std::string>) =
    [](std::string_view key, std::span<const std::string>) { return std::string(key); };

void (*ModelHooks::sLogError)(const std::string&) = [](const std::string& message) {
  std::fprintf(stderr, "%s\n", message.c_str());
};

void (*ModelHooks::sReportDebug)(const std::string&) = [](const std::string&) {};

int64_t ModelHooks::sTrialShift = 0;
// The shift is added here at each call, so a new value counts at once.
int64_t (*ModelHooks::sNow)() = [] { return int64_t(std::time(nullptr)) + sTrialShift; };

// The steady clock stands still while a phone sleeps; only on Apple's systems it goes on.
double (*ModelHooks::sUptime)() = [] {
#ifdef CLOCK_BOOTTIME
  const clockid_t id = CLOCK_BOOTTIME;
#else
  const clockid_t id = CLOCK_MONOTONIC;
#endif
  timespec now{};
  clock_gettime(id, &now);
  // 12 s and 500000000 ns make 12.5.
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
};

DeviceType (*ModelHooks::sDeviceType)() = [] { return DeviceType::EDITOR; };

std::string (*ModelHooks::sServerUrl)(ApiServer) = [](ApiServer) { return std::string(); };

int (*ModelHooks::sVersionOf)(DeviceType) = [](DeviceType) { return 0; };

bool (*ModelHooks::sIsMaintenanceChecked)() = [] { return true; };

bool (*ModelHooks::sIsDeveloper)(int) = [](int) { return false; };

Ref<void> (*ModelHooks::sSpareRecord)(const std::type_info&) = [](const std::type_info&) {
  return Ref<void>();
};

Ref<AdConfig> (*ModelHooks::sRemoteAdConfig)() = [] { return Ref<AdConfig>(); };

bool ModelHooks::sIsApiEncryptionEnabled = true;
