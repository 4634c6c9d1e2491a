/*
 * Turns the callbacks of rooms, searches, matches and sockets into analytics events. The start of
 * a search leaves a time that the canceled and found events measure from, and rooms leave a zone
 * for later reports of a broken connection. The histories of ping and frame rate arrive through
 * Hear and are sent as averages. The match handlers read the game's current records besides their
 * arguments, and return early where a record that they need is absent.
 */
#include "features/analytics/analytics_game_event_manager.h"

#include <limits>
#include <numeric>
#include <system_error>

#include "core/controller/ears.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "features/analytics/attribution_manager.h"
#include "features/match/game_manager.h"
#include "features/match/hud/fps_layout.h"
#include "features/match/hud/ping_layout.h"
#include "features/rooms/invitations/room_invitation_manager.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/transport/udp_host.h"

REGISTER_MANAGER(AnalyticsGameEventManager);

namespace {

// A history of five samples or fewer is dropped whole. This also keeps SendAverage from dividing
// by zero.
const size_t LEAST_SAMPLES = 6;
const int MOST_FRAMES = 60;  // a second; some displays show more

const char* GetResult(Team winnerTeam) {
  if (winnerTeam == Team::NONE) return "draw";
  // There must be a player here. OnGameMatchFinished has turned back before this call if there is
  // none, or one without a team.
  return winnerTeam == GetMyMatchPlayer()->team ? "win" : "lose";
}

// A connection that the game has ended itself has no reason.
bool IsFailure(const GameSocketDisconnectInfo& info) {
  // An error code or additional data makes it a failure even if the reason is NONE.
  return info.reason != DisconnectReason::NONE || info.socketErrorCode != 0 || !info.additionalData.empty();
}

}  // namespace

void AnalyticsGameEventManager::Hear(Ears& on) {
  on(PingLayout::EVENT_PING_HISTORY_IS_READY, [](const std::vector<int>& samples) {
    // The largest int leaves the ping without an upper limit.
    SendAverage(Type::MATCH_AVG_PING, samples, std::numeric_limits<int>::max());
  });
  on(FpsLayout::EVENT_FPS_HISTORY_IS_READY,
     [](const std::vector<int>& samples) { SendAverage(Type::MATCH_AVG_FPS, samples, MOST_FRAMES); });
  on(RoomInvitationManager::EVENT_LOBBY_INVITATION_SENT_TO_USER,
     [] { SendCustomEvent(Type::LOBBY_INVITATION_SENT); });
  on(RoomInvitationManager::EVENT_PARTY_INVITATION_SENT_TO_USER,
     [] { SendCustomEvent(Type::PARTY_INVITATION_SENT); });
}

void AnalyticsGameEventManager::SendAverage(const Type* eventType, const std::vector<int>& samples,
                                            int most) {
  if (samples.size() < LEAST_SAMPLES) return;
  // The sum has 64 bits so that long histories don't overflow it. The division drops the fraction:
  // six samples with a sum of 353 give 58. A sum of 400 gives 66, which is sent as 60 for frames.
  const int64_t sum = std::accumulate(samples.begin(), samples.end(), int64_t(0));
  const int average = int(sum / int64_t(samples.size()));
  SendCustomEventWithParams(eventType, {}, float(std::min(average, most)));
}

// ---- Rooms and searches

void AnalyticsGameEventManager::OnLobbyCreated(const Ref<Lobby>& lobby) {
  const GameMode* mode = lobby->GetGameMode();
  // A lobby may have no mode. The parameter is then sent empty instead of being left out.
  SendCustomEventWithParams(Type::LOBBY_CREATED, {{"gameMode", mode ? mode->analyticsKey : ""}});
}

AnalyticsParameters AnalyticsGameEventManager::GetWaitTime() const {
  // Whole seconds: a search begun at 1000 and ended at 1042 gives 42. OnPartyMatchMakingStarted
  // must have run before, or the difference is the whole Unix time.
  return {{"waitTime", ToParameter(DateUtils::GetEpochTimeSec() - mMatchMakingStartTime)}};
}

void AnalyticsGameEventManager::OnPartyMatchMakingStarted() {
  mMatchMakingStartTime = DateUtils::GetEpochTimeSec();
  SendCustomEvent(Type::MATCH_MAKING_STARTED);
}

void AnalyticsGameEventManager::OnPartyMatchMakingCanceled() {
  SendCustomEventWithParams(Type::MATCH_MAKING_CANCELED, GetWaitTime());
}

void AnalyticsGameEventManager::OnPartyMatchFound(const Ref<RankedLobby>&) {
  // The event is sent in either case, but the wait time goes along only while
  // IsPlayingInGameServer holds.
  SendCustomEventWithParams(Type::MATCH_MAKING_MATCH_FOUND,
                            IsPlayingInGameServer() ? GetWaitTime() : AnalyticsParameters());
}

