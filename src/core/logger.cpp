#include "core/logger.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <mutex>

#include "core/date_utils.h"
#include "core/project_settings.h"
#include "engine/log.h"

namespace {

const size_t LONGEST_LINE = 10000;

std::mutex sLock;
std::array<std::string, 200> sBuffer;
size_t sIndex = 0;  // where the next line goes

bool IsSecret(std::string name) {
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  for (const char* word : {"password", "token", "secret", "authorization"}) {
    if (name.find(word) != std::string::npos) return true;
  }
  return name == "key";
}

// The position after the text that starts with the quote at `at`.
size_t EndOfQuoted(const std::string& text, size_t at) {
  for (at++; at < text.size() && text[at] != '"'; at++) {
    if (text[at] == '\\') at++;
  }
  return std::min(at + 1, text.size());
}

}  // namespace

bool (*L::sIsRecordEnabled)() = [] { return false; };

bool L::IsNeeded() { return ProjectSettings::LOG_ENABLED || sIsRecordEnabled(); }

void L::Write(bool isEnabled, std::string text) {
  text = MaskSecrets(std::move(text));
  for (size_t from = 0; from < text.size() || from == 0;) {
    std::string line = "[" + DateUtils::GetUtcNowTimeString() + "] ";
    size_t count = LONGEST_LINE - line.size();
    line += text.substr(from, count);
    from += count;
    if (ProjectSettings::LOG_ENABLED && isEnabled) Log::Write(LogType::INFO, line);
    if (sIsRecordEnabled()) Record(std::move(line));
  }
}

void L::Record(std::string line) {
  std::lock_guard lock(sLock);
  sBuffer[sIndex] = std::move(line);
  sIndex = (sIndex + 1) % sBuffer.size();
}

std::string L::GetLogRecord() {
  std::lock_guard lock(sLock);
  std::string record;
  for (size_t k = sBuffer.size(); k-- > 0;) {
    const std::string& line = sBuffer[(k + sIndex) % sBuffer.size()];
    if (!line.empty()) record += line + "\n";
  }
  return record;
}

std::string MaskSecrets(std::string text) {
  for (size_t at = text.find('"'); at < text.size(); at = text.find('"', at)) {
    size_t end = EndOfQuoted(text, at);
    size_t value = text.find_first_not_of(" \t", end);
    bool isName = value < text.size() && text[value] == ':';
    if (!isName || !IsSecret(text.substr(at + 1, end - at - 2))) {
      at = end;
      continue;
    }
    value = text.find_first_not_of(" \t", value + 1);
    if (value >= text.size()) break;
    size_t valueEnd = text[value] == '"' ? EndOfQuoted(text, value) : text.find_first_of(",}]", value);
    text.replace(value, std::min(valueEnd, text.size()) - value, "***");
    at = value;
  }
  return text;
}
