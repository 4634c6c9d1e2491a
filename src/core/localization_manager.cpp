#include "core/localization_manager.h"

#include "core/localization_utils.h"
#include "core/preference_helper.h"
#include "engine/assets.h"
#include "model/value_type.h"

REGISTER_MANAGER(LocalizationManager);

namespace {

constexpr LocalizationManager::Language TABLE[] = {
    {"en", "English", "english"},      {"tr", "Türkçe", "turkish"},  {"es", "Española", "spanish"},
    {"pt", "Português", "portuguese"}, {"de", "Deutsch", "german"},  {"fr", "Français", "french"},
    {"it", "Italiano", "italian"},     {"ru", "Русский", "russian"},
};
const std::string DEFAULT = TABLE[0].code;

using TextByKey = Map<std::string, Text>;

struct State {
  std::string language = DEFAULT;
  TextByKey texts, englishTexts;
};

TextByKey Load(const std::string& language) {
  std::string file = "texts/" + language + ".json";
  return Assets::Exists(file) ? FromJson<TextByKey>(Assets::Read(file)) : TextByKey();
}

State& Get() {
  static State sState{DEFAULT, {}, Load(DEFAULT)};
  return sState;
}

const Text* FindText(const TextByKey& texts, std::string_view key) {
  auto found = texts.find(std::string(key));
  return found == texts.end() ? nullptr : &found->second;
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
  const State& state = ::Get();
  const Text* found = FindText(state.texts, key);
  if (!found) found = FindText(state.englishTexts, key);
  if (!found) return nullptr;
  std::string text = *found;
  for (size_t i = 0; i < parameters.size(); i++)
    ReplaceAll(text, "{" + std::to_string(i) + "}", parameters[i]);
  ReplaceAll(text, "\\n", "\n");
  return text;
}

void LocalizationManager::SetLanguage(const std::string& newLanguageCode) {
  PreferenceHelper::SetLanguage(newLanguageCode);
  State& state = ::Get();
  if (newLanguageCode == state.language) return;
  L::E("LocalizationManager.SetLanguage: ", newLanguageCode);
  state.language = newLanguageCode;
  state.texts = newLanguageCode == DEFAULT ? TextByKey() : Load(newLanguageCode);
}

std::string LocalizationManager::GetCurrentLanguage() { return ::Get().language; }
std::string LocalizationManager::GetSelectedLanguageDisplayName() { return GetSelected().displayName; }
std::string LocalizationManager::GetSelectedLanguageEnglishName() { return GetSelected().englishName; }

void LocalizationManager::RefreshLanguage() {
  Text stored = PreferenceHelper::GetLanguage();
  SetLanguage(stored.IsNull() ? LocalizationUtils::GetLanguageISOCode() : stored);
}

void LocalizationManager::OnAwake() {
  BaseManager::OnAwake();
  RefreshLanguage();
}
