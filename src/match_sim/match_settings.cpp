/*
 * Copies the settings that a match needs out of the whole configuration, field by field under the
 * same names, so that the simulation depends on a small plain struct.
 */
#include "match_sim/match_settings.h"

#include "model/start/config_records.h"

MatchSettings MatchSettings::Of(const Config& config) {
  // The fields follow the order of their declaration, as designated initializers demand. One that
  // is left out here compiles and keeps the default from the header, whatever the configuration
  // says.
  return {.sprintCooldownDur = config.sprintCooldownDur,
          .powerKickCooldownDur = config.powerKickCooldownDur,
          .outAndCornerKickPowerMultiplier = config.outAndCornerKickPowerMultiplier,
          .ballMass = config.ballMass,
          .ballSize = config.ballSize,
          .ballMaxSpeedForClassicMode = config.ballMaxSpeedForClassicMode,
          .ballMaxSpeedForEqualMode = config.ballMaxSpeedForEqualMode,
          .ballSlowdownRatio = config.ballSlowdownRatio,
          .ballSlowdownRatioForJapanMode = config.ballSlowdownRatioForJapanMode,
          .maxAssistTime = config.maxAssistTime,
          .afterGoalDelay = config.afterGoalDelay,
          .autoContinuePlayingDelay = config.autoContinuePlayingDelay,
          .ffaPointsForScorer = config.ffaPointsForScorer,
          .ffaPointsForOther = config.ffaPointsForOther,
          .maxBotLevel = config.maxBotLevel,
          .minBotLevelForPowerKick = config.minBotLevelForPowerKick,
          .botKickPossibilityMultiplier = config.botKickPossibilityMultiplier};
}
