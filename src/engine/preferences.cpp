#include "engine/preferences.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <charconv>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <map>
#include <mutex>
#include <optional>
#include <variant>

#include "engine/log.h"

// The file has a line for each key: its kind (i, f or t), the key and the value, parted by tabs. Tabs, line
// ends and backslashes within a text are escaped.

namespace {

using Value = std::variant<int, float, std::string>;

struct Store {
  std::mutex mutex;
  std::string path;  // empty: in memory only
  std::map<std::string, Value> values;
  bool isSaved = true;  // false after a save that failed
};

Store& Get() {
  static Store store;
  return store;
}

const std::string_view SPECIAL = "\\\t\n", ESCAPE = "\\tn";

std::string Escaped(const std::string& text) {
  std::string out;
  out.reserve(text.size());
  for (char c : text) {
    size_t i = SPECIAL.find(c);
    if (i != std::string::npos) out += '\\';
    out += i == std::string::npos ? c : ESCAPE[i];
  }
  return out;
}

std::string Unescaped(std::string_view text) {
  std::string out;
  out.reserve(text.size());
  for (size_t i = 0; i < text.size(); i++) {
    bool isEscape = text[i] == '\\' && i + 1 < text.size();
    size_t found = isEscape ? ESCAPE.find(text[++i]) : std::string::npos;
    out += found == std::string::npos ? text[i] : SPECIAL[found];
  }
  return out;
}

std::string ToLine(const std::string& key, const Value& value) {
  char number[32];
  std::string line = std::string(1, "ift"[value.index()]) + '\t' + Escaped(key) + '\t';
  if (auto* text = std::get_if<std::string>(&value)) {
    line += Escaped(*text);
  } else if (auto* whole = std::get_if<int>(&value)) {
    line.append(number, std::to_chars(number, std::end(number), *whole).ptr);
  } else {
    line.append(number, std::to_chars(number, std::end(number), std::get<float>(value)).ptr);
  }
  return line + '\n';
}

template <class T>
std::optional<Value> ToNumber(std::string_view text) {
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return value;
}

bool ReadLine(std::string_view line, std::map<std::string, Value>& values) {
  size_t tab = line.find('\t', 2);
  if (line.size() < 3 || line[1] != '\t' || tab == std::string_view::npos) return false;
  std::string_view text = line.substr(tab + 1);
  std::optional<Value> value;
  if (line[0] == 'i') value = ToNumber<int>(text);
  if (line[0] == 'f') value = ToNumber<float>(text);
  if (line[0] == 't') value = Unescaped(text);
  if (!value) return false;
  values[Unescaped(line.substr(2, tab - 2))] = std::move(*value);
  return true;
}

bool WriteAll(int file, const std::string& text) {
  for (size_t done = 0; done < text.size();) {
    ssize_t count = write(file, text.data() + done, text.size() - done);
    if (count < 0 && errno == EINTR) continue;
    if (count <= 0) return false;
    done += size_t(count);
  }
  return true;
}

void Save(Store& store) {
  if (store.path.empty()) return;
  std::string text;
  for (const auto& [key, value] : store.values) text += ToLine(key, value);

  std::string beside = store.path + ".new";
  int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW | O_CLOEXEC, 0600);
  // Without the flush a power cut could put an empty file in the good one's place.
  bool isWritten = file >= 0 && fchmod(file, 0600) == 0 && WriteAll(file, text) && fsync(file) == 0;
  int error = errno;
  if (file >= 0) close(file);
  store.isSaved = isWritten && rename(beside.c_str(), store.path.c_str()) == 0;
  if (store.isSaved) return;
  if (isWritten) error = errno;
  Log::Write(LogType::ERROR, "can't save the preferences to " + store.path + ": " + std::strerror(error));
}

template <class T>
T Read(const std::string& key, const T& fallback) {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  auto found = store.values.find(key);
  const T* value = found == store.values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : fallback;
}

void Write(const std::string& key, Value value) {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  auto [place, isNew] = store.values.try_emplace(key);
  if (!isNew && place->second == value && store.isSaved) return;
  place->second = std::move(value);
  Save(store);
}

void Load(Store& store) {
  store.values.clear();
  store.isSaved = true;
  std::ifstream file(store.path, std::ios::binary);
  for (std::string line; std::getline(file, line);) {
    // A last line without an end was cut off: its value can't be trusted.
    if (file.eof() || !ReadLine(line, store.values)) {
      Log::Write(LogType::WARNING, "a damaged line in the preferences " + store.path + " is left out");
    }
  }
}

}  // namespace

void Preferences::Open(const std::string& path) {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  store.path = path;
  Load(store);
}

void Preferences::Reload() {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  if (!store.path.empty()) Load(store);
}

bool Preferences::IsSaved() {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  return store.isSaved;
}

void Preferences::Close() {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  store.path.clear();
  store.values.clear();
  store.isSaved = true;
}

int Preferences::GetInt(const std::string& key, int fallback) { return Read(key, fallback); }
float Preferences::GetFloat(const std::string& key, float fallback) { return Read(key, fallback); }
std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
  return Read(key, fallback);
}
void Preferences::SetInt(const std::string& key, int value) { Write(key, value); }
void Preferences::SetFloat(const std::string& key, float value) { Write(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Write(key, value); }

bool Preferences::Has(const std::string& key) {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  return store.values.count(key) != 0;
}

void Preferences::Delete(const std::string& key) {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  if (store.values.erase(key)) Save(store);
}

void Preferences::DeleteAll() {
  Store& store = Get();
  std::lock_guard lock(store.mutex);
  store.values.clear();
  Save(store);
}
