#include "features/match/game_manager.h"
#include "features/start/config_manager.h"
#include "features/start/network_error_dialog.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/public_room_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "net/game_socket_manager.h"

// What game server and mediator tell of the match: who takes part, how it goes, and that it is gone.

namespace {

template <class T>
const T* As(const Record& message) {
  return dynamic_cast<const T*>(&message);
}

}  // namespace

// ---- Joining

void GameManager::JoinToGameServer() {
  const Ref<Player> me = GetMyPlayer();
  if (!me) return LeaveForgottenRoom();
  ForgetMatchEnd();
  JoinToGameServerRequestData request;
  request.playerId = GetMyPlayerId();
  request.username = GetUser()->username;
  request.playerPower = me->GetPlayerPower();
  request.team = me->team;
  request.isSubstitude = me->isSubstitute;
  SendGameSocketData(request);
}

// The servers know of a room that I am not in: only a new start brings both sides together.
void GameManager::LeaveForgottenRoom() {
  DisconnectMediatorSocket();
  DisconnectGameSocket();
  RestartApp();
}

void GameManager::HandleJoinResponse(const Ref<Match>& match) {
  SetMatch(match);
  for (const Ref<MatchPlayer>& matchPlayer : match->matchPlayers) {
    matchPlayer->player = GetPlayerById(matchPlayer->id);
    if (matchPlayer->player) matchPlayer->player->team = matchPlayer->team;
  }
  std::erase_if(match->matchPlayers,
                [](const Ref<MatchPlayer>& matchPlayer) { return !matchPlayer->player; });
  ForgetMatchEnd();
  const GameState* state = match->GetGameState();
  if (state == GameState::COUNTDOWN || state == GameState::WAITING_TO_START || state == GameState::STARTING)
    DecreaseCountdown();
  Tell(&GameListener::OnGameMeJoined, match);
}

// ---- From the game server

void GameManager::OnGameSocketDataReceive(const GameSocketDataType*, const Ref<Record>& baseData) {
  if (auto* joined = As<JoinToGameServerResponseData>(*baseData)) return HandleJoinResponse(joined->match);
  if (!known.match) return;
  HandleCourseMessage(baseData);
  HandleRosterMessage(*baseData);
}

void GameManager::HandleCourseMessage(const Ref<Record>& message) {
  if (auto* changed = As<GameStateChangedData>(*message)) {
    known.match->currentTime = changed->currentTime;
    ChangeGameState(changed->GetGameState(), changed->relatedTeam);
  } else if (auto* goal = As<GoalData>(*message)) {
    known.match->AddScore(goal->score, {GetConfig().ffaPointsForScorer, GetConfig().ffaPointsForOther});
    SetTime(goal->currentTime);
    Goal(goal->score);
  } else if (auto* scores = As<ScoresData>(*message)) {
    known.match->scores = scores->scores;
    known.match->refereeCards = scores->refereeCards;
    SetTime(scores->currentTime);
    const GameState* previous = GetGameState();
    SetGameState(scores->GetGameState(), scores->GetWinnerTeam());
    OnMatchOver(previous, std::static_pointer_cast<ScoresData>(message), scores->GetWinnerTeam());
  } else if (auto* time = As<SyncTimeData>(*message)) {
    SetTime(time->currentTime);
  } else if (auto* play = As<GamePlayStateChangedData>(*message)) {
    L::E("GamePlayState: ", GetName(play->gamePlayState));
    known.match->gamePlayState = play->gamePlayState;
    Tell(&GameListener::OnGamePlayStateChanged, play->gamePlayState);
  } else if (auto* map = As<MapSizeChangedData>(*message)) {
    known.match->options->mapSizeId = map->mapSizeId;
    if (map->matchTime) known.match->options->time = *map->matchTime;
    if (map->isResetMatch) known.match->Reset();
    Tell(&GameListener::OnGameMapSizeChanged, known.match->options->GetMapSize());
  } else if (auto* streak = As<WinStreaksUpdatedData>(*message)) {
    known.match->winStreakTeam = streak->winStreakTeam;
    known.match->winStreakCount = streak->winStreakCount;
    Tell(&GameListener::OnGameWinStreaksUpdated, streak->winStreakTeam, streak->winStreakCount);
  } else if (auto* owner = As<GoalTeamChangedData>(*message)) {
    known.match->SetGoalTeam(owner->goalId, owner->team);
    Tell(&GameListener::OnGameGoalTeamChanged, owner->goalId, owner->team);
  }
}

