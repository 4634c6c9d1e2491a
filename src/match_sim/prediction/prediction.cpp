#include "match_sim/prediction/prediction.h"

#include <algorithm>
#include <cmath>

#include "match_sim/tick_conversion.h"
#include "model/match/tick_records.h"

namespace {

constexpr int LONGEST_REWIND = 120;  // ticks; a snapshot that is older than that isn't worth a frozen picture
constexpr float LARGEST_OFFSET = 6;  // beyond it the player was put elsewhere, as for a kick-off
constexpr float OFFSET_KEPT = 0.85f;  // in a tick

SimPlayerState* FindPlayer(MatchState& state, int playerId) {
  const auto player = std::ranges::find(state.players, playerId, &SimPlayerState::id);
  return player == state.players.end() ? nullptr : &*player;
}

// To the last bit: from a difference that nobody sees another match would grow. Inputs may have other ids.
bool IsSamePlayer(const SimPlayerState& a, const SimPlayerState& b) {
  return a.position == b.position && a.velocity == b.velocity && a.isKickEnable == b.isKickEnable &&
         a.sprintCooldownAccumulator == b.sprintCooldownAccumulator &&
         a.powerKickCooldownAccumulator == b.powerKickCooldownAccumulator && a.input && b.input &&
         a.input->HasSameControls(*b.input);
}

bool IsSameSnapshot(const MatchState& snapshot, MatchState& prediction) {
  const SimBallState &a = snapshot.ball, &b = prediction.ball;
  if (a.position != b.position || a.velocity != b.velocity || a.spin != b.spin) return false;
  return std::ranges::all_of(snapshot.players, [&](const SimPlayerState& player) {
    const SimPlayerState* predicted = FindPlayer(prediction, player.id);
    return predicted && IsSamePlayer(player, *predicted);
  });
}

}  // namespace

Prediction::Prediction(MatchRun& run, int myPlayerId, const PredictionSettings& settings)
    : settings(settings),
      snapshotMargin(this->settings),
      inputReserve(this->settings),
      mRun(run),
      mMyPlayerId(myPlayerId),
      mMyLastInputs(settings.cspRdnInp) {}

InputBuffer& Prediction::GetInputBuffer(int playerId) {
  InputBuffer& buffer = mInputBuffers[playerId];
  buffer.keepsPresses = settings.isDifferentInputControlEnabled;
  return buffer;
}

// ---- What arrives

void Prediction::ReceiveSnapshot(const Snapshot& snapshot, int step) {
  if (mSnapshotBuffer.IsEmpty()) {
    ReadSnapshot(snapshot, &mSnapshotBuffer.Add(snapshot.frame));
    mRun.Restore(mSnapshotBuffer.First());
    return;
  }
  if (snapshot.frame <= mSnapshotBuffer.First().frame || mPendingSnapshots.Find(snapshot.frame)) return;
  if (snapshotMargin.IsBadlyTimed(step)) return;
  ReadSnapshot(snapshot, &mPendingSnapshots.Add(snapshot.frame));
  snapshotMargin.OnAdded(mPendingSnapshots.Last().frame - GetClock());
}

// An input that the real snapshot has used, or of somebody whom it doesn't know, is of no use any more.
void Prediction::ReceiveInput(int playerId, const SimInput& input) {
  if (playerId == mMyPlayerId || mSnapshotBuffer.IsEmpty()) return;
  const SimPlayerState* player = FindPlayer(mSnapshotBuffer.First(), playerId);
  if (!player || input.id <= player->input->id || !GetInputBuffer(playerId).Add(input)) return;
  if (std::ranges::find(mPlayersWithNews, playerId) == mPlayersWithNews.end())
    mPlayersWithNews.push_back(playerId);
}

