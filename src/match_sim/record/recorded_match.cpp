/*
 * Turns a stored record into a match that can be played, or into nothing. Read checks the options
 * and the map, unpacks and parses the snapshots and passes each through Check, which drops null
 * entries and unusable player states but fails on a bad ball, time, place or team. One snapshot
 * that fails rejects the whole match.
 */
#include "match_sim/record/recorded_match.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "model/gzip.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/tick_records.h"

namespace {

constexpr int LONGEST_TIME = 24 * 60 * 60;  // seconds
constexpr float FAR = 10000;                // units: farther than any field reaches, faster than any ball

template <class T>
void DropNulls(List<Ref<T>>& list) {
  std::erase(list, nullptr);
}

bool IsSane(float value) { return std::abs(value) < FAR; }  // false for what is no number
bool IsTime(int seconds) { return seconds >= 0 && seconds <= LONGEST_TIME; }

bool IsPlayable(const BallState& ball) {
  return IsSane(ball.x) && IsSane(ball.y) && IsSane(ball.vx) && IsSane(ball.vy) &&
         std::isfinite(ball.angularVelocity);
}

// Leaves out whom the record doesn't know.
bool Check(MatchRecordSnapshot& snapshot, const MatchRecordData& data, int teamCount) {
  if (!snapshot.ballState || !IsPlayable(*snapshot.ballState) || !IsTime(snapshot.time)) return false;
  std::set<int> ids;
  std::erase_if(snapshot.playerStates, [&](const Ref<MatchRecordPlayerState>& player) {
    // The id is inserted only once the player is known. The second part of the result says whether
    // it was new, so a player's first state stays and repeated ones go.
    return !player || !data.GetMatchPlayerById(player->playerId) || !ids.insert(player->playerId).second;
  });
  DropNulls(snapshot.emojiDatas);
  DropNulls(snapshot.shoutDatas);
  DropNulls(snapshot.goalEmojiDatas);
  // With two teams, 1 and 2 pass; a 0 or 3 fails the snapshot instead of dropping the player.
  return std::ranges::all_of(snapshot.playerStates, [=](const Ref<MatchRecordPlayerState>& player) {
    return IsSane(player->x) && IsSane(player->y) && int(player->team) >= 1 && int(player->team) <= teamCount;
  });
}

}  // namespace

std::optional<RecordedMatch> RecordedMatch::Read(const Ref<MatchRecordData>& data) {
  if (!data || !data->matchOptions || !IsTime(data->matchOptions->time)) return {};
  const MapType* map = data->matchOptions->GetMapType();
  if (!map) return {};
  // The data is shared, so this changes the caller's record as well.
  DropNulls(data->scores);
  // The limit is 32 * 1,048,576 = 33,554,432 bytes.
  const Text bytes = Decompress(data->snapshotsBase64, MAX_SIZE);
  const auto list = bytes.IsNull() ? nullptr : FromBytes<MatchRecordSnapshotList>(bytes);
  if (!list || list->snapshots.empty()) return {};
  for (const Ref<MatchRecordSnapshot>& snapshot : list->snapshots) {
    if (!snapshot || !Check(*snapshot, *data, map->GetTeamCount())) return {};
  }
  return RecordedMatch{data, std::move(list->snapshots)};
}
