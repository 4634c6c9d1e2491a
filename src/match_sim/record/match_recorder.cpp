/*
 * Gathers each tick into one reused snapshot, turns it into bytes and appends them with their
 * length in front. Emojis, shouts and goals added between ticks wait in that snapshot until the
 * next OnTick writes and clears them.
 */
#include "match_sim/record/match_recorder.h"

#include <cmath>

#include "model/match/records.h"
#include "model/match/tick_records.h"

namespace {

// To thousandths, halves to the even one.
float Shorten(float value) { return std::nearbyint(value * 1000) / 1000; }

// Four bytes, in the byte order of the machine.
std::string SizeOf(const std::string& bytes) {
  const auto size = uint32_t(bytes.size());
  return {reinterpret_cast<const char*>(&size), sizeof size};
}

void Write(const SimPlayer& player, MatchRecordPlayerState& state) {
  state.playerId = player.id;
  state.x = Shorten(player.position.x);
  state.y = Shorten(player.position.y);
  state.isKickedToBall = player.isKickedToBall;
  state.isPowerKickedToBall = player.isPowerKickedToBall;
  state.isSprinted = player.isSprinted;
  state.kickLightStrength = player.kickLightStrength;
  state.team = player.team;
}

}  // namespace

void MatchRecorder::OnTick(const MatchWorld& world, const Match& match) {
  MatchRecordSnapshot& snapshot = mSnapshot;
  snapshot.time = match.currentTime;
  // With three scores this is 2, with none it is -1.
  snapshot.scoreIndex = int(match.scores.size()) - 1;
  snapshot.gameState = match.gameState;
  snapshot.gameStateTeam = match.gameStateTeam;

  if (!snapshot.ballState) snapshot.ballState = std::make_shared<BallState>();
  BallState& ball = *snapshot.ballState;
  ball.x = world.ball.position.x, ball.y = world.ball.position.y;
  ball.vx = world.ball.velocity.x, ball.vy = world.ball.velocity.y;
  ball.angularVelocity = world.ball.spin;

  snapshot.playerStates.resize(world.players.size());
  for (size_t i = 0; i < world.players.size(); i++) {
    // Resizing leaves new places null; the others keep their objects, which are filled again.
    if (!snapshot.playerStates[i]) snapshot.playerStates[i] = std::make_shared<MatchRecordPlayerState>();
    Write(world.players[i], *snapshot.playerStates[i]);
  }

  const std::string bytes = ToBytes(snapshot);
  mSnapshots += SizeOf(bytes) + bytes;
  // Only after the bytes are made: cleared earlier, these would be missing from the record; left
  // as they are, they would appear again in the next tick.
  snapshot.isScored = false;
  snapshot.emojiDatas.clear();
  snapshot.shoutDatas.clear();
  snapshot.goalEmojiDatas.clear();
}

// Snapshots of 10 and 12 bytes take 4 + 10 + 4 + 12 = 30, so the result has 34 bytes and begins
// with the number 30.
std::string MatchRecorder::Finish() const { return SizeOf(mSnapshots) + mSnapshots; }
