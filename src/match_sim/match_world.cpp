/*
 * Sets up the world for a map, keeps its roster and game state, and advances it one tick at a
 * time. The constructor derives the ball's traits from map and settings, gathers the restricted
 * areas and then hands the solid things to the physics. SetGameState places ball and players for
 * set pieces, and a ball without speed counts as frozen from then on. Save and Restore copy what
 * ticks change, including the running touches, so that ticks can be run again from there.
 */
#include "match_sim/match_world.h"

#include <algorithm>

namespace {

constexpr float OPEN_FIELD_DAMPING = 0.25f;  // of the ball's speed, a second

}  // namespace

MatchWorld::MatchWorld(const MapType* map, const MatchSettings& settings)
    : mSettings(settings), mPitch(Pitch::Create(map)) {
  const MapMode* mode = map->mapMode;
  // A heavy ball is hard to push. Kicks are as much stronger, see Kick.
  ball.mass = settings.ballMass * (mode == MapMode::HEAVY_BALL ? 100.f : 1.f);
  ball.radius = SimBall::RADIUS * settings.ballSize * (mode == MapMode::FUTSAL ? 0.7f : 1.f);
  // The ratio multiplies the speed once a tick. On an open field 0.99 becomes 0.99 * (1 - 0.25 /
  // 60), about 0.9859.
  ball.slowdownRatio = mode->isFFA ? settings.ballSlowdownRatioForJapanMode : settings.ballSlowdownRatio;
  // Where no wall stops the ball, it would be out most of the time.
  if (mPitch.isOpen) ball.slowdownRatio *= 1 - OPEN_FIELD_DAMPING / FRAME_RATE;
  ball.maxSpeed = map->gameMode == GameMode::EQUAL ? settings.ballMaxSpeedForEqualMode
                                                   : settings.ballMaxSpeedForClassicMode;
  const std::string penaltyArea = mPitch.isPenaltyAreaRound ? "PenaltyArea/Circle" : "PenaltyArea/Box";
  // The outer loop goes over the kinds and the inner one over the teams, which gives red and blue
  // penalty area, then red and blue defence area. GetPenaltyArea, GetDefenceArea and the saved
  // insiders count on these places. Free-for-all fields have no such parts, so the list stays
  // empty.
  for (auto [name, limit] : {std::pair{penaltyArea, 2}, {std::string("DefenceArea"), 3}}) {
    for (auto [team, side] : {std::pair{Team::RED, "Red"}, {Team::BLUE, "Blue"}}) {
      if (const PitchPart* part = mPitch.Find(side + name)) mAreas.emplace_back(*part, team, limit);
    }
  }
  // Needs the areas and the ball's radius, so it comes last.
  AddBodies();
}

// Touches are settled before the roster changes: when player 6 joins 4 and 9, the shape that was
// 9's becomes 6's.
SimPlayer& MatchWorld::AddPlayer(int id, Team team, const SimPower& power) {
  TakePlayersOffBall();
  SimPlayer& player = players.emplace_back();
  player.id = id;
  player.team = team;
  player.power = power;
  return player;
}

void MatchWorld::RemovePlayer(int id) {
  TakePlayersOffBall();
  std::erase_if(players, [&](const SimPlayer& player) { return player.id == id; });
}

SimPlayer* MatchWorld::FindPlayer(int id) {
  const auto player =
      std::find_if(players.begin(), players.end(), [&](const SimPlayer& p) { return p.id == id; });
  return player == players.end() ? nullptr : &*player;
}

void MatchWorld::SetGameState(const GameState* state, Team team) {
  mGameState = state;
  mGameStateTeam = team;
  // Any state other than a kick-off opens the midfield again.
  SetMidfield(state == GameState::SANTRA ? team : Team::NONE);
  if (!state->IsTouchOrOutOrCorner()) return;
  PlaceBallForSetPiece();
  if (HasLockArea()) FreePinnedPlayers();
}

