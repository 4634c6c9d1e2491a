#include "core/tools/string_extension.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "core/tools/localization_utils.h"
#include "engine/label.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/tween.h"

namespace {

icu::UnicodeString FromUtf8(std::string_view text) {
  return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), int32_t(text.size())));
}

std::string ToUtf8(const icu::UnicodeString& text) {
  std::string utf8;
  return text.toUTF8String(utf8);
}

icu::Locale Culture() { return icu::Locale::createCanonical(LocalizationUtils::GetCultureInfo()); }

}  // namespace

std::string ToUpperLocalized(std::string_view str) { return ToUtf8(FromUtf8(str).toUpper(Culture())); }
std::string ToLowerLocalized(std::string_view str) { return ToUtf8(FromUtf8(str).toLower(Culture())); }

std::string ToCapitalLocalized(std::string_view str) {
  return ToCapital(str, LocalizationUtils::GetCultureInfo());
}

std::string ToCapital(std::string_view str, const char* cultureInfo) {
  icu::Locale culture = icu::Locale::createCanonical(cultureInfo);
  icu::UnicodeString text = FromUtf8(str), capital;
  for (int32_t start = 0; start < text.length();) {
    int32_t rest = text.moveIndex32(start, 1), end = text.indexOf(u' ', start);
    if (end < 0) end = text.length();
    rest = std::min(rest, end);
    capital.append(icu::UnicodeString(text, start, rest - start).toUpper(culture));
    capital.append(icu::UnicodeString(text, rest, end - rest).toLower(culture));
    if (end < text.length()) capital.append(u' ');
    start = end + 1;
  }
  return ToUtf8(capital);
}

std::string ToLower(std::string_view str, const char* cultureInfo) {
  return ToUtf8(FromUtf8(str).toLower(icu::Locale::createCanonical(cultureInfo)));
}

std::string Trim(std::string_view str) { return ToUtf8(FromUtf8(str).trim()); }

void CopyToClipboard(const std::string& str) { Platform::SetClipboard(str); }

void AnimateChange(Label& label, const std::string& newValue) {
  Node& node = label.GetNode();
  Tween::Kill(node);
  node.SetScale({1.6f, 1.2f});
  label.SetText(newValue);
  Tween::Scale(node, 1, 0.7f).Ease(Ease::OutElastic(0.2f, 0.3f));
}
