#include "match_sim/prediction/prediction.h"

#include <algorithm>
#include <cmath>

#include "match_sim/tick_conversion.h"
#include "model/match/tick_records.h"

namespace {

constexpr int LONGEST_REWIND = 120;  // ticks; a snapshot that is older than that isn't worth a frozen picture
constexpr float OFFSET_KEPT = 0.85f;  // in a tick
// Beyond these, player and ball were put elsewhere, as for a kick-off. A shot that comes late has gone farther than any
// player.
constexpr float LARGEST_OFFSET = 6, LARGEST_BALL_OFFSET = 15;

SimPlayerState* FindPlayer(MatchState& state, int playerId) {
  const auto player = std::ranges::find(state.players, playerId, &SimPlayerState::id);
  return player == state.players.end() ? nullptr : &*player;
}

// None of who has just come, either: the server doesn't know them yet.
const SimInput* FindInput(MatchState& state, int playerId) {
  const SimPlayerState* player = FindPlayer(state, playerId);
  return player && player->input ? &*player->input : nullptr;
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
  const SimInput* last = FindInput(mSnapshotBuffer.First(), playerId);
  if (!last || input.id <= last->id || !GetInputBuffer(playerId).Add(input)) return;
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
  const Vec2 myPlace = GetMyPlace(mSnapshotBuffer.Last()), ballPlace = mSnapshotBuffer.Last().ball.position;
  CheckPendingSnapshots();
  CheckReceivedInputs();
  Rewind(CalculateRewindCount());
  mApplyCount++;
  SmoothCorrection(myPlace, ballPlace, frame);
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

// The server waits for the first one of whoever has come back, and all are still to be used.
void Prediction::RemoveUsedInputs() {
  for (const SimPlayerState& player : mSnapshotBuffer.First().players) {
    if (player.input && player.input->id > 0) GetInputBuffer(player.id).RemoveUsed(*player.input);
  }
}

void Prediction::CheckReceivedInputs() {
  int rightCount = mSnapshotBuffer.GetCount();
  for (int playerId : mPlayersWithNews) {
    const SimInput* last = FindInput(mSnapshotBuffer.First(), playerId);
    if (!last) continue;
    SimInput input = *last;
    for (int i = 1; i < rightCount; i++) {
      input = GetInputBuffer(playerId).GetNext(input);
      const SimInput* guess = FindInput(mSnapshotBuffer.Get(i), playerId);
      if (!guess || !guess->HasSameControls(input)) rightCount = i;
    }
  }
  mPlayersWithNews.clear();
  if (rightCount == mSnapshotBuffer.GetCount()) return;
  mSnapshotBuffer.RemoveNews(mSnapshotBuffer.Get(rightCount - 1).frame);
  mRun.Restore(mSnapshotBuffer.Last());
}

// How many frames to run now. Until the server has used an input of mine, I am no farther ahead than who watches.
int Prediction::CalculateRewindCount() {
  MatchState& real = mSnapshotBuffer.First();
  const int done = mSnapshotBuffer.Last().frame - real.frame;
  const SimInput* last = FindInput(real, mMyPlayerId);
  if (!last || last->id == 0) return std::max(mApplyCount + 1 - done, 0);
  const SimInput next = GetInputBuffer(mMyPlayerId).GetNext(*last);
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

void Prediction::Picture::Correct(Vec2 byThis, float largestOffset) {
  correction = byThis;
  offset = (offset - correction) * OFFSET_KEPT;
  if (offset.Length() > largestOffset) offset = {};
}

// Places are those of the same frame before and after, so that the difference is nothing but the correction.
void Prediction::SmoothCorrection(Vec2 myPlace, Vec2 ballPlace, int frame) {
  MatchState* found = mSnapshotBuffer.Find(frame);
  MatchState& again = found ? *found : mSnapshotBuffer.Last();
  mMyPicture.Correct(GetMyPlace(again) - myPlace, LARGEST_OFFSET);
  mBallPicture.Correct(again.ball.position - ballPlace, LARGEST_BALL_OFFSET);
  // The referee has stopped play because of where the ball really is, and it lies ready there for a set piece.
  const GameState* state = mRun.world.GetGameState();
  const bool isStopped = std::exchange(mLastGameState, state) != state && state != GameState::PLAYING;
  if (isStopped || mRun.world.IsBallFrozen()) mBallPicture.offset = {};
}
