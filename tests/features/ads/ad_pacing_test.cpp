#include "features/ads/ad_pacing.h"

#include <gtest/gtest.h>

#include "model/start/config_records.h"

namespace {

// The matches of a player's first 300 after which an ad comes, one every two minutes; equal steps as "first-last:step".
std::string PlayMatches(const AdConfig& config) {
  AdPacing pacing;
  std::string text;
  int first = 0, last = 0, step = 0;
  auto write = [&] {
    if (last) text += std::to_string(first) + "-" + std::to_string(last) + ":" + std::to_string(step) + " ";
  };
  for (int match = 1; match <= 300; match++) {
    const int64_t now = 1'000'000 + match * 120;
    if (!pacing.IsIntervalReached(config, match, now)) continue;
    pacing = {match, now};
    if (last && (match - last == step || first == last)) {
      step = match - last;
    } else {
      write();
      first = match, step = 0;
    }
    last = match;
  }
  write();
  return text;
}

TEST(AdPacingTest, ThePauseShrinksWithTheMatches) {
  const struct {
    int minMatchCount, maxMatchCount, minPeriod, maxPeriod;
    const char* matches;
  } configs[] = {
      {25, 200, 1, 3, "25-112:3 114-198:2 199-300:1 "},
      {4, 50, 1, 2, "4-50:2 51-300:1 "},
      {10, 12, 1, 9, "10-298:9 "},           // more steps than matches: it stays
      {10, 100, 3, 3, "10-12:2 13-300:1 "},  // equal periods are gone within three matches
      {301, 400, 1, 1, ""},
  };
  for (const auto& each : configs) {
    AdConfig config;
    config.minMatchCount = each.minMatchCount, config.maxMatchCount = each.maxMatchCount;
    config.minPeriod = each.minPeriod, config.maxPeriod = each.maxPeriod;
    EXPECT_EQ(PlayMatches(config), each.matches) << each.minMatchCount << " " << each.maxPeriod;
  }
}

TEST(AdPacingTest, TwoNeedTheirTimeBetweenThem) {
  AdConfig config;  // a minute, and no pause in matches
  const AdPacing pacing{7, 1000};
  EXPECT_FALSE(pacing.IsIntervalReached(config, 400, 1059));
  EXPECT_TRUE(pacing.IsIntervalReached(config, 400, 1060));
}

}  // namespace
