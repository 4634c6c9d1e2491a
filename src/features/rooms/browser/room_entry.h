#pragma once

#include "engine/action.h"

enum class AdTag : int;

// What may stand between a player and a room.
namespace RoomEntry {

// It plays a mode that only a later version has.
void ShowUnknownModeAlert();

// An ad comes first, where the servers want one. The action may run when the screen that asked has gone.
void AfterAd(bool isAdEnabled, AdTag adTag, const Action& action);

}  // namespace RoomEntry
