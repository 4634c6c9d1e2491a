/*
 * Stands in for the simulation of a tick: the recorded snapshot at an index is written into the
 * run's world, and physics then runs once just to find hits. The order matters. The game state
 * comes first, since setting it moves ball and players; then players and ball get their recorded
 * places; then come the kick and sprint events, which carry the ball as it was just set; the
 * physics step is last. What that step moved is put back from a saved state.
 */
#include "match_sim/record/match_playback.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "match_sim/tick_conversion.h"
#include "model/match/records.h"
#include "model/match/tick_records.h"

namespace {

// Farther in one tick nobody runs: they have been put there.
constexpr float LONGEST_STEP = 1.5f;

const MatchRecordPlayerState* Find(const MatchRecordSnapshot& snapshot, int playerId) {
  return FindOrNull(snapshot.playerStates, playerId, &MatchRecordPlayerState::playerId).get();
}

Vec2 GetPosition(const MatchRecordPlayerState& player) { return {player.x, player.y}; }

}  // namespace

void MatchPlayback::Show(size_t index) {
  const MatchRecordSnapshot& snapshot = *mMatch.snapshots[index];
  const GameState* state = GameState::GetById(snapshot.gameState);
  MatchWorld& world = mRun.world;
  // It puts ball and players in their places for a set piece, from where they went on.
  if (state != world.GetGameState() || snapshot.gameStateTeam != world.GetGameStateTeam())
    mRun.SetGameState(state, snapshot.gameStateTeam);
  // The last snapshot is its own successor, so each way in it is zero and the players get no
  // velocity.
  SetPlayers(snapshot, *mMatch.snapshots[std::min(index + 1, mMatch.snapshots.size() - 1)]);
  SetBall(snapshot);
  RaiseEvents(snapshot);
  // Only what it touches counts. Where it goes says the next snapshot.
  world.Save(&mState);
  mRun.StepPhysics();
  // Saved and live players are matched by index, so the physics step in between must leave the
  // list's order and length alone.
  for (size_t i = 0; i < world.players.size(); i++)
    static_cast<SimPlayerState&>(world.players[i]) = mState.players[i];
  static_cast<SimBallState&>(world.ball) = mState.ball;
}

void MatchPlayback::SetPlayers(const MatchRecordSnapshot& snapshot, const MatchRecordSnapshot& next) {
  MatchWorld& world = mRun.world;
  // Backwards, so that a removal doesn't shift the players still to be looked at. Whoever has
  // changed sides is removed too, and added anew below with the other team.
  for (size_t i = world.players.size(); i-- > 0;) {
    const MatchRecordPlayerState* now = Find(snapshot, world.players[i].id);
    if (!now || now->team != world.players[i].team) world.RemovePlayer(world.players[i].id);
  }
  for (const Ref<MatchRecordPlayerState>& now : snapshot.playerStates) {
    SimPlayer* player = world.FindPlayer(now->playerId);
    if (!player) {
      // The lookup finds somebody because RecordedMatch::Read has dropped the players whom the
      // data doesn't know.
      const Ref<PlayerPower> power = mMatch.data->GetMatchPlayerById(now->playerId)->playerPower;
      player = &world.AddPlayer(now->playerId, now->team, power ? ToSimPower(*power) : SimPower());
    }
    player->position = GetPosition(*now);
    // The record has no velocity, but the place where each will be.
    const MatchRecordPlayerState* later = Find(next, now->playerId);
    const Vec2 way = later ? GetPosition(*later) - player->position : Vec2{};
    // A way of 0.5 gives a velocity of 0.5 times FRAME_RATE; one of 1.5 or more counts as a
    // placement and gives none.
    player->velocity = way.Length() < LONGEST_STEP ? way * float(MatchWorld::FRAME_RATE) : Vec2{};
    // Without a way the last input stays, so the joystick keeps its direction while the player
    // stands.
    if (way != Vec2{}) player->input = SimInput{.joystick = JoystickState::GetByXYValues(way.x, way.y)};
    player->isKickEnable = true;
    player->kickLightStrength = now->kickLightStrength;
  }
}

void MatchPlayback::SetBall(const MatchRecordSnapshot& snapshot) {
  const BallState& ball = *snapshot.ballState;
  mRun.world.ball.position = {ball.x, ball.y};
  mRun.world.ball.velocity = {ball.vx, ball.vy};
  mRun.world.ball.spin = ball.angularVelocity;
}

// Of several players who kick at once the ball shows one, for each kind of kick.
void MatchPlayback::RaiseEvents(const MatchRecordSnapshot& snapshot) {
  bool isKicked = false, isPowerKicked = false;
  for (const Ref<MatchRecordPlayerState>& player : snapshot.playerStates) {
    if (player->isSprinted) Raise(MatchEvent::Type::SPRINTED, *player, KickState::UP);
    if (!player->isKickedToBall && !player->isPowerKickedToBall) continue;
    // Ownership hears of each kicker, also of those whose event is skipped below.
    mRun.ownership.OnKicked(player->playerId, player->team, mRun.GetTime());
    const bool isPower = player->isPowerKickedToBall;
    // std::exchange sets the flag for this kind of kick and returns what it was: the first kick
    // passes, the next of the same kind is skipped. A player with both flags counts as a power
    // kick only.
    if (std::exchange(isPower ? isPowerKicked : isKicked, true)) continue;
    Raise(MatchEvent::Type::KICKED, *player, isPower ? KickState::POWER_KICK : KickState::KICK);
  }
}

void MatchPlayback::Raise(MatchEvent::Type type, const MatchRecordPlayerState& player, KickState kick) {
  mRun.events.push_back({.type = type,
                         .frame = mRun.world.frame,
                         .playerId = player.playerId,
                         .input = {.kick = kick},
                         .point = GetPosition(player),
                         .ball = mRun.world.ball});
}
