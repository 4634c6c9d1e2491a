/*
 * Keeps a skyline for each page and puts a rectangle on the first page with room, opening a new
 * one when none has. Fit both finds the place and raises the skyline, so a returned place is
 * taken.
 */
#include "packer.h"

#include <algorithm>
#include <stdexcept>

Packer::Place Packer::Add(int width, int height) {
  // Without this check not even an empty page would fit, and the loop below would never end.
  if (width > mPageSize || height > mPageSize) throw std::runtime_error("a sprite is larger than a page");
  for (size_t page = 0;; ++page) {
    if (page == mPages.size()) mPages.push_back({{0, 0}});
    Place place{int(page), 0, 0};
    if (Fit(mPages[page], width, height, place)) return place;
  }
}

bool Packer::Fit(Skyline& skyline, int width, int height, Place& place) const {
  int bestY = mPageSize + 1;
  size_t best = 0;
  for (size_t i = 0; i < skyline.size() && skyline[i].mX + width <= mPageSize; ++i) {
    int y = 0;
    for (size_t j = i; j < skyline.size() && skyline[j].mX < skyline[i].mX + width; ++j)
      y = std::max(y, skyline[j].mY);
    if (y + height <= mPageSize && y < bestY) {
      bestY = y;
      best = i;
    }
  }
  if (bestY > mPageSize) return false;
  place.mX = skyline[best].mX;
  place.mY = bestY;

  // A rectangle of 10 by 5 on an empty page of 100 leaves the steps {0, 5} and {10, 0}: yBehind is
  // the height of the last covered step, which goes on to the right.
  const int right = place.mX + width;
  size_t end = best;
  int yBehind = 0;
  while (end < skyline.size() && skyline[end].mX < right) yBehind = skyline[end++].mY;
  const bool reachesNext = right == (end < skyline.size() ? skyline[end].mX : mPageSize);
  skyline.erase(skyline.begin() + best, skyline.begin() + end);
  if (!reachesNext) skyline.insert(skyline.begin() + best, {right, yBehind});
  skyline.insert(skyline.begin() + best, {place.mX, bestY + height});
  return true;
}
