#include "net/net_utils.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>

std::string NetUtils::GetLocalIp() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return "localhost";
  std::string found = "localhost";
  for (ifaddrs* one = all; one; one = one->ifa_next) {
    bool isUsable = (one->ifa_flags & IFF_UP) && !(one->ifa_flags & IFF_LOOPBACK);
    if (!isUsable || !one->ifa_addr || one->ifa_addr->sa_family != AF_INET) continue;
    char text[INET_ADDRSTRLEN];
    found = inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
    break;
  }
  freeifaddrs(all);
  return found;
}
