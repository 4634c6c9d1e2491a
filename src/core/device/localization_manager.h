#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/controller/base_manager.h"
#include "model/values.h"

// The language of the game: chosen once from the device's, then by the player. Texts come from
// assets/texts/CODE.json; what a language lacks is shown in English.
class LocalizationManager final : public BaseManager<LocalizationManager> {
 public:
  struct Language {
    const char* code;
    const char* displayName;
    const char* englishName;  // of its list of bad words, too
  };
  // In the order of the language picker; the first is the default.
  static const std::span<const Language> LANGUAGES;

  // Null when the key has no text. Parameters are put in one after the other, so that one may hold the place
  // of a later one.
  static Text Get(std::string_view key, std::span<const std::string> parameters = {});

  // Remembers the choice. What is on the screen already stays: the game starts again after a choice.
  static void SetLanguage(const std::string& newLanguageCode);
  static std::string GetCurrentLanguage();
  static std::string GetSelectedLanguageDisplayName();
  static std::string GetSelectedLanguageEnglishName();
  static void RefreshLanguage();  // to the player's choice, or the device's language

  void OnAwake() override;
};
