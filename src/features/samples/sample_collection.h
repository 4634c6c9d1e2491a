#pragma once

// A player's heroes, collars and glasses in every state: worn, able to grow, claimable, on the way, exclusive, locked. It
// comes after the sample world.
void FillSampleCollection();
