#include "core/device/localization_manager.h"

#include <utility>

#include "core/device/preference_helper.h"
#include "core/tools/localization_utils.h"
#include "engine/assets.h"
#include "model/value_type.h"

REGISTER_MANAGER(LocalizationManager);

namespace {

constexpr LocalizationManager::Language TABLE[] = {
    {"en", "English", "english"},      {"tr", "Türkçe", "turkish"},  {"es", "Español", "spanish"},
    {"pt", "Português", "portuguese"}, {"de", "Deutsch", "german"},  {"fr", "Français", "french"},
    {"it", "Italiano", "italian"},     {"ru", "Русский", "russian"},
};
const std::string DEFAULT = TABLE[0].code;

using TextByKey = Map<std::string, Text>;

std::string sLanguage = DEFAULT;
TextByKey sTexts;  // English ones where the language has none
bool sIsLoaded = false;

void Load(const std::string& language) {
  std::string file = "texts/" + language + ".json";
  if (!Assets::Exists(file)) return;
  for (auto& [key, text] : FromJson<TextByKey>(Assets::Read(file))) sTexts[key] = std::move(text);
}

const TextByKey& GetTexts() {
  if (!std::exchange(sIsLoaded, true)) {
    sTexts.clear();
    Load(DEFAULT);
    if (sLanguage != DEFAULT) Load(sLanguage);
  }
  return sTexts;
}

void ReplaceAll(std::string& text, const std::string& from, const std::string& to) {
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
    text.replace(at, from.size(), to);
  }
}

const LocalizationManager::Language& GetSelected() {
  std::string code = PreferenceHelper::GetLanguage();
  for (const auto& language : TABLE) {
    if (code == language.code) return language;
  }
  return TABLE[0];
}

}  // namespace

const std::span<const LocalizationManager::Language> LocalizationManager::LANGUAGES{TABLE};

Text LocalizationManager::Get(std::string_view key, std::span<const std::string> parameters) {
  auto found = GetTexts().find(std::string(key));
  if (found == sTexts.end()) return nullptr;
  std::string text = found->second;
  for (size_t i = 0; i < parameters.size(); i++) {
    ReplaceAll(text, "{" + std::to_string(i) + "}", parameters[i]);
  }
  ReplaceAll(text, "\\n", "\n");
  return text;
}

void LocalizationManager::SetLanguage(const std::string& newLanguageCode) {
  PreferenceHelper::SetLanguage(newLanguageCode);
  if (newLanguageCode == sLanguage) return;
  L::E("LocalizationManager.SetLanguage: ", newLanguageCode);
  sLanguage = newLanguageCode;
  sIsLoaded = false;
}

std::string LocalizationManager::GetCurrentLanguage() { return sLanguage; }
std::string LocalizationManager::GetSelectedLanguageDisplayName() { return GetSelected().displayName; }
std::string LocalizationManager::GetSelectedLanguageEnglishName() { return GetSelected().englishName; }

void LocalizationManager::RefreshLanguage() {
  Text stored = PreferenceHelper::GetLanguage();
  SetLanguage(stored.IsNull() ? LocalizationUtils::GetLanguageISOCode() : stored);
}

void LocalizationManager::OnAwake() {
  BaseManager::OnAwake();
  sIsLoaded = false;
  RefreshLanguage();
}
