#pragma once

#include <map>
#include <optional>
#include <vector>

#include "match_sim/input_buffer.h"
#include "match_sim/input_history.h"
#include "match_sim/match_run.h"
#include "match_sim/prediction/adaptive_buffers.h"
#include "match_sim/prediction/snapshot_buffer.h"

struct Snapshot;

// Runs a match that a server decides, ahead of the server, so that my player obeys at once. What the server says
// always arrives late, and my inputs reach it late, too: the present here is the frame in which the server will use
// the input that I make now.
//
// Three buffers hold what is known:
//   - mInputBuffers: the inputs of each player that the server hasn't used yet, as far as they are here;
//   - mSnapshotBuffer: the server's snapshot in use (the real snapshot), then our prediction for each frame after it;
//   - mPendingSnapshots: snapshots of the server whose time hasn't come.
// The client's clock is the frame of the real snapshot and one more for each tick since.
//
// A tick:
//   1. My input gets the next id. It joins my buffer, and the newest ones are to be sent (GetMyLastInputs).
//   2. A pending snapshot is taken when the clock is at its frame. If it is what we had predicted for that frame, it
//      takes the prediction's place and nothing is run again. If not, the match goes back to it.
//   3. The clock may be wrong. It jumps to a snapshot that is too far ahead, and to the newest one when all are
//      behind it and some too far. It skips one frame when snapshots keep coming too early.
//   4. An input of somebody else that came late may differ from what we had guessed: the match goes back to the last
//      prediction without that guess.
//   5. The present is as many frames after the real snapshot as I have inputs that it hasn't used. The input delay
//      takes some of them away: what I press is seen a moment later, and less has to be corrected.
//   6. The match runs up to there, at least one frame. Everybody plays the inputs that the server is going to pick
//      by what we know (InputBuffer::GetNext), so one who is silent goes on with the last one.
//
// It needs no clock, socket or screen. Who plays and the game state come by reliable messages and are set in the run at
// once. Nothing is allocated once its buffers have had their sizes.
class Prediction {
 public:
  // My player's id; the run is mine until this ends.
  Prediction(MatchRun& run, int myPlayerId, const PredictionSettings& settings);
  Prediction(const Prediction&) = delete;  // its margins read its settings

  // `step` counts the game's steps, also those without a tick.
  void ReceiveSnapshot(const Snapshot& snapshot, int step);
  void ReceiveInput(int playerId, const SimInput& input);
  void ReceiveInputBufferSize(int size) { inputReserve.OnReport(size); }
  // A player who leaves or comes back counts inputs from 1 again.
  void ForgetInputs(int playerId) { mInputBuffers.erase(playerId); }

  void ForgetMap();  // after the run has got another one

  // False as long as there is no snapshot to begin with. Without controls I only watch; their id doesn't matter.
  bool Tick(const SimInput* myControls);
  // To send after each tick with controls, the oldest first.
  const std::vector<SimInput>& GetMyLastInputs() const { return mMyLastInputs.GetTold(); }
  // How far from their places my player and the ball are to be shown. A correction isn't seen as a leap: it is made good
  // in a few ticks.
  Vec2 GetMyOffset() const { return mMyPicture.offset; }
  Vec2 GetBallOffset() const { return mBallPicture.offset; }
  Vec2 GetMyCorrection() const { return mMyPicture.correction; }  // of the last tick

  PredictionSettings settings;  // may change between two ticks
  SnapshotMargin snapshotMargin;
  InputReserve inputReserve;
  bool isInputDelayEnabled = true;  // as the player wants it
  int GetInputDelay() const { return mInputDelay; }

  struct Counts {
    int confirmed = 0, corrected = 0, jumps = 0;  // snapshots
    int64_t ticks = 0;                            // of the match, all that were run
  };
  const Counts& GetCounts() const { return mCounts; }
  int GetSnapshotCount() const { return mSnapshotBuffer.GetCount(); }
  int GetPendingCount() const { return mPendingSnapshots.GetCount(); }
  void SetNotes(const PredictionNotes& notes) { mNotes = snapshotMargin.notes = notes; }

 private:
  struct Picture {
    void Correct(Vec2 byThis, float largestOffset);
    Vec2 offset, correction;
  };

  int GetClock() { return mSnapshotBuffer.First().frame + mApplyCount; }
  InputBuffer& GetInputBuffer(int playerId);
  Vec2 GetMyPlace(MatchState& state) const;

  void AddMyInput(SimInput input);
  void CheckPendingSnapshots();
  void SetPendingSnapshot(MatchState& snapshot);
  void GoBackTo(MatchState& snapshot);
  void RemoveUsedInputs();
  void CheckReceivedInputs();
  int CalculateRewindCount();
  void Rewind(int count);
  void SmoothCorrection(Vec2 myPlace, Vec2 ballPlace, int frame);

  MatchRun& mRun;
  const int mMyPlayerId;
  std::map<int, InputBuffer> mInputBuffers;  // by player
  SnapshotBuffer mSnapshotBuffer, mPendingSnapshots;
  InputHistory mMyLastInputs;
  std::vector<int> mPlayersWithNews;  // whose inputs have come since the last tick
  int mInputIdIndexer = 0;            // the last id of mine
  int mApplyCount = 0;                // ticks since the real snapshot was taken
  int mLatencyExtrapolation = 1;
  int mInputDelay = 0;
  Picture mMyPicture, mBallPicture;
  const GameState* mLastGameState = nullptr;
  Counts mCounts;
  PredictionNotes mNotes;
};
