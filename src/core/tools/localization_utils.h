#pragma once

#include <string>

// What the device's own language decides, whatever language the player has chosen.
class LocalizationUtils {
 public:
  // Two small letters; "en" for a language that isn't known here. Some are the old codes, which the servers
  // expect: "iw" for Hebrew, "in" for Indonesian, "by" for Belarusian, "sh" for Serbian, Croatian and
  // Bosnian.
  static std::string GetLanguageISOCode();
  // The rules for numbers and for small and capital letters: "tr-TR" or "en-US".
  static const char* GetCultureInfo();
};
