#pragma once

#include <string>

// What lies in an Android package is no file. So each new version of the game copies its assets into a folder, where
// `Assets` finds them. Only SDL reads `package` (with a slash at its end; empty: Android's own), which holds build/phone.
// Throws when they can't be copied.
void UnpackAssets(const std::string& package, const std::string& folder);
