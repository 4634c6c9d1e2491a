#pragma once

#include <string>

#include "model/values.h"

class NetworkUtils {
 public:
  static bool IsIp(const std::string& value);  // IPv4 or IPv6
  // The address behind a host, with or without scheme, port and path; null when it can't be found. It may ask
  // the network and wait for it: not for the main thread.
  static Text GetIpFromUrl(const std::string& url);
};
