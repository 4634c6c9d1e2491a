#pragma once

struct Config;

// The server's settings that a match is played by, under their names there. Every peer of a match has to run
// with the same. Nobody in a match asks for them anywhere else.
struct MatchSettings {
  static MatchSettings Of(const Config& config);

  int sprintCooldownDur = 180;     // ticks
  int powerKickCooldownDur = 300;  // ticks
  float outAndCornerKickPowerMultiplier = 1.5f;
  float ballMass = 10;
  float ballSize = 1;
  float ballMaxSpeedForClassicMode = 999;
  float ballMaxSpeedForEqualMode = 55;
  float ballSlowdownRatio = 0.99f;
  float ballSlowdownRatioForJapanMode = 0.995f;

  // The referee's. Delays are seconds.
  int maxAssistTime = 5;
  int afterGoalDelay = 5;
  int autoContinuePlayingDelay = 10;
  int ffaPointsForScorer = 2;
  int ffaPointsForOther = 1;

  // The bots'.
  int maxBotLevel = 10;
  int minBotLevelForPowerKick = 3;
  float botKickPossibilityMultiplier = 0.2f;
};
