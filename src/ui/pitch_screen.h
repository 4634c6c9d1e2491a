#pragma once

struct GameMode;
struct MapMode;
struct MapSize;

// A screen with a pitch of its own: practice, tutorial, developers' tests, replays. While it is in front, the
// match getters of all controllers answer with its pitch.
class PitchScreen {
 public:
  virtual ~PitchScreen() = default;
  virtual const MapSize* GetMapSize() const = 0;
  virtual const MapMode* GetMapMode() const = 0;
  virtual const GameMode* GetGameMode() const = 0;
};

// What the screen in front has to say of the pitch, or else the match; null without either.
const MapSize* GetMapSize();
const MapMode* GetMapMode();
const GameMode* GetGameMode();
