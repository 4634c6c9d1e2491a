#pragma once

#include <string>

class Image;

// Shows a country's flag, or nothing for an empty name.
void ShowFlag(Image& icon, const std::string& flagName);
