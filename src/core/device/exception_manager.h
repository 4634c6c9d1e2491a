#pragma once

#include "core/controller/base_manager.h"
#include "engine/log.h"

// Turns failures into error reports with the version and the last lines of the log, so that they show what
// led up to them. Exceptions that nobody caught come by themselves, through the engine's log. From any
// thread.
class ExceptionManager final : public BaseManager<ExceptionManager> {
 public:
  static void SendException(const std::string& text);
  static void SendWarning(const std::string& text);
  static void SendDebug(const std::string& text);
  // Runs a part of somebody else's code. What it throws goes no further: it is logged and reported as
  // "Exception WHERE: " and its text. False when it threw.
  template <class F>
  static bool Guard(const std::string& where, F&& call) {
    try {
      call();
      return true;
    } catch (const std::exception& error) {
      Log::Write(LogType::EXCEPTION, "Exception " + where + ": " + error.what());
    }
    return false;
  }
  static std::string PrepareLogText(const std::string& tag, const std::string& message);

  // Where reports go: the analytics services. Before these are there, reports are dropped.
  static inline void (*sSendErrorEvent)(const std::string& report) = [](const std::string&) {};
  static inline void (*sSendDebugEvent)(const std::string& report) = [](const std::string&) {};

  void OnStart() override;
  void OnDestroyed() override;

 private:
  int mLogListener = 0;
};
