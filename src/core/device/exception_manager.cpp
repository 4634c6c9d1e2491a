#include "core/device/exception_manager.h"

#include "core/device/project_settings.h"
#include "engine/log.h"

REGISTER_MANAGER(ExceptionManager);

void ExceptionManager::SendException(const std::string& text) {
  sSendErrorEvent(PrepareLogText("ExceptionManager.SendException", text));
}

void ExceptionManager::SendWarning(const std::string& text) {
  sSendErrorEvent(PrepareLogText("ExceptionManager.SendWarning", text));
}

void ExceptionManager::SendDebug(const std::string& text) {
  sSendDebugEvent(PrepareLogText("ExceptionManager.SendDebug", text));
}

std::string ExceptionManager::PrepareLogText(const std::string& tag, const std::string& message) {
  if (ProjectSettings::LOG_ENABLED) Log::Write(LogType::INFO, message);
  std::string text =
      tag + ":\n" + message + "\n\nApp Version: " + std::to_string(ProjectSettings::GetVersion());
  std::string record = L::GetLogRecord();
  return record.empty() ? text : text + "\n\nLast Logs:\n" + record;
}

void ExceptionManager::OnStart() {
  BaseManager::OnStart();
  mLogListener = Log::AddListener([](LogType type, const std::string& text) {
    if (type == LogType::EXCEPTION) SendException(text);
  });
}

void ExceptionManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  Log::RemoveListener(mLogListener);
}
