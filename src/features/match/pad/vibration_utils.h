#pragma once

// What the hand feels of a match, while the player's settings allow it.
class VibrationUtils {
 public:
  static void Kick();
  static void PowerKick();
  static void HitGoalPostSlow();
  static void HitGoalPostMedium();
  static void HitGoalPostFast();
  static void Goal();
  static void MatchFinished();
  static void Preload();  // each kind once: the first would come late otherwise
};