// Of those who aren't in the room yet, only cards and their leaving are told.
void GameManager::HandleRosterMessage(const Record& message) {
  auto change = [this](int playerId, void (GameListener::*hook)(const Ref<MatchPlayer>&), auto&& apply) {
    const Ref<MatchPlayer> player = known.match->GetMatchPlayerById(playerId);
    if (!player || !player->player) return;
    apply(*player);
    Tell(hook, player);
  };
  if (auto* joined = As<PlayerJoinedToGameServerData>(message)) {
    HandlePlayerJoined(joined->matchPlayer);
  } else if (auto* left = As<PlayerLeftFromGameServerData>(message)) {
    const Ref<MatchPlayer> player = known.match->GetMatchPlayerById(left->playerId);
    if (!player) return;
    std::erase(known.match->matchPlayers, player);
    Tell(&GameListener::OnGamePlayerLeft, player, left->isKicked);
  } else if (auto* card = As<PlayerShownCardData>(message)) {
    const Ref<MatchPlayer> player = known.match->GetMatchPlayerById(card->playerId);
    if (!player) return;
    player->isShownYellowCard = !card->isRedCard;
    player->isPenalized |= card->isRedCard;
    Tell(&GameListener::OnGamePlayerShownCard, player, card->isRedCard);
  } else if (auto* penalty = As<PlayerPenalizedData>(message)) {
    change(penalty->playerId, &GameListener::OnGamePlayerPenalized, [&](MatchPlayer& player) {
      player.isPenalized = true;
      player.penalizedTime = penalty->penalizedTime;
    });
  } else if (auto* pardon = As<PlayerPenalizationFinishedData>(message)) {
    change(pardon->playerId, &GameListener::OnGamePlayerPenalizationFinished,
           [](MatchPlayer& player) { player.isPenalized = false; });
  } else if (auto* off = As<PlayerSettedAsSubstituteData>(message)) {
    change(off->playerId, &GameListener::OnGamePlayerSettedAsSubstitute,
           [](MatchPlayer& player) { player.isSubstitute = true; });
  } else if (auto* on = As<PlayerSettedAsFieldedData>(message)) {
    change(on->playerId, &GameListener::OnGamePlayerSettedAsFielded,
           [](MatchPlayer& player) { player.isSubstitute = false; });
  } else if (auto* side = As<PlayerTeamChangedData>(message)) {
    const Ref<MatchPlayer> player = known.match->GetMatchPlayerById(side->playerId);
    if (!player) return;
    player->team = side->team;
    if (!player->player) return;
    player->player->team = side->team;
    Tell(&GameListener::OnGamePlayerTeamChanged, player);
  }
}

void GameManager::HandlePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  if (known.match->GetMatchPlayerById(matchPlayer->id)) return;
  known.match->matchPlayers.push_back(matchPlayer);
  matchPlayer->player = GetPlayerById(matchPlayer->id);
  if (matchPlayer->player) Tell(&GameListener::OnGamePlayerJoined, matchPlayer);
}

void GameManager::JoinPlayerIfWaiting(const Ref<Player>& player) {
  const Ref<MatchPlayer> waiting = known.match ? known.match->GetMatchPlayerById(player->id) : nullptr;
  if (!waiting || waiting->player) return;
  waiting->player = player;
  player->team = waiting->team;
  Tell(&GameListener::OnGamePlayerJoined, waiting);
}

// ---- To the game server

void GameManager::ChangeGamePlayState(GamePlayState gamePlayState) {
  ChangeGamePlayStateData request;
  request.gamePlayState = gamePlayState;
  SendGameSocketData(request);
}

void GameManager::ChangePlayerTeam(const Player& player, Team team) {
  ChangePlayerTeamData request;
  request.playerId = player.id;
  request.team = team;
  SendGameSocketData(request);
}

// ---- From the mediator

void GameManager::OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                              const Ref<BaseMediatorSocketData>& baseData) {
  using Type = MediatorSocketDataType;
  auto isMe = [](int playerId) { return GetPublicRoom() && playerId == GetMyPlayerId(); };
  if (dataType == Type::LOBBY_MATCH_FAILED || dataType == Type::RANKED_LOBBY_MATCH_FAILED) {
    OnMatchFailed(false);
  } else if (dataType == Type::LOBBY_MATCH_CANCELED) {
    OnMatchFailed(true);
  } else if (dataType == Type::LOBBY_MATCH_END) {
    mLobbyMatchEndData = std::static_pointer_cast<LobbyMatchEndData>(baseData);
    mIsMatchEndDataReceived = true;
    CheckMatchEnd();
  } else if (dataType == Type::RANKED_LOBBY_MATCH_END) {
    mRankedMatchEndData = std::static_pointer_cast<RankedMatchEndData>(baseData);
    mIsMatchEndDataReceived = true;
    CheckMatchEnd();
  } else if (dataType == Type::GET_MY_ACTIVE_LOBBY_RESPONSE || dataType == Type::PUBLIC_ROOM_CLOSED) {
    SetMatch(nullptr);
  } else if (dataType == Type::PLAYER_LEFT_FROM_PUBLIC_ROOM) {
    if (isMe(static_cast<const PlayerLeftFromPublicRoomData&>(*baseData).playerId)) SetMatch(nullptr);
  } else if (dataType == Type::PLAYER_BAN_TYPE_CHANGED) {
    if (isMe(static_cast<const PlayerBanTypeChangedData&>(*baseData).userId)) SetMatch(nullptr);
  }
}

// ---- Lost connections

void GameManager::OnMediatorSocketDisconnect(bool) { DisconnectGameSocket(); }

void GameManager::OnGameSocketDisconnect(const GameSocketDisconnectInfo&) { OnGameServerLost(); }

// The mediator may still say why: then there is another message for it.
void GameManager::OnGameServerLost() {
  InvokeDelayedAction(GAME_SOCKET_DISCONNECT_ALERT_DELAY, {this, &GameManager::ShowGameServerLost}, true);
}

// A server that has been silent for a minute is given up without a call.
void GameManager::WatchGameServer() {
  const bool isThere = GameSocketManager::GetInstance()->IsConnected();
  if (std::exchange(mIsGameServerThere, isThere) && !isThere && IsPlayingInGameServer()) OnGameServerLost();
}

void GameManager::ShowGameServerLost() {
  if (!known.match || known.match->IsFinished()) return;
  NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_GAME_SOCKET_DISCONNECT_DURING_MATCH);
  DisconnectMediatorSocket();
  DisconnectChatSocket();
}
