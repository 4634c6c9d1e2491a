#pragma once

// A season, and a backend that knows the samples' players: friends, strangers, who asks me, and what all of them have reached.
// It goes with the running activity.
void BringSamplePeople();
