#pragma once

// In whole kilometres along the earth's surface, of places in degrees; -1 when a coordinate is exactly 0,
// which stands for a place that nobody knows.
int CalculateDistanceBetweenTwoLocations(double latitude1, double longitude1, double latitude2,
                                         double longitude2);
