#pragma once

#include <string>
#include <string_view>

// The game's log. A line goes to the engine's log when the build allows it (and the switch of its area, given
// as isEnabled), and into a record of the last 200 lines, which error reports carry, when the server's
// configuration asks for it. When neither is on, a call builds no text. Values of password, token and key
// fields are masked. From any thread.
class L {
 public:
  template <class... T>
  static void E(const T&... messages) {
    E(true, messages...);
  }
  template <class... T>
  static void E(bool isEnabled, const T&... messages) {
    if (!IsNeeded()) return;
    std::string text;
    (Append(text, messages), ...);
    Write(isEnabled, std::move(text));
  }

  static void Record(std::string line);
  static std::string GetLogRecord();  // newest first, a line break after each

  static bool (*sIsRecordEnabled)();  // the configuration's switch; off until there is one

 private:
  static bool IsNeeded();
  static void Write(bool isEnabled, std::string text);
  static void Append(std::string& text, std::string_view message);
  template <class T>
    requires std::is_arithmetic_v<T>
  static void Append(std::string& text, T number) {
    text += std::to_string(number);
  }
};

// `text` with the values of JSON fields whose name speaks of a password, token, secret or key replaced by
// ***.
std::string MaskSecrets(std::string text);
