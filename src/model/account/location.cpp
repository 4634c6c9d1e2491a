#include "model/account/location.h"

#include <algorithm>
#include <cmath>

int CalculateDistanceBetweenTwoLocations(double latitude1, double longitude1, double latitude2,
                                         double longitude2) {
  if (latitude1 == 0 || longitude1 == 0 || latitude2 == 0 || longitude2 == 0) return -1;
  constexpr double RADIANS = 0.017453292F;  // in a degree
  constexpr int EARTH_RADIUS = 6371;
  double y = std::sin((latitude2 - latitude1) * RADIANS / 2);
  double x = std::sin((longitude2 - longitude1) * RADIANS / 2);
  double h = y * y + std::cos(latitude1 * RADIANS) * std::cos(latitude2 * RADIANS) * x * x;
  return int(EARTH_RADIUS * 2 * std::atan2(std::sqrt(h), std::sqrt(std::max(0.0, 1 - h))));
}
