#pragma once

struct GameMode;
struct GameState;
struct MapMode;
struct MapSize;
enum class Team : int;

// A screen with a pitch of its own: practice, tutorial, developers' tests, replays. While it is in front, the
// match getters of all controllers answer with its pitch.
class PitchScreen {
 public:
  virtual ~PitchScreen() = default;
  virtual const MapSize* GetMapSize() const = 0;
  virtual const MapMode* GetMapMode() const = 0;
  virtual const GameMode* GetGameMode() const = 0;
  // Of a match that is shown again. On other pitches none is played.
  virtual const GameState* GetGameState() const;
  virtual Team GetGameStateTeam() const;
};

// What the screen in front has to say of the pitch, or else the match; null without either.
const MapSize* GetMapSize();
const MapMode* GetMapMode();
const GameMode* GetGameMode();
// What goes on there, for all that is seen and heard around it.
const GameState* GetShownGameState();
Team GetShownGameStateTeam();
