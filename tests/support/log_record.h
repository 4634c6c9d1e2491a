#pragma once

#include "core/device/logger.h"

// The record of the game's log, from now on: for what nobody can see, like the call of a screen that is still to come.
struct LogRecord {
  LogRecord() {
    L::sIsRecordEnabled = [] { return true; };
  }
  ~LogRecord() {
    L::sIsRecordEnabled = [] { return false; };
  }
  // How often a line of the last 200 says it.
  static int Count(const std::string& text) {
    const std::string record = L::GetLogRecord();
    int count = 0;
    for (size_t at = 0; (at = record.find(text, at)) != std::string::npos; at++) count++;
    return count;
  }
};
