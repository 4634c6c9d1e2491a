#pragma once

#include "model/values.h"

class Image;
struct League;

// Shows the sign of somebody's league, or nothing for who has none.
void ShowLeague(Image& icon, const Ref<League>& league);
