#pragma once

#include "core/base_manager.h"

// Turns failures into error reports with the version and the last lines of the log, so that they show what
// led up to them. Exceptions that nobody caught come by themselves, through the engine's log. From any
// thread.
class ExceptionManager final : public BaseManager<ExceptionManager> {
 public:
  static void SendException(const std::string& text);
  static void SendWarning(const std::string& text);
  static void SendDebug(const std::string& text);
  static std::string PrepareLogText(const std::string& tag, const std::string& message);

  // Where reports go: the analytics services. Before these are there, reports are dropped.
  static inline void (*sSendErrorEvent)(const std::string& report) = [](const std::string&) {};
  static inline void (*sSendDebugEvent)(const std::string& report) = [](const std::string&) {};

  void OnStart() override;
  void OnDestroyed() override;

 private:
  int mLogListener = 0;
};
