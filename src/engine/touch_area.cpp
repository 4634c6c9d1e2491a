/*
 * Makes TouchArea known to the engine as a Graphic.
 */
#include "engine/touch_area.h"

REGISTER(TouchArea, Graphic);
