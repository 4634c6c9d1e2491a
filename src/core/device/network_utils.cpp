/*
 * Tells numeric addresses from host names and asks the system's resolver for the first address of
 * a host, keeping no state.
 */
#include "core/device/network_utils.h"

#include <arpa/inet.h>
#include <netdb.h>

#include "core/device/logger.h"

bool NetworkUtils::IsIp(const std::string& value) {
  // Large enough for both: 4 bytes for IPv4, 16 for IPv6.
  in6_addr address;
  return inet_pton(AF_INET, value.c_str(), &address) == 1 ||
         inet_pton(AF_INET6, value.c_str(), &address) == 1;
}

Text NetworkUtils::GetIpFromUrl(const std::string& url) {
  if (IsIp(url)) return url;
  std::string host = url;
  for (const char* scheme : {"http://", "https://"}) {
    if (host.starts_with(scheme)) host.erase(0, std::string(scheme).size());
  }
  // Port and path go: "host:8080/path" becomes "host".
  host = host.substr(0, host.find_first_of("/:"));

  addrinfo hints{}, *found = nullptr;
  // Without a type, an address could come back once for each kind of socket.
  hints.ai_socktype = SOCK_STREAM;
  char address[NI_MAXHOST];
  bool isFound = getaddrinfo(host.c_str(), nullptr, &hints, &found) == 0 &&
                 getnameinfo(found->ai_addr, found->ai_addrlen, address, sizeof address, nullptr, 0,
                             NI_NUMERICHOST) == 0;
  if (found) freeaddrinfo(found);
  if (isFound) return address;
  L::E("Could not get IP for URL ", host);
  return nullptr;
}
