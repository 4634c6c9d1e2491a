#pragma once

#include "model/record.h"

enum class MaintenanceStatus : int;

// What the servers tell the game about itself. Unless it says otherwise, a time is in seconds.

// The first answer of all: where the servers are, and whether this build may talk to them.
struct InitConfig : Record {
  RECORD(InitConfig)
  FIELD(MaintenanceStatus, maintenanceStatus)
  FIELD(int64_t, maintenanceStartTime)  // Unix seconds
  FIELD(int64_t, maintenanceEndTime)
  FIELD(int, androidVersion)  // the oldest that is let in
  FIELD(int, iosVersion)
  FIELD(int, androidForceToTestEnvVersion)  // the oldest that takes its assets from the test catalogue
  FIELD(int, iosForceToTestEnvVersion)
  FIELD(Text, apiUrl, "")
  FIELD(Text, mediatorUrl, "")
  FIELD(Text, chatUrl, "")
  FIELD(Text, matchRecordApiUrl, "")
  FIELD(Text, analyticsApiUrl, "")

  bool IsInMaintenance() const;
  bool IsForceUpdateNeeded() const;  // on phones only
  bool IsForceToTestEnv() const;
};

struct AssetServer : Record {
  RECORD(AssetServer)
  FIELD(Text, url)  // with or without a scheme
  FIELD(Text, ip)
  FIELD(bool, isMaster)           // the last resort
  FIELD(List<int>, pings, EMPTY)  // ms
  FIELD(bool, isBlocked)          // has failed since the game started
  FIELD(int, mostPing, -1)        // the most frequent ping; -1 until measured

  // Takes the measurements that succeeded; a failed one is -1.
  void SetPings(const std::vector<int>& measured);
  int FindMostPing() const;  // the first of several
};

// When interstitial ads may come. Periods count matches.
struct AdConfig : Record {
  RECORD(AdConfig)
  FIELD(int, minMatchCount)
  FIELD(int, maxMatchCount)
  FIELD(int, minPeriod)
  FIELD(int, maxPeriod)
  FIELD(int, reloadDelayAfterLoadFail)
  FIELD(int, minTimeInterval, 60)
  FIELD(bool, isAdBlockerDetectionAlertEnabled)
  FIELD(bool, isInterstitialEnabled)
};

using VariantByTest = Map<std::string, Text>;

struct ABTestConfig : Record {
  RECORD(ABTestConfig)
  FIELD(VariantByTest, abTests, EMPTY)

  void Add(const std::string& key, const Text& value) { abTests[key] = value; }
  List<Text> ToList() const;  // "test:variant"
};

struct Config : Record {
  RECORD(Config)
  FIELD(int, clubMaxMember)
  FIELD(int, changeUsernamePrice)
  FIELD(int, createClubPrice)
  FIELD(int, createCommunityPrice)

  // The catalogues that the device keeps a copy of.
  FIELD(int, countriesVersion)
  FIELD(int, leaguesVersion)
  FIELD(int, trophyRoadBadgesVersion)
  FIELD(int, iapProductsVersion)
  FIELD(int, itemsVersion)
  FIELD(int, offersVersion)
  FIELD(int, boxesVersion)
  FIELD(int, bundlesVersion)
  FIELD(int, differentTargetEventsVersion)
  FIELD(int, singleTargetEventsVersion)
  FIELD(int, dailyEventsVersion)
  FIELD(int, dailyLeagueEventsVersion)
  FIELD(int, heroEventsVersion)
  FIELD(int, watchAndEarnLevelsVersion)

