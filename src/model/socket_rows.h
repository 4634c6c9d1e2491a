#pragma once

// Every message of the three sockets: its name, the id that travels with it and the class it is read into.
// Messages without a body share the base class.

// Declares a table within its class T, like ENUMERATION.
#define MESSAGE_ROW(T, name, id, Class, ...) static const MessageRow<T, struct Class> name;
#define MESSAGE_ROWS(T, LIST)                 \
  LIST(MESSAGE_ROW, T)                        \
  static const std::span<const T* const> ALL; \
  const char* name;

// How the game server's connection carries a message. SEQUENCED drops what arrives after its successor.
enum class DeliveryMethod : int { RELIABLE_ORDERED, RELIABLE_UNORDERED, SEQUENCED, UNRELIABLE };

// To whom the game server passes a message on.
enum class GameSocketAutoBroadcastType : int { NO_BROADCAST = 0, ALL = 1, EXCEPT_ITSELF = 2 };

// Further columns: whether the body is JSON, the delivery (RELIABLE_ORDERED unless told), whether it is
// logged (true unless told) and who else gets it (nobody unless told).
#define GAME_SOCKET_ROWS(V, T)                                                                           \
  V(T, PING, 1, Ping, false, DeliveryMethod::UNRELIABLE, false)                                          \
  V(T, PONG, 2, Pong, false, DeliveryMethod::UNRELIABLE, false)                                          \
  V(T, JOIN_REQUEST, 3, JoinToGameServerRequestData, true)                                               \
  V(T, JOIN_RESPONSE, 4, JoinToGameServerResponseData, true)                                             \
  V(T, PLAYER_JOINED, 5, PlayerJoinedToGameServerData, true)                                             \
  V(T, PLAYER_LEFT, 6, PlayerLeftFromGameServerData, true)                                               \
  V(T, INPUT, 7, PlayerInputData, false, DeliveryMethod::UNRELIABLE, false,                              \
    GameSocketAutoBroadcastType::EXCEPT_ITSELF)                                                          \
  V(T, SNAPSHOT, 8, Snapshot, false, DeliveryMethod::UNRELIABLE, false)                                  \
  V(T, PLAYER_INPUT_BUFFER_SIZE, 9, PlayerInputBufferSizeData, false, DeliveryMethod::UNRELIABLE, false) \
  V(T, GAME_STATE_CHANGED, 10, GameStateChangedData, false)                                              \
  V(T, GOAL, 11, GoalData, true)                                                                         \
  V(T, SCORES, 12, ScoresData, true)                                                                     \
  V(T, SYNC_TIME, 13, SyncTimeData, false, DeliveryMethod::SEQUENCED, false,                             \
    GameSocketAutoBroadcastType::ALL)                                                                    \
  V(T, CHANGE_GAME_PLAY_STATE, 14, ChangeGamePlayStateData, false)                                       \
  V(T, GAME_PLAY_STATE_CHANGED, 15, GamePlayStateChangedData, false)                                     \
  V(T, SHOW_CARD_TO_PLAYER, 16, ShowCardToPlayerData, false)                                             \
  V(T, FINISH_PLAYER_PENALIZATION, 17, FinishPlayerPenalizationData, false)                              \
  V(T, PLAYER_SHOWN_CARD, 18, PlayerShownCardData, false)                                                \
  V(T, PLAYER_PENALIZED, 19, PlayerPenalizedData, false)                                                 \
  V(T, PLAYER_PENALIZATION_FINISHED, 20, PlayerPenalizationFinishedData, false)                          \
  V(T, SHOUT, 21, ShoutData, false, DeliveryMethod::RELIABLE_UNORDERED)                                  \
  V(T, EMOJI, 22, EmojiData, false, DeliveryMethod::RELIABLE_UNORDERED)                                  \
  V(T, SET_PLAYER_AS_SUBSTITUTE, 23, SetPlayerAsSubstituteData, true)                                    \
  V(T, PLAYER_SETTED_AS_SUBSTITUTE, 24, PlayerSettedAsSubstituteData, true)                              \
  V(T, SET_PLAYER_AS_FIELDED, 25, SetPlayerAsFieldedData, true)                                          \
  V(T, PLAYER_SETTED_AS_FIELDED, 26, PlayerSettedAsFieldedData, true)                                    \
  V(T, CHANGE_PLAYER_TEAM, 27, ChangePlayerTeamData, true)                                               \
  V(T, PLAYER_TEAM_CHANGED, 28, PlayerTeamChangedData, true)                                             \
  V(T, MAP_SIZE_CHANGED, 29, MapSizeChangedData, true)                                                   \
  V(T, WIN_STREAKS_UPDATED, 30, WinStreaksUpdatedData, true)                                             \
  V(T, GOAL_EMOJI, 31, GoalEmojiData, false, DeliveryMethod::RELIABLE_UNORDERED)                         \
  V(T, MATCH_TEST_PANEL, 32, MatchTestPanelData, true, DeliveryMethod::RELIABLE_UNORDERED)               \
  V(T, UPDATE_PLAYER_POWER, 33, UpdatePlayerPowerData, true, DeliveryMethod::RELIABLE_UNORDERED)         \
  V(T, PLAYER_POWER_UPDATED, 34, PlayerPowerUpdatedData, true, DeliveryMethod::RELIABLE_UNORDERED)       \
  V(T, SET_TIME_SCALE, 35, SetTimeScaleData, true, DeliveryMethod::RELIABLE_UNORDERED)                   \
  V(T, GOAL_TEAM_CHANGED, 36, GoalTeamChangedData, true, DeliveryMethod::RELIABLE_UNORDERED)

