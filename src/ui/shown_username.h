#pragma once

#include <string>

#include "model/values.h"

// How the signed-in user sees a player's name, letter for letter: who hasn't chosen one yet doesn't know the one they were
// given.
std::string GetShownUsername(int playerId, const Text& username);