  // The prediction of server matches ("csp"). Buffers and delays count ticks; a switch is on at exactly 1.
  FIELD(int, cspMinInpBuff)
  FIELD(int, cspMaxInpBuff)
  FIELD(int, cspMinSnpBuff)
  FIELD(int, cspMaxSnpBuff)
  FIELD(int, cspDupInp)  // how often an input is sent
  FIELD(int, cspRdnInp)  // earlier inputs sent along
  FIELD(int, cspAutoInpBuffEnb)
  FIELD(int, cspAutoSnpBuffEnb)
  FIELD(int, cspSnpReducerEnb)
  FIELD(int, cspDiffInpCtrlEnb)
  FIELD(int, cspSnpBadDvtLimit)
  FIELD(int, cspMaxNgtSnp, 5)
  FIELD(int, cspMinAnomalyDvt, 5)
  FIELD(int, cspMaxDvtSnp, 5)
  FIELD(int, cspCumDvtThrs, 1)
  FIELD(int, cspPoolingSize)  // how many of the game server's records are ready-made; 0 for none
  FIELD(int, cspMaxInputDelay, 5)
  FIELD(int, cspPlayerPosIntpCoef, 20)  // 0 turns the interpolation off
  FIELD(int, snapshotInterval)

  FIELD(int, autoRefreshInterval)
  FIELD(Text, discordUrl)
  FIELD(int, maxAssistTime, 5)  // from the assist to the goal
  FIELD(int, matchStartCountdownForLocalMatch, 5)
  FIELD(int, matchStartCountdownForServerMatch, 8)
  FIELD(int, matchStartCountdownForPublicMatch, 15)
  FIELD(int, afterGoalDelay, 5)
  FIELD(int, autoContinuePlayingDelay, 10)  // after a dead ball
  FIELD(int, maxBotLevel, 10)
  FIELD(Text, vpnPlayStoreUrl)
  FIELD(Text, vpnAppStoreUrl)
  FIELD(int, socialJoinRewardCount)
  FIELD(int, charactersVersion)
  FIELD(Text, discordGemSellingUrl)
  FIELD(int16_t, sprintCooldownDur, 180)  // ticks
  FIELD(float, ballSlowdownRatio, 0.99)   // each tick
  FIELD(float, ballSlowdownRatioForJapanMode, 0.995)
  FIELD(float, ballMaxSpeedForClassicMode, 999)
  FIELD(float, ballMaxSpeedForEqualMode, 55)
  FIELD(int16_t, powerKickCooldownDur, 300)  // ticks
  FIELD(int16_t, minLockKickAccumulator, 6)  // ticks
  FIELD(int16_t, maxLockKickAccumulator, 60)
  FIELD(int, showMatchEndDialogDelayForRanked, 5)
  FIELD(int, showMatchEndDialogDelayForLobby, 5)
  FIELD(int, showMatchEndDialogDelayForPublic, 5)
  FIELD(int, slotSpeedUpTime)
  FIELD(float, slotOneMinutePrice)  // gems
  FIELD(bool, isAdEnabledForLobby)
  FIELD(bool, isAdEnabledForPublic)
  FIELD(float, emojiDuration, 2.5)
  FIELD(float, ballMass, 10)
  FIELD(float, ballSize, 1)

  // Which players are asked to rate the game.
  FIELD(bool, rateDialogEnabled, true)
  FIELD(float, rateDialogMinUserId, 4'890'000)
  FIELD(float, rateDialogMinMatchFinishCount, 10)
  FIELD(float, rateDialogMinDays, 1)
  FIELD(float, rateDialogShowIntervalInDays, 2)
  FIELD(float, rateDialogMaxCancelCount, 3)
  FIELD(float, rateDialogMinStarsForStoreRedirection, 4)

  FIELD(int, chatMaxMessageLength, 250)
  FIELD(int, chatMaxMessageAccumulator, 10)
  FIELD(int, chatCooldownDuration, 30)
  FIELD(bool, isDailyLeaderboardEnabled, true)
  FIELD(bool, isDailyLeaderboardTopClubsEnabled)
  FIELD(int, maxChatMessageCount, 50)  // kept for each room
  FIELD(int, autoBundleShowInterval, 120)
  FIELD(Text, adjustCountries2, "")
  FIELD(Text, adjustMatchFinishedEventTokens, "match1,match2,match3,match4,match5,match6,match7")
  FIELD(Text, turkeyLeagueUrl, "")
  FIELD(Text, russiaLeagueUrl, "https://chat.vexokick.example/russia-league")
  FIELD(bool, isLocalMatchRecordEnabled)
  FIELD(float, botKickPossibilityMultiplier, 0.2)
  FIELD(int, minBotLevelForPowerKick, 3)
  FIELD(Text, testDeviceHashId, "")
  FIELD(int, gemBankGoalGemValue)

