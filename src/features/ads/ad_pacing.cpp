/*
 * Decides whether enough seconds and enough matches have passed since the last ad; both must have.
 */
#include "features/ads/ad_pacing.h"

#include "model/start/config_records.h"

bool AdPacing::IsIntervalReached(const AdConfig& config, int matchCount, int64_t now) const {
  if (matchCount < config.minMatchCount || now - lastTime < config.minTimeInterval) return false;
  const int span = config.maxPeriod - config.minPeriod;
  // With maxPeriod 5, minPeriod 1 and match counts from 10 to 50, span is 4 and step 10; at 30
  // matches the reduction is 2, so 3 matches must have passed.
  const int step = span ? (config.maxMatchCount - config.minMatchCount) / span : 1;  // matches for each less
  const int reduction = step ? (matchCount - config.minMatchCount) / step : 0;
  return matchCount - lastMatchCount >= config.maxPeriod - reduction;
}
