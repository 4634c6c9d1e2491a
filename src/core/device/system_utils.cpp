#include "core/device/system_utils.h"

#include "engine/loop.h"
#include "engine/platform.h"
#include "model/app_types.h"

DeviceType SystemUtils::GetDeviceType() {
  switch (Platform::GetDevice()) {
    case Device::ANDROID:
      return DeviceType::ANDROID;
    case Device::IOS:
      return DeviceType::IOS;
    default:
      return DeviceType::EDITOR;
  }
}

std::string SystemUtils::GetDeviceTypeName() { return std::string(GetDescription(GetDeviceType())); }

std::string SystemUtils::GetInternetConnectionType() {
  switch (Platform::GetConnection()) {
    case Connection::CELLULAR:
      return "CELLULAR";
    case Connection::LOCAL_NETWORK:
      return "WIFI";
    default:
      return "NONE";
  }
}

void SystemUtils::KillApp() { Loop::Quit(); }
void SystemUtils::OpenURL(const std::string& url) { Platform::OpenUrl(url); }
