#pragma once

#include <functional>
#include <string>

enum class LogType { INFO, WARNING, ERROR, EXCEPTION };

// The engine's own log: one line an entry on standard error, and every listener hears it too.
class Log {
 public:
  using Listener = std::function<void(LogType, const std::string&)>;

  static void Write(LogType type, const std::string& text);
  // From any thread; a listener is called on the thread that writes. Returns a number for RemoveListener.
  static int AddListener(Listener listener);
  static void RemoveListener(int id);
  // Tests that provoke errors keep their output readable with this.
  static void SetPrinted(bool isPrinted);
};

// To be called in a catch block: writes the exception being handled, and where it came from.
void LogCurrentException(const std::string& where);

// Runs one callback of the game's. What it throws is written as an exception and goes no further.
template <class F>
bool Guarded(const char* where, F&& call) {
  try {
    call();
    return true;
  } catch (...) {
    LogCurrentException(where);
    return false;
  }
}
