#pragma once

#include "model/values.h"

struct Player;
struct User;

// What a bot's profile tells, so that it reads like anybody's: invented around my own figures when it is first looked at, and the
// same from then on.
Ref<User> GetBotProfile(const Player& bot);
