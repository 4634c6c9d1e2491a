#include "engine/log.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <mutex>
#include <vector>

namespace {

struct Entry {
  int id;
  Log::Listener call;
};

std::mutex sLock;
std::vector<Entry> sListeners;
int sNextId = 1;
std::atomic<bool> sIsPrinted{true};

}  // namespace

void Log::Write(LogType type, const std::string& text) {
  static const char* names[] = {"", "warning: ", "error: ", "exception: "};
  if (sIsPrinted) {
#if defined(__ANDROID__) || defined(__IPHONEOS__)
    SDL_Log("%s%s", names[int(type)], text.c_str());  // nobody sees a phone's standard error
#else
    std::fprintf(stderr, "%s%s\n", names[int(type)], text.c_str());
#endif
  }
  std::vector<Entry> listeners;
  {
    std::lock_guard lock(sLock);
    listeners = sListeners;
  }
  for (const Entry& listener : listeners) listener.call(type, text);
}

int Log::AddListener(Listener listener) {
  std::lock_guard lock(sLock);
  sListeners.push_back({sNextId, std::move(listener)});
  return sNextId++;
}

void Log::RemoveListener(int id) {
  std::lock_guard lock(sLock);
  std::erase_if(sListeners, [id](const Entry& entry) { return entry.id == id; });
}

void Log::SetPrinted(bool isPrinted) { sIsPrinted = isPrinted; }

void LogCurrentException(const std::string& where) {
  std::string message = "unknown";
  try {
    throw;
  } catch (const std::exception& e) {
    message = e.what();
  } catch (...) {
  }
  Log::Write(LogType::EXCEPTION, message + " (in " + where + ")");
}
