#pragma once

// The server's settings that the simulation plays by, under their names there. Every peer of a match has to
// run with the same.
struct MatchSettings {
  int sprintCooldownDur = 180;     // ticks
  int powerKickCooldownDur = 300;  // ticks
  float outAndCornerKickPowerMultiplier = 1.5f;
  float ballMass = 10;
  float ballSize = 1;
  float ballMaxSpeedForClassicMode = 999;
  float ballMaxSpeedForEqualMode = 55;
  float ballSlowdownRatio = 0.99f;
  float ballSlowdownRatioForJapanMode = 0.995f;
};
