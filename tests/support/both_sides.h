#pragma once

#include <filesystem>
#include <string>

// What the game holds for the player's own, as a text; empty while nobody is signed in.
std::string GetOwned();
// The same of what their account holds on the local servers in `folder`.
std::string GetBooked(const std::filesystem::path& folder);
