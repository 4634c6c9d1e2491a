/*
 * Cuts each log text into lines with the UTC time in front and hands them to the engine's log, to
 * a ring in memory, or to both. Write masks the whole text, then passes it on piece by piece;
 * Record and GetLogRecord share the ring and its index under one lock. MaskSecrets finds fields by
 * their quotes and colons, without parsing the JSON.
 */
#include "core/device/logger.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <mutex>

#include "core/device/project_settings.h"
#include "core/tools/date_utils.h"
#include "engine/log.h"

namespace {

const size_t LONGEST_LINE = 10000;

std::mutex sBufferLock;
std::array<std::string, 200> sBuffer;
size_t sIndex = 0;  // where the next line goes

bool IsSecret(std::string name) {
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  for (const char* word : {"password", "token", "secret", "authorization"}) {
    if (name.find(word) != std::string::npos) return true;
  }
  // These two must match in full, since they occur inside harmless names: "keyboard" stays
  // readable, "accessToken" does not.
  return name == "key" || name == "pass";
}

// JSON within a text of JSON has its quotes behind backslashes, one set for each level.
size_t CountBackslashes(const std::string& text, size_t quote) {
  size_t first = quote;
  while (first > 0 && text[first - 1] == '\\') first--;
  return quote - first;
}

// The next quote of that level.
size_t FindQuote(const std::string& text, size_t at, size_t level) {
  do {
    at = text.find('"', at);
  } while (at != std::string::npos && CountBackslashes(text, at) != level && ++at);
  return at;
}

}  // namespace

bool (*L::sIsRecordEnabled)() = [] { return false; };

bool L::IsNeeded() { return ProjectSettings::LOG_ENABLED || sIsRecordEnabled(); }

void L::Append(std::string& text, std::string_view message) { text += message; }

void L::Write(bool isEnabled, std::string text) {
  // Masked before the cut, as a secret split between two lines would no longer be recognised.
  text = MaskSecrets(std::move(text));
  // An empty text still gives one line, with the time alone.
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
  std::lock_guard lock(sBufferLock);
  sBuffer[sIndex] = std::move(line);
  sIndex = (sIndex + 1) % sBuffer.size();
}

std::string L::GetLogRecord() {
  std::lock_guard lock(sBufferLock);
  std::string record;
  // With sIndex at 3, k = 199 gives slot 2, the newest, and k = 0 gives slot 3, the oldest.
  for (size_t k = sBuffer.size(); k-- > 0;) {
    const std::string& line = sBuffer[(k + sIndex) % sBuffer.size()];
    if (!line.empty()) record += line + "\n";
  }
  return record;
}

std::string MaskSecrets(std::string text) {
  // In {"token":"abc"} open is 1, close 7, colon 8, value 9 and end 14, which leaves
  // {"token":***}.
  for (size_t open = text.find('"'); open != std::string::npos; open = text.find('"', open + 1)) {
    size_t level = CountBackslashes(text, open), close = FindQuote(text, open + 1, level);
    if (close == std::string::npos) continue;
    size_t colon = text.find_first_not_of(' ', close + 1);
    if (colon == std::string::npos || text[colon] != ':') continue;
    if (!IsSecret(text.substr(open + 1, close - level - open - 1))) continue;
    size_t value = std::min(text.find_first_not_of(' ', colon + 1), text.size());
    bool isText = FindQuote(text, value, level) == value + level;
    // A text without its closing quote is masked to the end; any other value ends before the next
    // comma or closing bracket.
    size_t end = isText ? FindQuote(text, value + level + 1, level) : text.find_first_of(",}]", value);
    if (isText && end != std::string::npos) end++;
    text.replace(value, std::min(end, text.size()) - value, "***");
    open = value;
  }
  return text;
}
