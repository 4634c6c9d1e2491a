#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "match_sim/field_area.h"
#include "match_sim/match_settings.h"
#include "match_sim/pitch.h"
#include "match_sim/sim_ball.h"
#include "match_sim/sim_player.h"
#include "physics/physics_world.h"

// Something that a tick did and that is seen, heard or judged. It holds all that is needed to show it later, when
// the world has moved on.
struct MatchEvent {
  enum class Type {
    KICKED,    // the player kicked the ball, with the input's KickState
    SPRINTED,  // the player began a sprint
    LIT,       // the player holds a kick ready; raised in every tick of it
    TOUCHED,   // the ball began to touch a player or a part of the field
    LEFT,      // the ball ended it
    DECIDED    // the referee changed the game state
  };
  Type type;
  int frame;
  int playerId = -1;  // -1: none
  SimInput input;     // of KICKED, SPRINTED and LIT
  const PitchPart* part = nullptr;
  Vec2 point;         // where the touch began, or where the player stood
  SimBallState ball;  // as it was then

  // Of DECIDED.
  const GameState* gameState = nullptr;
  const GameState* previousGameState = nullptr;
  Team team = Team::NONE;  // as in SetGameState
};

// Everything that ticks change, for going back. Keep one and save into it again: it doesn't allocate then.
//
// The server's snapshots know neither areas nor touches. Left empty, the next tick fills them from the
// positions; from an own save of the same frame they are exact.
struct MatchState {
  int frame = 0;
  SimBallState ball;
  std::vector<SimPlayerState> players;
  std::vector<int> insiders[4];
  std::vector<PhysicsTouch> touches;
};

// The match as the client, its prediction, the game server and the tests all run it, without a node, a window
// or a sound. One tick is 1/60 s of the match, at whatever rate ticks come, and has this order:
// 1. each player in the order of joining: a bot chooses its input, then sprint, movement, kick and the speed cap
//    (TickPlayer);
// 2. the ball slows down and is capped (TickBall);
// 3. the areas note who is in them: red and blue penalty area, red and blue defence area (TickAreas);
// 4. physics, then the touches that it brought (StepPhysics).
// Tick() does all four. Whoever plays a match runs it through MatchRun, which adds all that isn't the world's.
//
// A tick depends on the state, the inputs and what reliable messages set: roster, powers, penalties, game
// state. The same of these gives the same bits on every peer, however often a tick is run again.
class MatchWorld {
 public:
  static constexpr int FRAME_RATE = 60;  // ticks a second
  // Around the ball of a set piece on REAL_SOCCER fields, closed to the other team.
  static constexpr float TOUCH_AREA_RADIUS = 8;
  static constexpr float OUT_CORNER_AREA_RADIUS = 12;

  explicit MatchWorld(const MapType* map, const MatchSettings& settings = {});

  SimBall ball;
  std::vector<SimPlayer> players;  // in the order of joining
  int frame = 0;                   // the ticks so far
  // Told of every event while the tick runs; it may change the game state and put players and ball elsewhere.
  std::function<void(const MatchEvent&)> onEvent;

  const Pitch& GetPitch() const { return mPitch; }
  const MatchSettings& GetSettings() const { return mSettings; }

  // References to players last until the next change of the roster.
  SimPlayer& AddPlayer(int id, Team team, const SimPower& power);
  void RemovePlayer(int id);
  SimPlayer* FindPlayer(int id);

  // The team is the one that the state is about: who takes the kick-off or the set piece. A set piece puts
  // the ball on its place, where it lies as if nailed down until a kick gives it speed.
  void SetGameState(const GameState* state, Team team);
  const GameState* GetGameState() const { return mGameState; }
  Team GetGameStateTeam() const { return mGameStateTeam; }
  // The marks that keep the teams apart at a kick-off. SetGameState sets them too; NONE opens the field.
  void SetMidfield(Team kickingTeam);

  void PlaceForKickOff(SimPlayer& player, int teamSize, int index);
  void ResetBall() { static_cast<SimBallState&>(ball) = {}; }

  void Tick();
  void TickPlayer(SimPlayer& player);
  void TickBall();
  void TickAreas();
  void StepPhysics();

  void Save(MatchState* state) const;
  // Players that the state doesn't know stay as they are.
  void Restore(const MatchState& state);

  bool IsBallFrozen() const { return mGameState->IsTouchOrOutOrCorner() && ball.velocity == Vec2{}; }
  bool IsBallInKickArea(const SimPlayer& player) const;
  // Between the edges of the player and the ball.
  float GetDistanceToBall(const SimPlayer& player) const;
  bool IsSprinting(const SimPlayer& player) const;
  // The ball's, if the player kicked it now.
  Vec2 GetVelocityAfterKick(const SimPlayer& player, KickState kick) const;

  // Null on free-for-all fields.
  const FieldArea* GetPenaltyArea(Team team) const { return GetArea(team == Team::RED ? 0 : 1); }
  const FieldArea* GetDefenceArea(Team team) const { return GetArea(team == Team::RED ? 2 : 3); }

  // The nearest solid thing on one of the layers (a bit each) between two points.
  std::optional<RayHit> CastRay(Vec2 start, Vec2 end, uint32_t layers);

 private:
  const FieldArea* GetArea(size_t index) const { return index < mAreas.size() ? &mAreas[index] : nullptr; }

  void Sprint(SimPlayer& player);
  void Move(SimPlayer& player);
  void UseKickButton(SimPlayer& player);
  void Kick(SimPlayer& player);
  void SlowDown(SimPlayer& player);
  void PlaceBallForSetPiece();
  bool HasLockArea() const { return mPitch.map->mapMode == MapMode::REAL_SOCCER; }
  float GetLockRadius() const;
  void FreePinnedPlayers();
  void Raise(MatchEvent::Type type, const SimPlayer& player);

  void AddBodies();
  int FindShape(std::string_view path) const;
  void OrderPlayers();
  void WriteBodies();
  void WriteAreas();
  void ReadBodies();
  void TakePlayersOffBall();
  void ForgetPlayerTouches();
  void RaiseTouches();

  MatchSettings mSettings;
  Pitch mPitch;
  const GameState* mGameState = GameState::NONE;
  Team mGameStateTeam = Team::NONE;
  std::vector<FieldArea> mAreas;  // none, or four in the order of their ticks

  // Every shape has a body of its own with the same number: first the pitch's parts, then the circle around a
  // set piece, the ball, and the players by their ids, since peers may have met them in different orders.
  PhysicsWorld mPhysics;
  std::vector<const PitchPart*> mParts;  // by shape
  std::vector<int> mAreaShapes;          // of mAreas
  int mLockShape = 0;
  int mBallShape = 0;
  std::vector<int> mPlayerOrder;     // places in `players`, by id
  std::vector<MatchEvent> mTouches;  // scratch
};