// A last column is the name in the log where it differs.
#define MEDIATOR_SOCKET_ROWS(V, T)                                                                           \
  V(T, UNDEFINED, -1, BaseMediatorSocketData)                                                                \
  V(T, ERROR, 9999, MediatorSocketErrorData)                                                                 \
  V(T, JOIN_MEDIATOR_REQUEST, 1, JoinMediatorRequestData)                                                    \
  V(T, LOBBY_INVITATION_RECEIVED, 2, LobbyInvitationReceivedData)                                            \
  V(T, ANSWER_TO_LOBBY_INVITATION, 3, AnswerToLobbyInvitationData)                                           \
  V(T, GET_MY_LOBBY_INVITATION_REQUEST, 4, BaseMediatorSocketData)                                           \
  V(T, GET_MY_LOBBY_INVITATION_RESPONSE, 5, GetMyLobbyInvitationsResponseData)                               \
  V(T, PARTY_INVITATION_RECEIVED, 6, PartyInvitationReceivedData)                                            \
  V(T, ANSWER_TO_PARTY_INVITATION, 7, AnswerToPartyInvitationData)                                           \
  V(T, GET_MY_PARTY_INVITATION_REQUEST, 8, BaseMediatorSocketData)                                           \
  V(T, GET_MY_PARTY_INVITATION_RESPONSE, 9, GetMyPartyInvitationsResponseData)                               \
  V(T, GET_MY_ACTIVE_LOBBY_REQUEST, 10, BaseMediatorSocketData)                                              \
  V(T, GET_MY_ACTIVE_LOBBY_RESPONSE, 11, GetMyActiveLobbyResponseData)                                       \
  V(T, UPDATE_PLAYER, 12, UpdatePlayerData)                                                                  \
  V(T, PLAYER_SOCKET_DATA_UPDATED, 13, PlayerSocketDataUpdated)                                              \
  V(T, OWNER_REMOVED_CLUB, 14, OwnerRemovedClubData)                                                         \
  V(T, PLAYER_SENT_FRIEND_REQUEST, 15, PlayerSentFriendRequestData)                                          \
  V(T, PLAYER_SENT_CLUB_INVITATION, 16, PlayerSendClubInvitationData)                                        \
  V(T, CLUB_OWNER_SENT_MAIL, 17, BaseMediatorSocketData)                                                     \
  V(T, ADMIN_KICKED_PLAYER_FROM_CLUB, 18, AdminKickedPlayerFromClubData)                                     \
  V(T, INIT_CONFIG_CHANGED, 19, InitConfigChangedData)                                                       \
  V(T, GET_ONLINE_COUNT_REQUEST, 20, BaseMediatorSocketData)                                                 \
  V(T, GET_ONLINE_COUNT_RESPONSE, 21, GetOnlineCountResponseData)                                            \
  V(T, CONFIG_UPDATED, 22, BaseMediatorSocketData)                                                           \
  V(T, CHANGE_PLAYER_BAN_TYPE, 23, ChangePlayerBanTypeData)                                                  \
  V(T, PLAYER_BAN_TYPE_CHANGED, 24, PlayerBanTypeChangedData)                                                \
  V(T, SET_PLAYER_ZONE_PING_RESULTS, 26, SetPlayerZonePingResultsData)                                       \
  V(T, NEW_ZONE_ACTIVATED, 27, NewZoneActivatedData)                                                         \
  V(T, ZONE_DEACTIVATED, 28, ZoneDeactivatedData)                                                            \
  V(T, LIVE_STREAM_UPDATED, 30, LiveStreamUpdatedData)                                                       \
  V(T, CLIENT_MATCH_RESULT, 31, ClientMatchResultData)                                                       \
  V(T, PLAYER_POWER_CONFIG_UPDATED, 32, BaseMediatorSocketData)                                              \
  V(T, CHARACTER_DATA_UPDATED, 33, BaseMediatorSocketData)                                                   \
  V(T, GET_DAILY_LEADERBOARDS_REQUEST, 34, BaseMediatorSocketData)                                           \
  V(T, GET_DAILY_LEADERBOARDS_RESPONSE, 35, GetDailyLeaderboardsResponse)                                    \
  V(T, JOIN_MEDIATOR_RESPONSE, 36, BaseMediatorSocketData)                                                   \
  V(T, GET_LOBBIES_REQUEST, 100, GetLobbiesRequestData)                                                      \
  V(T, GET_LOBBIES_RESPONSE, 101, GetLobbiesResponseData)                                                    \
  V(T, CREATE_LOBBY_REQUEST, 104, CreateLobbyRequestData)                                                    \
  V(T, CREATE_LOBBY_RESPONSE, 105, CreateLobbyResponseData)                                                  \
  V(T, JOIN_LOBBY_REQUEST, 106, JoinLobbyRequestData)                                                        \
  V(T, JOIN_LOBBY_RESPONSE, 107, JoinLobbyResponseData)                                                      \
  V(T, FIND_QUICK_LOBBY, 108, BaseMediatorSocketData)                                                        \
  V(T, PLAYER_JOINED_TO_LOBBY, 200, PlayerJoinedToLobbyData)                                                 \
  V(T, LEAVE_FROM_LOBBY_REQUEST, 201, BaseMediatorSocketData)                                                \
  V(T, LEAVE_FROM_LOBBY_RESPONSE, 202, LeaveFromLobbyResponseData)                                           \
  V(T, PLAYER_LEFT_FROM_LOBBY, 203, PlayerLeftFromLobbyData)                                                 \
  V(T, CHANGE_TEAM, 204, ChangeTeamData)                                                                     \
  V(T, TEAM_CHANGED, 205, TeamChangedData)                                                                   \
  V(T, KICK_PLAYER_FROM_LOBBY, 206, KickPlayerFromLobbyData)                                                 \
  V(T, PLAYER_KICKED_FROM_LOBBY, 207, PlayerKickedFromLobbyData)                                             \
  V(T, CHANGE_LOBBY_SETTINGS, 208, ChangeLobbySettingsData)                                                  \
  V(T, LOBBY_SETTINGS_CHANGED, 209, LobbySettingsChangedData)                                                \
  V(T, SEND_LOBBY_INVITATION, 210, SendLobbyInvitationData)                                                  \
  V(T, PLAYER_SETTED_READY_FOR_LOBBY_MATCH, 211, PlayerSettedReadyForLobbyMatchData)                         \
  V(T, PLAYER_SETTED_UNREADY_FOR_LOBBY_MATCH, 212, PlayerSettedUnreadyForLobbyMatchData)                     \
  V(T, GET_ZONES_REQUEST, 213, BaseMediatorSocketData)                                                       \
  V(T, GET_ZONES_RESPONSE, 214, GetZonesResponseData)                                                        \
  V(T, CHANGE_LOBBY_ZONE, 215, ChangeLobbyZoneData)                                                          \
  V(T, LOBBY_ZONE_CHANGED, 216, LobbyZoneChangedData)                                                        \
  V(T, INSUFFICIENT_ENERGY, 217, BaseMediatorSocketData)                                                     \
  V(T, SET_LOBBY_PLAYER_REFEREE, 218, SetLobbyPlayerRefereeData)                                             \
  V(T, LOBBY_PLAYER_REFEREE_CHANGED, 219, LobbyPlayerRefereeSettedData)                                      \
  V(T, ALL_PLAYERS_SETTED_UNREADY_FOR_LOBBY_MATCH, 220, BaseMediatorSocketData)                              \
  V(T, CANCEL_LOBBY_MATCH, 221, BaseMediatorSocketData)                                                      \
  V(T, LOBBY_MATCH_CANCELED, 222, BaseMediatorSocketData)                                                    \
  V(T, SET_LOBBY_PLAYER_SUBSTITUDE, 223, SetLobbyPlayerSubstitudeData)                                       \
  V(T, LOBBY_PLAYER_SUBSTITUTE_SETTED, 224, LobbyPlayerSubstituteSettedData)                                 \
  V(T, START_LOBBY_MATCH, 225, StartLobbyMatchData)                                                          \
  V(T, LOBBY_MATCH_STARTING, 300, BaseMediatorSocketData)                                                    \
  V(T, LOBBY_MATCH_STARTING_CANCELED, 301, BaseMediatorSocketData)                                           \
  V(T, GAME_SERVER_IS_DEDICATED_FOR_LOBBY, 302, GameServerIsDedicatedForLobbyData)                           \
  V(T, GAME_SERVER_IS_RELEASED_FROM_LOBBY, 303, BaseMediatorSocketData)                                      \
  V(T, LOBBY_PLAYER_CONNECTED_TO_GAME_SERVER, 304, BaseMediatorSocketData)                                   \
  V(T, LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER, 305, BaseMediatorSocketData)                           \
  V(T, LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER, 306, LobbyAllPlayersConnectedToGameServerData)            \
  V(T, LOBBY_SOME_PLAYERS_COULD_NOT_CONNECTED_TO_GAME_SERVER, 307,                                           \
    LobbySomePlayersCouldNotConnectToGameServerData)                                                         \
  V(T, LOBBY_MATCH_FAILED, 308, BaseMediatorSocketData)                                                      \
  V(T, LOBBY_MATCH_END, 309, LobbyMatchEndData)                                                              \
  V(T, LOBBY_MATCH_STARTING_FAILED, 310, LobbyMatchStartingFailedData)                                       \
  V(T, PLAYER_JOINED_TO_PARTY, 403, PlayerJoinedToPartyData)                                                 \
  V(T, LEAVE_FROM_PARTY_REQUEST, 404, BaseMediatorSocketData)                                                \
  V(T, LEAVE_FROM_PARTY_RESPONSE, 405, LeaveFromPartyResponseData)                                           \
  V(T, PLAYER_LEFT_FROM_PARTY, 406, PlayerLeftFromPartyData)                                                 \
  V(T, KICK_PLAYER_FROM_PARTY, 407, KickPlayerFromPartyData)                                                 \
  V(T, PLAYER_KICKED_FROM_PARTY, 408, PlayerKickedFromPartyData)                                             \
  V(T, SEND_PARTY_INVITATION, 409, SendPartyInvitationData)                                                  \
  V(T, PLAYER_SETTED_READY_FOR_PARTY, 410, PlayerSettedReadyForPartyData)                                    \
  V(T, PLAYER_SETTED_UNREADY_FOR_PARTY, 411, PlayerSettedUnreadyForPartyData)                                \
  V(T, PARTY_MATCH_MAKING_STARTED, 412, BaseMediatorSocketData)                                              \
  V(T, PARTY_MATCH_MAKING_CANCELED, 413, BaseMediatorSocketData)                                             \
  V(T, PARTY_MATCH_FOUND, 414, PartyMatchFoundData)                                                          \
  V(T, ALL_PLAYERS_SETTED_UNREADY_FOR_PARTY, 416, BaseMediatorSocketData)                                    \
  V(T, GET_PARTIES_REQUEST, 419, GetPartiesRequestData)                                                      \
  V(T, GET_PARTIES_RESPONSE, 420, GetPartiesResponseData)                                                    \
  V(T, CREATE_PARTY_REQUEST, 421, CreatePartyRequestData)                                                    \
  V(T, CREATE_PARTY_RESPONSE, 422, CreatePartyResponseData)                                                  \
  V(T, JOIN_PARTY_REQUEST, 423, JoinPartyRequestData)                                                        \
  V(T, JOIN_PARTY_RESPONSE, 424, JoinPartyResponseData)                                                      \
  V(T, FIND_QUICK_PARTY, 427, BaseMediatorSocketData)                                                        \
  V(T, GAME_SERVER_IS_DEDICATED_FOR_RANKED_LOBBY, 500, GameServerIsDedicatedForRankedLobbyData)              \
  V(T, GAME_SERVER_IS_RELEASED_FROM_RANKED_LOBBY, 501, BaseMediatorSocketData)                               \
  V(T, RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER, 502, BaseMediatorSocketData)                               \
  V(T, RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER, 503, BaseMediatorSocketData)                    \
  V(T, RANKED_LOBBY_MATCH_MAKING_BROKEN, 504, BaseMediatorSocketData, "RANKED_LOBBY_MATCH_MAKING_IS_BROKEN") \
  V(T, RANKED_LOBBY_ALL_PLAYERS_CONNECTED_TO_GAME_SERVER, 505,                                               \
    RankedLobbyAllPlayersConnectedToGameServerData)                                                          \
  V(T, RANKED_LOBBY_SOME_PLAYERS_COULD_NOT_CONNECT_TO_GAME_SERVER, 506,                                      \
    RankedLobbySomePlayersCouldNotConnectToGameServerData)                                                   \
  V(T, RANKED_LOBBY_MATCH_FAILED, 507, BaseMediatorSocketData)                                               \
  V(T, RANKED_LOBBY_MATCH_END, 508, RankedMatchEndData)                                                      \
  V(T, GET_PUBLIC_ROOMS_REQUEST, 600, GetPublicRoomsRequestData)                                             \
  V(T, GET_PUBLIC_ROOMS_RESPONSE, 601, GetPublicRoomsResponseData)                                           \
  V(T, JOIN_PUBLIC_ROOM_REQUEST, 602, JoinPublicRoomRequestData)                                             \
  V(T, JOIN_PUBLIC_ROOM_RESPONSE, 603, JoinPublicRoomResponseData)                                           \
  V(T, PUBLIC_ROOM_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER, 604, BaseMediatorSocketData)                     \
  V(T, PUBLIC_ROOM_CLOSED, 605, BaseMediatorSocketData)                                                      \
  V(T, LEAVE_FROM_PUBLIC_ROOM_REQUEST, 606, BaseMediatorSocketData)                                          \
  V(T, LEAVE_FROM_PUBLIC_ROOM_RESPONSE, 607, LeaveFromPublicRoomResponseData)                                \
  V(T, PLAYER_JOINED_TO_PUBLIC_ROOM, 608, PlayerJoinedToPublicRoomData)                                      \
  V(T, PLAYER_LEFT_FROM_PUBLIC_ROOM, 609, PlayerLeftFromPublicRoomData)                                      \
  V(T, FIND_QUICK_PUBLIC_ROOM, 610, BaseMediatorSocketData)

