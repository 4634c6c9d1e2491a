#include "tests/support/silent_name.h"

#include <dlfcn.h>
#include <netdb.h>

#include <chrono>
#include <string_view>
#include <thread>

// Takes the system's place for the whole program, its libraries included.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
  if (name && std::string_view(name) == SILENT_NAME) {
    std::this_thread::sleep_for(std::chrono::seconds(SILENCE));
    return EAI_AGAIN;
  }
  static const auto sReal = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return sReal(name, service, hints, found);
}
