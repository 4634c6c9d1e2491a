#pragma once

#include "engine/action.h"

// Asks before something is bought with a currency of the game, and buys it if the player says yes. The screen may be
// gone by then: see AlertDialog.
void ConfirmBuy(Action buy);