void AnalyticsGameEventManager::OnRankedLobbyMatchMakingIsBroken() {
  SendCustomEvent(Type::MATCH_MAKING_BROKEN);
}
void AnalyticsGameEventManager::OnRankedLobbyMatchFailed() { SendCustomEvent(Type::RANKED_MATCH_FAILED); }

void AnalyticsGameEventManager::OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) {
  // GetZone doesn't ask for public rooms, so their zone can reach a later report only through this
  // field.
  mLastZone = publicRoom->gameServerZone;
}
void AnalyticsGameEventManager::OnLobbyGameServerIsDedicated(const Ref<GameServer>&) {
  // Copies the zone of the lobby while it is still there. With no lobby at all GetZone returns
  // mLastZone itself, and nothing changes.
  mLastZone = GetZone();
}
void AnalyticsGameEventManager::OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>&) {
  mLastZone = GetZone();
}

// ---- Matches

void AnalyticsGameEventManager::OnGameMatchStarting() {
  if (GetMatch()) SendCustomEvent(Type::MATCH_STARTED);
}

void AnalyticsGameEventManager::OnGameMatchFinished(const GameState*, Team winnerTeam,
                                                    const List<Ref<Score>>&) {
  if (!GetMatch()) return;
  // These two come before the check for a team, so they are sent for somebody who only looked on
  // as well.
  if (known.userMetrics) {
    AttributionManager::GetInstance()->SendMatchFinishedEvent(known.userMetrics->totalMatch);
    SendMilestone(Type::MATCH_FINISHED, known.userMetrics->totalMatch, {25, 50, 100, 250, 500, 1000});
  }
  if (!GetMyMatchPlayer() || GetMyMatchPlayer()->team == Team::NONE) return;  // who only looked on
  const MatchOptions& options = *GetMatch()->options;
  // Each of these three may be null, and then an empty text stands in its parameter.
  const MapSize* size = options.GetMapSize();
  const MapMode* mapMode = options.GetMapMode();
  const GameMode* gameMode = options.GetGameMode();
  // Without a ranked lobby the match is reported as not being a bot match.
  const bool isBotMatch = GetRankedLobby() && GetRankedLobby()->IsBotMatch();
  SendCustomEventWithParams(
      Type::MATCH_FINISHED,
      {{"roomType", std::string(GetDescription(GameManager::GetInstance()->GetLastRoomType()))},
       {"mapSize", size ? size->displayName : ""},
       {"mapMode", mapMode ? mapMode->analyticsKey : ""},
       {"gameMode", gameMode ? gameMode->analyticsKey : ""},
       {"matchResult", GetResult(winnerTeam)},
       {"isBotMatch", isBotMatch ? "True" : "False"}});
}

// The score is the most trophies that the player has ever had.
void AnalyticsGameEventManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                                     const Ref<ScoresData>&) {
  if (!GetUser()) return;
  // With 480 trophies and a reward of 30 the sum is 510. It is sent if the highest so far was 500,
  // but not if it was 510 already, since a tie is no new record.
  const int trophies = GetUser()->trophyRoadTrophy + rankedMatchEndData->rewardTrophy;
  if (trophies > GetUser()->maxTrophyRoadTrophy) AnalyticsSdkManager::SendPostScoreEvent(trophies);
}

// ---- The game server

std::string AnalyticsGameEventManager::GetZone() const {
  // The order matters: a lobby goes before a ranked lobby, and the remembered zone serves only
  // when both are gone.
  if (const Ref<Lobby>& lobby = GetLobby()) return lobby->gameServerZone;
  if (const Ref<RankedLobby>& rankedLobby = GetRankedLobby()) return rankedLobby->gameServerZone;
  return mLastZone;
}

std::string AnalyticsGameEventManager::Describe(const GameSocketDisconnectInfo& info) const {
  // The generic category reads the code as an errno value and gives its text.
  return GetZone() + ", reason: " + std::string(GetName(info.reason)) +
         ", socketErrorCode: " + std::generic_category().message(info.socketErrorCode);
}

void AnalyticsGameEventManager::OnGameSocketConnectFail(const GameSocketDisconnectInfo& info) {
  // Phones may cut the connections of an app in the background, so a failure there is not
  // reported.
  if (!IsApplicationInBackground() && IsFailure(info))
    AnalyticsSdkManager::SendWarningEvent("GameSocketConnectFail zone: " + Describe(info));
}

void AnalyticsGameEventManager::OnGameSocketDisconnect(const GameSocketDisconnectInfo& info) {
  // Losing the connection counts as an error only during a match. Once it is finished, or when
  // there is none, nothing is sent.
  const bool isPlaying = GetMatch() && !GetMatch()->IsFinished();
  if (!IsApplicationInBackground() && isPlaying && IsFailure(info))
    AnalyticsSdkManager::SendErrorEvent("GameSocketDisconnect zone:" + Describe(info) +
                                        " internet: " + SystemUtils::GetInternetConnectionType());
}
