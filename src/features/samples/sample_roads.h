#pragma once

// The trophy road and the season pass with presents of every kind, a step each of 50 trophies or points. The player has
// so many, and has fetched all but the last present reached, or none. It comes after the sample world.
struct SampleRoads {
  int trophy = 1365, maxTrophy = 1440;
  int passPoints = 385;
  bool isPassPremium = false;
  int steps = 30;
  bool isFetched = true;
};
void FillSampleRoads(const SampleRoads& roads = {});
