#pragma once

#include <string>

#include "model/values.h"

class NetUtils {
 public:
  // How the outside world sees this device; null until somebody has asked.
  static inline Text publicIp;
  static void FetchPublicIp();  // sets it some time later, if the settings say who to ask
  // This device's IPv4 address in its own network; "localhost" without one.
  static std::string GetLocalIp();
};
