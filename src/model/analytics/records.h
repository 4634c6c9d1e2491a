#pragma once

#include "model/record.h"

// What the game reports about its players.

struct UserMetrics : Record {
  RECORD(UserMetrics)
  FIELD(int, id)  // the user's
  FIELD(int, sessionCount)
  FIELD(int, sessionDuration)  // seconds played in earlier sessions
  FIELD(int, totalMatch)
  FIELD(int, win)
  FIELD(int, lose)
  FIELD(int, draw)
  FIELD(int, iapCount)
  FIELD(double, iapAmount)
  FIELD(int, adImpression)
  FIELD(double, adRevenue)           // US dollars
  FIELD(Text, purchasedIapProducts)  // names with commas between them
  FIELD(int, dailySessionCount)
};

using EventParams = Map<std::string, Text>;

// An event on its way to the game's own analytics service. Dates are Unix seconds in digits.
struct VexoAnalyticsEvent : Record {
  RECORD(VexoAnalyticsEvent)
  FIELD(Text, userId)
  FIELD(Text, installDate)
  FIELD(Text, versionName)
  FIELD(Text, deviceType)
  FIELD(Text, countryCode)
  FIELD(Text, eventName)
  FIELD(Text, eventValue)
  FIELD(Text, eventDate)
  FIELD(EventParams, eventParams)
};

// The player at one moment, for the events that say so much. Null where nothing is known.
struct GlobalEventParams : Record {
  RECORD(GlobalEventParams)
  FIELD(Text, userId)
  FIELD(Text, version)
  FIELD(Text, deviceType)
  FIELD(Text, osVersion)
  FIELD(Text, country)
  FIELD(Text, installDate)
  FIELD(Text, installDay)
  FIELD(Text, sessionCount)
  FIELD(Text, sessionDuration)
  FIELD(Text, currentSessionDuration)
  FIELD(Text, dailySessionCount)
  FIELD(Text, totalMatch)
  FIELD(Text, win)
  FIELD(Text, lose)
  FIELD(Text, draw)
  FIELD(Text, iapCount)
  FIELD(Text, iapAmount)
  FIELD(Text, adImpression)
  FIELD(Text, adRevenue)
  FIELD(Text, totalRevenue)
  FIELD(Text, level)
  FIELD(Text, rankedTrophy)
  FIELD(Text, maxTrophyRoadTrophy)
  FIELD(Text, isGuestUser)
  FIELD(Text, localRank)
  FIELD(Text, globalRank)
  FIELD(Text, hasClub)
  FIELD(Text, winStreak)
  FIELD(Text, winRate)
  FIELD(Text, currentGem)
  FIELD(Text, currentCoin)
  FIELD(Text, currentCash)
  FIELD(Text, selectedCharacterPower)
  FIELD(Text, selectedHeroId)
  FIELD(Text, selectedHeroName)
  FIELD(Text, selectedHeroLevel)
  FIELD(Text, selectedGlassesId)
  FIELD(Text, selectedGlassesName)
  FIELD(Text, selectedGlassesPower)
  FIELD(Text, selectedCollarId)
  FIELD(Text, selectedCollarName)
  FIELD(Text, selectedCollarPower)
  FIELD(Text, claimedHeroCount)
  FIELD(Text, claimedGlassesCount)
  FIELD(Text, claimedCollarCount)
  FIELD(Text, claimedBallCount)
  FIELD(Text, claimedEmojiCount)
  FIELD(Text, claimedGoalEmojiCount)
  FIELD(Text, claimedGoalExplosionCount)
  FIELD(Text, claimedBallTrailCount)
  FIELD(Text, claimedScoreBannerCount)
};

// As reports say it: "0.0005".
std::string ToAmount(double dollars);
