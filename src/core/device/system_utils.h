#pragma once

#include <string>

enum class DeviceType : int;

// The device as the servers know it. Whether it is a phone at all, Platform::IsPhone says.
class SystemUtils {
 public:
  static DeviceType GetDeviceType();
  static std::string GetDeviceTypeName();          // "android", "ios" or "editor"
  static std::string GetInternetConnectionType();  // "WIFI", "CELLULAR" or "NONE"
  static void KillApp();                           // after this frame
  static void OpenURL(const std::string& url);     // in the browser or the store
};