  // The player's level that opens a feature.
  FIELD(int, watchAndEarnActivationLevel)
  FIELD(int, gameEventActivationLevel)
  FIELD(int, passActivationLevel, 2)

  FIELD(Text, adConfig,
        R"({ "isActive": true, "adReloadDelayAfterLoadFail": 5, "isAdBlockerDetectionAlertEnabled": false, )"
        R"("minMatchCount": 25, "maxMatchCount": 200, "minPeriod": 1, "maxPeriod": 3 })")
  FIELD(bool, isEqualModeEnabled, true)
  FIELD(int, equalModeMinLevel, 15)
  FIELD(int, equalModeKickStrength, 250)
  FIELD(int, equalModePowerKickStrength, 400)
  FIELD(float, equalModePlayerSize, 1)
  FIELD(float, equalModePlayerMass, 1.25)
  FIELD(float, equalModePlayerSpeed, 14.1)
  FIELD(bool, isFansEnabled2, true)
  FIELD(bool, isVexoAnalyticsEnabled, true)
  FIELD(int, partyInvitationMaxLevelDiff, 5)
  FIELD(float, gamepadButtonCooldown, 0.02)
  FIELD(int, badFpsLimit, 57)
  FIELD(bool, isGiftCodeEnabled, true)
  FIELD(float, outAndCornerKickPowerMultiplier, 1.5)
  FIELD(bool, isTiktokAnalyticsEnabled, true)
  FIELD(int, ffaPointsForScorer, 2)
  FIELD(int, ffaPointsForOther, 1)
  FIELD(Text, bannerAdAvailability, "all")
  FIELD(bool, isLogRecordEnabled, true)
  FIELD(bool, isVoiceChatEnabled, true)
  FIELD(Text, lobbyTimes, "[60, 90, 120, 180, 240, 300, 360, 420]")

  bool IsAutoInputBufferEnabled() const { return cspAutoInpBuffEnb == 1; }
  bool IsAutoSnaphotBufferEnabled() const { return cspAutoSnpBuffEnb == 1; }
  bool IsSnapshotReducerEnabled() const { return cspSnpReducerEnb == 1; }
  bool IsDifferentInputControlEnabled() const { return cspDiffInpCtrlEnb == 1; }
  bool IsPlayerPositionInterpolationEnabled() const { return cspPlayerPosIntpCoef > 0; }
  Text GetAdjustMatchFinishedEventToken(int index) const;  // null past the last
  // The remote configuration's, or else what `adConfig` says; null when neither can be read.
  Ref<AdConfig> GetAdConfig() const;

 private:
  mutable Ref<AdConfig> mAdConfig;  // `adConfig`, once it has been asked for
};

// How a hero's strength, agility and flair become what a player can do in a match. A value has a range, which
// the stats cover along a curve (an exponent), and a weight for each stat.
#define POWER(name, min, max, str, agi, fla) \
  FIELD(float, name##Min, min)               \
  FIELD(float, name##Max, max)               \
  FIELD(float, name##Curve, 2)               \
  FIELD(float, name##Str, str)               \
  FIELD(float, name##Agi, agi)               \
  FIELD(float, name##Fla, fla)

struct PlayerPowerConfig : Record {
  RECORD(PlayerPowerConfig)
  FIELD(float, minPower, 10)  // the stat that gives the minimum of every value
  FIELD(float, maxPower, 1000)
  FIELD(float, maxPowerForVisual, 500)  // fills the bars of the hero screens
  POWER(kick, 250, 500, 0.2, -0.2, 0.8)
  POWER(powerKick, 500, 750, 0.2, -0.2, 0.8)
  POWER(speed, 10, 20, -0.2, 0.8, 0.2)
  POWER(sprintSpeed, 20, 35, -0.2, 0.8, 0.2)
  POWER(sprintDuration, 15, 30, -0.2, 0.8, 0.2)  // ticks
  POWER(mass, 1.25, 2.5, 0.8, 0.2, -0.2)
  POWER(size, 0.9, 1.5, 0.8, 0.2, -0.2)
};
#undef POWER
