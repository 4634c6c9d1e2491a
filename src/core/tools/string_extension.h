#pragma once

#include <string>
#include <string_view>

class Label;

// Small and capital letters by the rules of the device's language: in Turkish, i and I are different letters.
std::string ToUpperLocalized(std::string_view str);
std::string ToLowerLocalized(std::string_view str);
std::string ToCapitalLocalized(std::string_view str);  // Each Word Like This
// The same by the rules of "tr-TR" or any other culture.
std::string ToCapital(std::string_view str, const char* cultureInfo = "en-US");
std::string ToLower(std::string_view str, const char* cultureInfo = "en-US");

std::string Trim(std::string_view str);  // without white space at its ends

void CopyToClipboard(const std::string& str);
// Sets the text with a springy jump.
void AnimateChange(Label& label, const std::string& newValue);