// For red's corner on a field with half size {50, 30} and a ball of radius 1 in the upper half,
// the place is {49, 29}. A throw-in keeps x and puts the ball just outside the line, at y 31. A
// ball at exactly y 0 counts as in the lower half. Without an OutSpot the ball stays where it was.
void MatchWorld::PlaceBallForSetPiece() {
  const Vec2 half = mPitch.ballAreaSize * 0.5f;
  const float upper = ball.position.y > 0 ? 1 : -1;
  const bool isRed = mGameStateTeam == Team::RED;
  Vec2 place = ball.position;
  if (mGameState == GameState::TOUCH) {
    place.y = upper * (half.y + ball.radius);
  } else if (mGameState == GameState::CORNER) {
    place = {(isRed ? 1 : -1) * (half.x - ball.radius), upper * (half.y - ball.radius)};
  } else if (const PitchPart* spot =
                 mPitch.Find(isRed ? "RedPenaltyArea/OutSpot" : "BluePenaltyArea/OutSpot")) {
    place = spot->position;
  }
  // Clears the position as well, so the place is worked out before and set after. The zero speed
  // is what makes IsBallFrozen true.
  ResetBall();
  ball.position = place;
}

float MatchWorld::GetLockRadius() const {
  return mGameState == GameState::TOUCH ? TOUCH_AREA_RADIUS : OUT_CORNER_AREA_RADIUS;
}

// The lock area pushes the other team's players out. One who stands behind the ball would be pressed into the
// wall there until the kick, so that one changes to the field's side.
void MatchWorld::FreePinnedPlayers() {
  for (SimPlayer& player : players) {
    if (player.team == mGameStateTeam) continue;
    const Vec2 away = player.position - ball.position;
    const float distance = away.Length(), reach = GetLockRadius() + player.GetRadius();
    if (distance >= reach) continue;
    // With reach 9, a ball at y 31 and a player 3 above it, the way out is 9 up, to y 40. If
    // players get no further than y 35, the way is turned over and the player lands at y 22. One
    // exactly on the ball has no direction and is moved along x.
    Vec2 way = distance > 0 ? away * (reach / distance) : Vec2{reach, 0};
    const Vec2 end = mPitch.playerAreaSize * 0.5f - Vec2{player.GetRadius(), player.GetRadius()};
    const Vec2 place = ball.position + way;
    const bool isBeyondX = std::abs(place.x) > end.x, isBeyondY = std::abs(place.y) > end.y;
    // Players with room behind them are left to the lock circle, which pushes them out in the
    // physics.
    if (distance > 0 && !isBeyondX && !isBeyondY) continue;
    if (isBeyondX) way.x = -way.x;
    if (isBeyondY) way.y = -way.y;
    player.position = ball.position + way;
  }
}

void MatchWorld::PlaceForKickOff(SimPlayer& player, int teamSize, int index) {
  player.position = mPitch.GetKickOffPlace(player.team, teamSize, index);
  player.velocity = {};
  player.sprintCooldownAccumulator = 0;
  player.powerKickCooldownAccumulator = 0;
}

void MatchWorld::Tick() {
  for (SimPlayer& player : players) {
    if (player.mind) player.mind->OnSimulateTick();
    TickPlayer(player);
  }
  TickBall();
  TickAreas();
  StepPhysics();
}

void MatchWorld::TickBall() {
  ball.velocity = ball.velocity * ball.slowdownRatio;
  const float speed = ball.velocity.Length();
  // Scales the length and keeps the direction: at a limit of 55, a speed of 110 is halved.
  if (speed > ball.maxSpeed) ball.velocity = ball.velocity * (ball.maxSpeed / speed);
}

void MatchWorld::TickAreas() {
  for (FieldArea& area : mAreas) area.Update(players, ball);
}

void MatchWorld::Save(MatchState* state) const {
  state->frame = frame;
  state->ball = ball;
  state->players.assign(players.begin(), players.end());
  for (size_t i = 0; i < mAreas.size(); i++) state->insiders[i] = mAreas[i].insiders;
  state->touches = mPhysics.touches;
}

// Overwrites only the SimPlayerState part of players found by id, so the rest of each player
// stays, and saved players who have left are skipped.
void MatchWorld::Restore(const MatchState& state) {
  frame = state.frame;
  static_cast<SimBallState&>(ball) = state.ball;
  for (const SimPlayerState& saved : state.players) {
    if (SimPlayer* player = FindPlayer(saved.id)) static_cast<SimPlayerState&>(*player) = saved;
  }
  for (size_t i = 0; i < mAreas.size(); i++) mAreas[i].insiders = state.insiders[i];
  mPhysics.touches = state.touches;
  // Saved touches name shapes, and these belong to the same players only while the roster is the
  // same. Otherwise the players' touches are dropped, while those of the ball with the field stay.
  const bool isSameRoster =
      std::equal(players.begin(), players.end(), state.players.begin(), state.players.end(),
                 [](const SimPlayerState& now, const SimPlayerState& then) { return now.id == then.id; });
  if (!isSameRoster) ForgetPlayerTouches();
}
