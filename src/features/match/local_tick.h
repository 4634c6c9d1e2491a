#pragma once

// One tick of a match that runs on this device alone, in the order that features/match/pitch/map_controller.h tells. My player gets
// what the game pad says.
void RunLocalTick();
