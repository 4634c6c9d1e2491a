#pragma once

#include <string>

std::string ToBase64(const std::string& bytes);
std::string FromBase64(std::string text);  // empty for what is no Base64 text
