/*
 * Lists the custom lobby messages in RECORD_TABLE and reads the values that some of them carry as
 * text. The number accessors all go through ToInt(), so they treat odd input alike.
 */
#include "model/rooms/lobby_messages.h"

#include <strings.h>

#include <charconv>

#include "model/account/user_records.h"
#include "model/match/types.h"
#include "model/record_table.h"
#include "model/rooms/records.h"

RECORD_TABLE(GetLobbiesRequestData, GetLobbiesResponseData, CreateLobbyRequestData, CreateLobbyResponseData,
             JoinLobbyRequestData, JoinLobbyResponseData, PlayerJoinedToLobbyData, LeaveFromLobbyResponseData,
             PlayerLeftFromLobbyData, ChangeTeamData, TeamChangedData, KickPlayerFromLobbyData,
             PlayerKickedFromLobbyData, ChangeLobbySettingsData, LobbySettingsChangedData,
             SendLobbyInvitationData, PlayerSettedReadyForLobbyMatchData,
             PlayerSettedUnreadyForLobbyMatchData, ChangeLobbyZoneData, LobbyZoneChangedData,
             SetLobbyPlayerRefereeData, LobbyPlayerRefereeSettedData, SetLobbyPlayerSubstitudeData,
             LobbyPlayerSubstituteSettedData, StartLobbyMatchData)

namespace {

int ToInt(const Text& text) {
  int value = 0;
  // from_chars leaves value at 0 when no digits lead the text or the number does not fit an int.
  // It stops at the first other character, so "12abc" gives 12, while " 12" gives 0 because
  // leading spaces are not skipped.
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

}  // namespace

int LobbySettingsChangedData::MapSizeId() const { return ToInt(mapSizeId); }
int LobbySettingsChangedData::MapModeId() const { return ToInt(mapModeId); }
int LobbySettingsChangedData::GameModeId() const { return ToInt(gameModeId); }
int LobbySettingsChangedData::MaxPlayerCount() const { return ToInt(maxPlayerCount); }
int LobbySettingsChangedData::Time() const { return ToInt(time); }

int LobbyPlayerRefereeSettedData::PlayerId() const { return ToInt(playerId); }

bool LobbySettingsChangedData::IsGoldenGoalEnable() const {
  // Letter case is ignored, so "True" matches as well as "true". Other texts, "1" among them,
  // count as false.
  return strcasecmp(isGoldenGoalEnable.c_str(), "true") == 0;
}
