#pragma once

#include <vector>

#include "match_sim/prediction/prediction_notes.h"
#include "match_sim/prediction/prediction_settings.h"

// The two margins that follow the connection: on a bad line they grow, on a good one they shrink again. Their settings
// are the prediction's, which may change at any time.

// How far a snapshot may be ahead of the client's clock before the clock jumps to it.
//   1. In each step that brings a snapshot its deviation is measured: early is positive, late negative.
//   2. One that is far off is dropped, unless it makes good for those since the last that was taken, or too many
//      have been dropped in a row.
//   3. Too many late or too early ones in the last hundred raise the limit; a hundred good ones lower it.
//   4. When they keep coming far ahead of the clock, the clock may skip one frame (`acceptableAhead`).
class SnapshotMargin {
 public:
  explicit SnapshotMargin(const PredictionSettings& settings)
      : limit(settings.cspMinSnpBuff), mSettings(settings) {}

  int limit;                // ticks
  int acceptableAhead = 0;  // 0 or 1: how far ahead a snapshot may be taken at once
  int ahead = 0;            // how far the last one was
  PredictionNotes notes;

  // `step` is the game's own count of its steps.
  bool IsBadlyTimed(int step);
  void OnAdded(int framesAhead);  // a snapshot that was taken, so many frames ahead of the clock

 private:
  static constexpr int WINDOW = 100;
  static constexpr int LEAST = 30;

  int Measure(int step);
  void AdaptLimit();

  const PredictionSettings& mSettings;
  std::vector<int> mDeviations;
  int mLastStep = 0;
  int mDroppedCount = 0;  // in a row
  int mCumulativeDeviation = 0;
  int mFarAheadCount = 0;
};

// How many of my inputs the server should have in stock, by its reports. While there are as many, the game runs a
// little slower, and the stock shrinks.
class InputReserve {
 public:
  explicit InputReserve(const PredictionSettings& settings)
      : limit(settings.cspMinInpBuff), mSettings(settings) {}

  int limit;
  int size = 0;                // the last report
  int frameRate = FRAME_RATE;  // ticks a second

  void OnReport(int reportedSize);

 private:
  static constexpr int FRAME_RATE = 60;

  void AdaptLimit();

  const PredictionSettings& mSettings;
  int mAccumulator = 0;
};
