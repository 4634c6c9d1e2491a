#include "features/match/replay/match_record_manager.h"

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "features/match/bots/bot_emoji_controller.h"
#include "features/match/pad/game_pad_emoji_layout.h"
#include "features/match/pad/game_pad_shout_layout.h"
#include "features/match/pitch/map_controller.h"
#include "match_sim/record/match_recorder.h"
#include "model/account/user_records.h"
#include "model/gzip.h"
#include "model/known.h"
#include "model/match/history_records.h"
#include "model/match/requests.h"
#include "model/match/responses.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "model/value_type.h"
#include "net/servers.h"

REGISTER_MANAGER(MatchRecordManager);

void MatchRecordManager::Hear(Ears& on) {
  auto addEmoji = [this](const Ref<EmojiData>& emoji) {
    if (mRecorder) mRecorder->AddEmoji(emoji);
  };
  auto addGoalEmoji = [this](const Ref<GoalEmojiData>& emoji) {
    if (mRecorder) mRecorder->AddGoalEmoji(emoji);
  };
  on(GamePadEmojiLayout::EVENT_EMOJI_DATA_SENT, addEmoji);
  on(GamePadGoalEmojiLayout::EVENT_GOAL_EMOJI_DATA_SENT, addGoalEmoji);
  on(GamePadShoutLayout::EVENT_SHOUT_DATA_SENT, [this](const Ref<ShoutData>& shout) {
    if (mRecorder) mRecorder->AddShout(shout);
  });
  on(BotEmojiController::EVENT_SEND_EMOJI, [addEmoji](int playerId, int itemId) {
    auto emoji = std::make_shared<EmojiData>();
    emoji->playerId = playerId, emoji->itemId = itemId;
    addEmoji(emoji);
  });
  on(BotEmojiController::EVENT_SEND_GOAL_EMOJI, [addGoalEmoji](int playerId, int itemId) {
    auto emoji = std::make_shared<GoalEmojiData>();
    emoji->playerId = playerId, emoji->itemId = itemId;
    addGoalEmoji(emoji);
  });
  on([](const SaveMatchRecordRequest& saved, const BaseResponse&) {
    auto request = std::make_shared<SetMatchReplayExistsRequest>();
    request->matchId = saved.matchId;
    SendApiRequest(request);
  });
}

// The match before may have been broken off: its record isn't this one's.
void MatchRecordManager::OnGameMeJoined(const Ref<Match>&) {
  mMatchRecordData = nullptr;
  mRecorder = nullptr;
}

void MatchRecordManager::OnGameMatchStarting() {
  if (!IsPlayingInLocal()) return;
  mMatchRecordData = nullptr;
  mRecorder = nullptr;
  if (!GetConfig().isLocalMatchRecordEnabled) return;
  L::E("MatchRecordManager record started");
  mMatchRecordData = std::make_shared<MatchRecordData>();
  mMatchRecordData->version = ProjectSettings::MATCH_RECORD_VERSION;
  mMatchRecordData->matchOptions = Clone(*GetMatchOptions());
  mMatchRecordData->playersJson = ToJson(GetRankedLobby()->players);
  mRecorder = std::make_shared<MatchRecorder>();
}

void MatchRecordManager::OnGameGoal(const Ref<Score>&) {
  if (mRecorder) mRecorder->AddGoal();
}

void MatchRecordManager::OnSimulateTick() {
  if (mRecorder) mRecorder->OnTick(MapController::instance->GetWorld(), *GetMatch());
}

void MatchRecordManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                              const Ref<ScoresData>& scoresData) {
  if (!mMatchRecordData) return;
  L::E("MatchRecordManager record finished");
  mMatchRecordData->scores = scoresData->scores;
  mMatchRecordData->teamPoints = scoresData->teamPoints;
  mMatchRecordData->teamRanks = scoresData->teamRanks;
  InvokeDelayedAction(SENDING_DELAY, [this, matchId = rankedMatchEndData->matchId] { CloseRecord(matchId); });
}

// The record is handed over whole, so the other thread shares it with nobody.
void MatchRecordManager::CloseRecord(int matchId) {
  if (!mRecorder) return;
  L::E("MatchRecordManager record sending");
  InvokeOnBackgroundThread([matchId, data = std::exchange(mMatchRecordData, nullptr),
                            recorder = std::exchange(mRecorder, nullptr)] {
    data->snapshotsBase64 = Compress(recorder->Finish());
    auto request = std::make_shared<SaveMatchRecordRequest>();
    request->matchId = matchId;
    request->matchData = ToJson(*data);
    InvokeOnMainThread([request] { SendApiRequest(request); });
  });
}
