/*
 * Finds out the device's two addresses: the public one by asking an HTTP service, the local one
 * from the system's list of network interfaces. The first arrives later on the main thread, the
 * second is returned at once.
 */
#include "net/net_utils.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "core/device/http_transport.h"
#include "core/device/main_thread.h"
#include "core/device/network_utils.h"
#include "core/device/project_settings.h"

void NetUtils::FetchPublicIp() {
  if (ProjectSettings::PUBLIC_IP_URL.empty()) return;
  // Static, because the answer comes after this function has returned.
  static const std::unique_ptr<HttpTransport> sTransport = MakeHttpTransport();
  HttpCall call;
  call.url = ProjectSettings::PUBLIC_IP_URL;
  sTransport->Start(std::move(call), [](const HttpAnswer& answer) {
    // Cuts off trailing blanks and line ends. When there is nothing else, find_last_not_of gives
    // npos, and npos + 1 is 0, so the text becomes empty.
    std::string ip = answer.body.substr(0, answer.body.find_last_not_of(" \r\n") + 1);
    if (NetworkUtils::IsIp(ip)) MainThread::Invoke([ip] { publicIp = ip; });
  });
}

std::string NetUtils::GetLocalIp() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return "localhost";
  std::string found = "localhost";
  for (ifaddrs* one = all; one; one = one->ifa_next) {
    bool isUsable = (one->ifa_flags & IFF_UP) && !(one->ifa_flags & IFF_LOOPBACK);
    // An interface may be listed without an address, so the pointer is checked before its family
    // is read.
    if (!isUsable || !one->ifa_addr || one->ifa_addr->sa_family != AF_INET) continue;
    char text[INET_ADDRSTRLEN];
    found = inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
    break;
  }
  freeifaddrs(all);
  return found;
}
