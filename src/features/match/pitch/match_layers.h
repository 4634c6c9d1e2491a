#pragma once

// The sorting layers of a match, from back to front.
struct MatchLayers {
  static constexpr const char* GROUND = "Ground";
  static constexpr const char* LINES = "Lines";
  static constexpr const char* SHADOWS = "Shadows";
  static constexpr const char* PLAYERS = "Players";
  static constexpr const char* CHARACTERS = "PlayerCharacter";
  static constexpr const char* BALL = "Ball";
  static constexpr const char* GOALS = "Goals";  // frames and posts
  static constexpr const char* SIGNS = "Signs";  // names, cards, bubbles
};