#define CHAT_SOCKET_ROWS(V, T)                                                         \
  V(T, UNDEFINED, -1, BaseChatSocketData)                                              \
  V(T, ERROR, 9999, ChatSocketErrorData)                                               \
  V(T, JOIN_LOBBY_CHAT_ROOM, 1, JoinLobbyChatRoomData)                                 \
  V(T, LEAVE_LOBBY_CHAT_ROOM, 3, BaseChatSocketData)                                   \
  V(T, KICK_PLAYER_FROM_LOBBY_CHAT_ROOM, 5, KickPlayerLobbyChatRoomData)               \
  V(T, SEND_LOBBY_CHAT_MESSAGE, 7, SendLobbyChatMessageData)                           \
  V(T, LOBBY_CHAT_MESSAGE_RECEIVED, 8, ChatMessageReceivedData)                        \
  V(T, JOIN_GLOBAL_CHAT_ROOM_REQUEST, 9, JoinGlobalChatRoomRequestData)                \
  V(T, JOIN_GLOBAL_CHAT_ROOM_RESPONSE, 10, JoinGlobalChatRoomResponseData)             \
  V(T, LEAVE_GLOBAL_CHAT_ROOM, 11, BaseChatSocketData)                                 \
  V(T, SEND_GLOBAL_CHAT_ROOM_MESSAGE, 12, SendGlobalChatMessageData)                   \
  V(T, GLOBAL_CHAT_MESSAGE_RECEIVED, 13, ChatMessageReceivedData)                      \
  V(T, JOIN_CLUB_CHAT_ROOM, 14, JoinClubChatRoomData)                                  \
  V(T, PLAYER_JOINED_TO_CLUB_CHAT_ROOM, 15, PlayerJoinedClubChatRoomData)              \
  V(T, LEAVE_CLUB_CHAT_ROOM, 16, LeaveFromClubChatRoomData)                            \
  V(T, PLAYER_LEFT_FROM_CLUB_CHAT_ROOM, 17, PlayerLeftClubChatRoomData)                \
  V(T, KICK_PLAYER_FROM_CLUB_CHAT_ROOM, 18, KickPlayerClubChatRoomData)                \
  V(T, PLAYER_KICKED_FROM_CLUB_CHAT_ROOM, 19, PlayerKickedFromClubChatRoomData)        \
  V(T, SEND_CLUB_CHAT_ROOM_MESSAGE, 20, SendClubChatMessageData)                       \
  V(T, CLUB_CHAT_MESSAGE_RECEIVED, 21, ChatMessageReceivedData)                        \
  V(T, JOIN_SOCKET_DATA, 22, JoinChatSocketData)                                       \
  V(T, JOIN_PARTY_CHAT_ROOM, 23, JoinPartyChatRoomData)                                \
  V(T, LEAVE_PARTY_CHAT_ROOM, 25, LeaveFromPartyChatRoomData)                          \
  V(T, KICK_PLAYER_FROM_PARTY_CHAT_ROOM, 27, KickPlayerPartyChatRoomData)              \
  V(T, SEND_PARTY_CHAT_MESSAGE, 29, SendPartyChatMessageData)                          \
  V(T, PARTY_CHAT_MESSAGE_RECEIVED, 30, ChatMessageReceivedData)                       \
  V(T, JOIN_CLUB, 31, JoinClubData)                                                    \
  V(T, PLAYER_JOINED_TO_CLUB, 32, PlayerJoinedClubData)                                \
  V(T, LEAVE_FROM_CLUB, 33, LeaveClubData)                                             \
  V(T, PLAYER_LEFT_FROM_CLUB, 34, PlayerLeftClubData)                                  \
  V(T, UPDATE_PLAYER, 35, UpdatePlayerChatData)                                        \
  V(T, JOIN_RANKED_LOBBY_CHAT_ROOM, 36, JoinRankedLobbyChatRoomData)                   \
  V(T, LEAVE_RANKED_LOBBY_CHAT_ROOM, 38, BaseChatSocketData)                           \
  V(T, SEND_RANKED_LOBBY_CHAT_MESSAGE, 40, SendRankedLobbyChatMessage)                 \
  V(T, RANKED_LOBBY_CHAT_MESSAGE_RECEIVED, 41, ChatMessageReceivedData,                \
    "RECEIVE_RANKED_LOBBY_CHAT_ROOM_MESSAGE")                                          \
  V(T, JOIN_COMMUNITY_CHAT_ROOM, 42, JoinCommunityChatRoomData)                        \
  V(T, LEAVE_COMMUNITY_CHAT_ROOM, 43, LeaveCommunityChatRoomData)                      \
  V(T, SEND_COMMUNITY_MESSAGE, 44, SendCommunityMessageData)                           \
  V(T, COMMUNITY_CHAT_MESSAGE_RECEIVED, 45, CommunityChatMessageReceivedData)          \
  V(T, CHANGE_TYPING_STATUS, 46, ChangeTypingStatusData)                               \
  V(T, TYPING_STATUS_CHANGED, 47, TypingStatusChangedData)                             \
  V(T, JOIN_PUBLIC_CHAT_ROOM, 48, JoinPublicChatRoomData, "JOIN_PUBLIC_ROOM")          \
  V(T, LEAVE_PUBLIC_ROOM, 49, BaseChatSocketData)                                      \
  V(T, SEND_PUBLIC_CHAT_MESSAGE, 50, SendPublicChatMessageData)                        \
  V(T, PUBLIC_CHAT_MESSAGE_RECEIVED, 51, ChatMessageReceivedData)                      \
  V(T, CHANGE_USER_MUTE_TYPE, 52, ChangeUserMuteTypeData, "CHANGE_PLAYER_MUTE_TYPE")   \
  V(T, USER_MUTE_TYPE_CHANGED, 53, UserMuteTypeChangedData, "CHANGE_PLAYER_MUTE_TYPE") \
  V(T, JOIN_COUNTRY_CHAT, 54, JoinCountryChatData)                                     \
  V(T, LEAVE_COUNTRY_CHAT, 55, BaseChatSocketData)                                     \
  V(T, SEND_COUNTRY_CHAT_MESSAGE, 56, SendCountryChatMessageData)                      \
  V(T, COUNTRY_CHAT_MESSAGE_RECEIVED, 57, ChatMessageReceivedData)                     \
  V(T, REPORT_CHAT_MESSAGE, 58, ReportChatMessageData)