// Areas and touches are of parts that are gone.
void Prediction::ForgetMap() {
  for (int i = 0; i < mSnapshotBuffer.GetCount(); i++) {
    for (std::vector<int>& insiders : mSnapshotBuffer.Get(i).insiders) insiders.clear();
    mSnapshotBuffer.Get(i).touches.clear();
  }
}

// ---- The tick

bool Prediction::Tick(const SimInput* myControls) {
  if (mSnapshotBuffer.IsEmpty()) return false;
  if (myControls) AddMyInput(*myControls);
  const int frame = mSnapshotBuffer.Last().frame;
  const Vec2 predicted = GetMyPlace(mSnapshotBuffer.Last());
  CheckPendingSnapshots();
  CheckReceivedInputs();
  Rewind(CalculateRewindCount());
  mApplyCount++;
  SmoothCorrection(predicted, frame);
  return true;
}

void Prediction::AddMyInput(SimInput input) {
  input.id = ++mInputIdIndexer;
  input.applyCount = 0;
  GetInputBuffer(mMyPlayerId).Add(input);
  mMyLastInputs.newestCount = settings.cspRdnInp;
  mMyLastInputs.Add(input);
}

void Prediction::CheckPendingSnapshots() {
  if (mPendingSnapshots.IsEmpty()) return;
  const int clock = GetClock(), limit = snapshotMargin.limit;
  if (mPendingSnapshots.Last().frame < clock) {
    const bool isTooFar = clock - mPendingSnapshots.First().frame > limit;
    if (!isTooFar || mPendingSnapshots.GetCount() < settings.cspMaxNgtSnp) return;
    if (mNotes) {
      mNotes("ngtSnp max: " + std::to_string(mPendingSnapshots.Last().frame - clock) + " | " +
                 std::to_string(mPendingSnapshots.GetCount()),
             NoteKind::LIMIT_REACHED);
    }
    mCounts.jumps++;
    GoBackTo(mPendingSnapshots.Last());
    mPendingSnapshots.Clear();
    return;
  }
  for (int i = mPendingSnapshots.GetCount() - 1; i >= 0; i--) {
    MatchState& snapshot = mPendingSnapshots.Get(i);
    const int ahead = snapshot.frame - clock;
    const bool isSkip = ahead > 0 && ahead == snapshotMargin.acceptableAhead;
    if (ahead <= limit && ahead != 0 && !isSkip) continue;
    if (isSkip) snapshotMargin.acceptableAhead = 0;
    if (ahead > limit) {
      if (mNotes) mNotes("pstSnp max: " + std::to_string(ahead), NoteKind::LIMIT_REACHED);
      mCounts.jumps++;
    }
    const int frame = snapshot.frame;
    SetPendingSnapshot(snapshot);
    ahead > limit ? mPendingSnapshots.Clear() : mPendingSnapshots.RemoveOlds(frame + 1);
    return;
  }
}

void Prediction::SetPendingSnapshot(MatchState& snapshot) {
  MatchState* prediction = mSnapshotBuffer.Find(snapshot.frame);
  if (!prediction || !IsSameSnapshot(snapshot, *prediction)) {
    mCounts.corrected++;
    return GoBackTo(snapshot);
  }
  mCounts.confirmed++;
  if (mNotes) mNotes("Same snapshot 2", NoteKind::CONFIRMED);
  // The server says which inputs these were.
  for (const SimPlayerState& player : snapshot.players) {
    FindPlayer(*prediction, player.id)->input = player.input;
  }
  mApplyCount = std::max(GetClock() - snapshot.frame, 0);
  mSnapshotBuffer.RemoveOlds(snapshot.frame);
  RemoveUsedInputs();
}

