/*
 * Measures how long it takes to read a snapshot of 16 players with inputs and a ball from its
 * bytes and write it back.
 */
#include "model/game_socket_types.h"
#include "model/match/tick_records.h"
#include "tests/support/bench.h"

namespace {

// The largest match there is.
BENCH("model/snapshot") {
  Snapshot snapshot;
  snapshot.ballState = std::make_shared<BallState>();
  for (int i = 0; i < 16; i++) {
    auto& player = snapshot.playerStates.emplace_back(std::make_shared<PlayerState>());
    player->playerId = 100'000 + i;
    player->x = float(i);
    player->input = std::make_shared<PlayerInput>();
  }
  // Encoded once outside the measured lambda, so building the snapshot doesn't count towards the
  // time.
  std::string bytes = snapshot.ToByteArray(nullptr);
  Samples samples = Measure([&] { Keep(ReadGameSocketData(bytes, nullptr)->ToByteArray(nullptr)); }, 10'000);
  Report("model/snapshot/decode-and-encode", samples, Unit::MICROSECONDS);
}

}  // namespace
