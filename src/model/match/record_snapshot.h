#pragma once

#include "model/socket_data.h"

struct BallState;
struct EmojiData;
struct GoalEmojiData;
struct ShoutData;
enum class Team : int;

// The ticks of a recorded match. They are stored in the binary form of the game socket.

struct MatchRecordPlayerState : BaseSerializableData {
  RECORD(MatchRecordPlayerState)
  FIELD(int, playerId)
  FIELD(float, x)  // rounded to 0.001
  FIELD(float, y)
  FIELD(bool, isKickedToBall)
  FIELD(bool, isPowerKickedToBall)
  FIELD(bool, isSprinted)
  FIELD(int, kickLightStrength)  // 0, 50 for a kick, 100 for a power kick
  FIELD(Team, team)
};

struct MatchRecordSnapshot : BaseSerializableData {
  RECORD(MatchRecordSnapshot)
  FIELD(int, time)        // seconds of the match
  FIELD(int, scoreIndex)  // of the last goal; -1 before the first
  FIELD(bool, isScored)   // since the snapshot before
  FIELD(int, gameState)   // a GameState
  FIELD(Team, gameStateTeam)
  FIELD(Ref<BallState>, ballState)
  FIELD(List<Ref<MatchRecordPlayerState>>, playerStates, EMPTY)
  FIELD(List<Ref<EmojiData>>, emojiDatas, EMPTY)  // since the snapshot before, like the two that follow
  FIELD(List<Ref<ShoutData>>, shoutDatas, EMPTY)
  FIELD(List<Ref<GoalEmojiData>>, goalEmojiDatas, EMPTY)
};

struct MatchRecordSnapshotList : BaseSerializableData {
  RECORD(MatchRecordSnapshotList)
  FIELD(List<Ref<MatchRecordSnapshot>>, snapshots, EMPTY)
};