// Areas and touches are those of our prediction of the frame, if there is one: snapshots don't know them.
void Prediction::GoBackTo(MatchState& snapshot) {
  if (MatchState* prediction = mSnapshotBuffer.Find(snapshot.frame)) {
    std::swap(snapshot.insiders, prediction->insiders);
    std::swap(snapshot.touches, prediction->touches);
  }
  mSnapshotBuffer.Clear();
  std::swap(mSnapshotBuffer.Add(snapshot.frame), snapshot);
  snapshot.frame = mSnapshotBuffer.First().frame;  // so that its own buffer keeps its order
  mApplyCount = 0;
  mRun.Restore(mSnapshotBuffer.First());
  RemoveUsedInputs();
}

void Prediction::RemoveUsedInputs() {
  for (const SimPlayerState& player : mSnapshotBuffer.First().players) {
    GetInputBuffer(player.id).RemoveUsed(*player.input);
  }
}

void Prediction::CheckReceivedInputs() {
  int rightCount = mSnapshotBuffer.GetCount();
  for (int playerId : mPlayersWithNews) {
    const SimPlayerState* player = FindPlayer(mSnapshotBuffer.First(), playerId);
    if (!player) continue;
    SimInput input = *player->input;
    for (int i = 1; i < rightCount; i++) {
      input = GetInputBuffer(playerId).GetNext(input);
      const SimPlayerState* guess = FindPlayer(mSnapshotBuffer.Get(i), playerId);
      if (!guess || !guess->input || !guess->input->HasSameControls(input)) rightCount = i;
    }
  }
  mPlayersWithNews.clear();
  if (rightCount == mSnapshotBuffer.GetCount()) return;
  mSnapshotBuffer.RemoveNews(mSnapshotBuffer.Get(rightCount - 1).frame);
  mRun.Restore(mSnapshotBuffer.Last());
}

// How many frames to run now.
int Prediction::CalculateRewindCount() {
  MatchState& real = mSnapshotBuffer.First();
  const int done = mSnapshotBuffer.Last().frame - real.frame;
  const SimPlayerState* me = FindPlayer(real, mMyPlayerId);
  if (!me || mInputIdIndexer == 0) return std::max(mApplyCount + 1 - done, 0);
  const SimInput next = GetInputBuffer(mMyPlayerId).GetNext(*me->input);
  const int unused = mInputIdIndexer - (next.id + next.applyCount - 1);
  if (mApplyCount == 0 && done == 0) mLatencyExtrapolation = std::max(int(std::lround(float(unused) / 2)), 1);
  const bool isDelayed = isInputDelayEnabled && settings.cspMaxInputDelay > 0;
  mInputDelay = isDelayed ? std::min(settings.cspMaxInputDelay, mLatencyExtrapolation) : 0;
  const int count = std::clamp(unused - mInputDelay - done, 1, LONGEST_REWIND);
  if (mNotes && mApplyCount == 0) {
    mNotes("rewind: " + std::to_string(count) + " | le: " + std::to_string(mLatencyExtrapolation),
           NoteKind::PLAIN);
  }
  return count;
}

void Prediction::Rewind(int count) {
  for (int i = 0; i < count; i++) {
    for (SimPlayer& player : mRun.world.players) {
      if (player.input) player.input = GetInputBuffer(player.id).GetNext(*player.input);
    }
    mRun.Tick();
    mRun.world.Save(&mSnapshotBuffer.Add(mRun.world.frame));
  }
  mCounts.ticks += count;
}

// ---- What is seen of it

Vec2 Prediction::GetMyPlace(MatchState& state) const {
  const SimPlayerState* me = FindPlayer(state, mMyPlayerId);
  return me ? me->position : Vec2{};
}

// Both places are of the same frame, so that it is nothing but the correction.
void Prediction::SmoothCorrection(Vec2 predicted, int frame) {
  MatchState* again = mSnapshotBuffer.Find(frame);
  mMyCorrection = GetMyPlace(again ? *again : mSnapshotBuffer.Last()) - predicted;
  mMyOffset = (mMyOffset - mMyCorrection) * OFFSET_KEPT;
  if (mMyOffset.Length() > LARGEST_OFFSET) mMyOffset = {};
}
