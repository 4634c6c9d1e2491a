/*
 * Adapts the margins for snapshots and inputs to what the connection delivers. A snapshot goes
 * through IsBadlyTimed first, which measures it and may move the limit; OnAdded follows only for
 * one that is taken, and ends the run of dropped ones. A report on inputs may move its limit
 * before the frame rate is chosen by it.
 */
#include "match_sim/prediction/adaptive_buffers.h"

#include <algorithm>
#include <cstdlib>

// ---- Snapshots

bool SnapshotMargin::IsBadlyTimed(int step) {
  const int deviation = Measure(step);
  mCumulativeDeviation += deviation;
  const bool isTaken = std::abs(mCumulativeDeviation) <= mSettings.cspCumDvtThrs ||
                       std::abs(deviation) < mSettings.cspMinAnomalyDvt ||
                       mDroppedCount >= mSettings.cspMaxDvtSnp;
  if (isTaken) {
    if (notes && mDroppedCount > 0) notes("Deviation fixed", NoteKind::PLAIN);
    return false;
  }
  mDroppedCount++;
  if (notes) {
    notes("Deviated snapshot: " + std::to_string(deviation) +
              " | cumulative: " + std::to_string(mCumulativeDeviation),
          NoteKind::PLAIN);
  }
  return true;
}

int SnapshotMargin::Measure(int step) {
  if (!mSettings.isAutoSnapshotBufferEnabled) {
    mDeviations.clear();
    mLastStep = 0;
    return 0;
  }
  // With an interval of 3 and the last arrival in step 10, one in step 12 gives 1 (early), one in
  // step 15 gives -2 (late).
  const int deviation = mSettings.snapshotInterval + mLastStep - step;
  if (mLastStep != 0) {
    mDeviations.reserve(WINDOW + 1);
    mDeviations.push_back(deviation);
    if (mDeviations.size() > WINDOW) mDeviations.erase(mDeviations.begin());
    if (mDeviations.size() >= LEAST) AdaptLimit();
  }
  // Dropped snapshots count as well: the next is measured from the latest arrival.
  mLastStep = step;
  return deviation;
}

// With a limit of 2, deviations of 0 and 1 are good, -1 and 3 are bad, and 2 is neither, so a
// single 2 in the window keeps the limit from shrinking.
void SnapshotMargin::AdaptLimit() {
  const auto good = std::ranges::count_if(mDeviations, [&](int d) { return d >= 0 && d < limit; });
  const auto bad = std::ranges::count_if(mDeviations, [&](int d) { return d < 0 || d > limit; });
  if (bad > mSettings.cspSnpBadDvtLimit) {
    if (limit == mSettings.cspMaxSnpBuff) return;
    limit++;
  } else {
    if (good < WINDOW || limit == mSettings.cspMinSnpBuff) return;
    limit--;
  }
  // The new limit is judged only by what arrives under it.
  mDeviations.clear();
}

void SnapshotMargin::OnAdded(int framesAhead) {
  ahead = framesAhead;
  mDroppedCount = mCumulativeDeviation = 0;
  if (!mSettings.isSnapshotReducerEnabled) {
    acceptableAhead = 0;
  } else if (ahead <= mSettings.cspMinSnpBuff) {
    // One snapshot close to the clock starts the count of three again.
    acceptableAhead = mFarAheadCount = 0;
  } else if (acceptableAhead == 0 && ++mFarAheadCount == 3) {
    mFarAheadCount = 0;
    acceptableAhead = 1;
    if (notes) notes("Acceptable snapshot +1", NoteKind::PLAIN);
  }
}

// ---- Inputs

void InputReserve::OnReport(int reportedSize) {
  if (reportedSize < 0) return;  // the server doesn't know
  size = reportedSize;
  if (mSettings.isAutoInputBufferEnabled) AdaptLimit();
  const bool isFull = mSettings.isAutoInputBufferEnabled && size >= limit;
  frameRate = isFull ? FRAME_RATE - 1 : FRAME_RATE;
}

// With a limit of 4, a stock of 5 counts up, 1 counts down, and 2 to 4 leave the count as it is.
// Growing takes a balance of 3, shrinking one of -5.
void InputReserve::AdaptLimit() {
  int change = 0;
  if (size > limit) {
    mAccumulator++;
    if (limit < mSettings.cspMaxInpBuff && mAccumulator >= 3) change = 1;
  } else if (size < limit / 2) {
    mAccumulator--;
    if (limit > mSettings.cspMinInpBuff && mAccumulator <= -5) change = -1;
  }
  if (change == 0) return;
  limit += change;
  mAccumulator = 0;
}
