#include "model/hooks.h"

#include <cstdio>

#include "model/app_types.h"

std::string (*ModelHooks::sText)(std::string_view, std::span<const std::string>) =
    [](std::string_view key, std::span<const std::string>) { return std::string(key); };

User* (*ModelHooks::sSignedInUser)() = []() -> User* { return nullptr; };

void (*ModelHooks::sLogError)(const std::string&) = [](const std::string& message) {
  std::fprintf(stderr, "%s\n", message.c_str());
};

DeviceType (*ModelHooks::sDeviceType)() = [] { return DeviceType::EDITOR; };

std::string (*ModelHooks::sServerUrl)(ApiServer) = [](ApiServer) { return std::string(); };

int (*ModelHooks::sVersionOf)(DeviceType) = [](DeviceType) { return 0; };

bool (*ModelHooks::sIsMaintenanceChecked)() = [] { return true; };

bool ModelHooks::sIsApiEncryptionEnabled = true;
