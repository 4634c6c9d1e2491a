#pragma once

#include "core/tools/layout_extension.h"
#include "model/values.h"

// Puts a layer of a player's design where it was designed, whatever the width that it is drawn at: see Skin and ClubBadge.
void PlaceLayer(ViewTarget layer, float designWidth, Pivot pivot, int angle, int size);
