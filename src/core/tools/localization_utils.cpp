#include "core/tools/localization_utils.h"

#include <algorithm>
#include <iterator>

#include "engine/platform.h"

namespace {

const char* const CODES[] = {"af", "ar", "eu", "by", "bg", "ca", "zh", "cs", "da", "nl",
                             "en", "et", "fo", "fi", "fr", "de", "el", "iw", "hu", "is",
                             "in", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
                             "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};

const struct {
  const char* system;
  const char* code;
} OTHER_NAMES[] = {{"be", "by"}, {"he", "iw"}, {"id", "in"}, {"sr", "sh"},
                   {"hr", "sh"}, {"bs", "sh"}, {"nb", "no"}, {"nn", "no"}};

}  // namespace

std::string LocalizationUtils::GetLanguageISOCode() {
  std::string language = Platform::GetLanguage();
  for (const auto& other : OTHER_NAMES) {
    if (language == other.system) return other.code;
  }
  bool isKnown = std::find(std::begin(CODES), std::end(CODES), language) != std::end(CODES);
  return isKnown ? language : "en";
}

const char* LocalizationUtils::GetCultureInfo() {
  return Platform::GetLanguage() == "tr" ? "tr-TR" : "en-US";
}
