#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "engine/clock.h"
#include "features/ads/ad_manager.h"
#include "features/match/end/auto_match_score_table_dialog.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/game_manager.h"
#include "features/match/hud/match_event_text_animation_layout.h"
#include "features/match/hud/score_layout.h"
#include "features/match/match_controller.h"
#include "features/match/pad/vibration_utils.h"
#include "match_sim/match_world.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/records.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "ui/activity_stack_manager.h"
#include "ui/alert_dialog.h"

// How a match goes, whoever decides about it: its states, its clock, and what comes after its end.

// ---- A match on this device

void GameManager::CreateLocalMatch() {
  const Ref<RankedLobby> room = GetRankedLobby();
  const Ref<Player> me = GetMyPlayer();
  if (!me) return LeaveForgottenRoom();
  auto match = std::make_shared<Match>();
  match->options = room->matchOptions;
  match->gamePlayState = GamePlayState::RESUMED;
  match->startCountdown = GetConfig().matchStartCountdownForLocalMatch;
  match->SetGameState(GameState::COUNTDOWN, Team::NONE);
  match->Reset();
  me->team = Team::RED;
  match->matchPlayers.push_back(MatchPlayer::Of(me));
  for (const Ref<Player>& bot : room->GetBotPlayers()) match->matchPlayers.push_back(MatchPlayer::Of(bot));
  ForgetMatchEnd();
  SetMatch(match);
  Tell(&GameListener::OnGameMeJoined, match);
  InvokeDelayedAction(1, {this, &GameManager::DecreaseCountdown});
}

// ---- States

void GameManager::ChangeGameState(const GameState* gameState, Team relatedTeam) {
  const GameState* previous = GetGameState();
  SetGameState(gameState, relatedTeam);
  TellGameState(previous, gameState, relatedTeam);
}

void GameManager::TellGameState(const GameState* previous, const GameState* gameState, Team relatedTeam) {
  if (gameState != GameState::STARTING) CancelDelayedAction({this, &GameManager::DecreaseCountdown});
  if (gameState == GameState::IDLE) {
    known.match->Reset();
  } else if (gameState == GameState::WAITING_TO_START) {
    StartCountdown(GetConfig().matchStartCountdownForPublicMatch);
  } else if (gameState == GameState::COUNTDOWN) {
    StartCountdown(GetConfig().matchStartCountdownForServerMatch);
  } else if (gameState == GameState::STARTING) {
    known.match->Reset();
    Tell(&GameListener::OnGameMatchStarting);
  } else if (gameState == GameState::SANTRA) {
    if (previous == GameState::COUNTDOWN) Tell(&GameListener::OnGameMatchStarting);
    Tell(&GameListener::OnGameSantra, relatedTeam);
  } else if (gameState == GameState::PLAYING) {
    Tell(&GameListener::OnGameMatchPlaying);
  }
  Tell(&GameListener::OnGameStateChanged, previous, gameState, relatedTeam);
}

void GameManager::SetGameState(const GameState* gameState, Team relatedTeam) {
  L::E("GameState: ", gameState->name);
  known.match->SetGameState(gameState, relatedTeam);
  StampClock();
}

void GameManager::Goal(const Ref<Score>& score) {
  const GameState* previous = GetGameState();
  SetGameState(GameState::GOAL, score->scoreTeam);
  TellGoal(previous, score);
}

void GameManager::TellGoal(const GameState* previous, const Ref<Score>& score) {
  VibrationUtils::Goal();
  Tell(&GameListener::OnGameGoal, score);
  Tell(&GameListener::OnGameStateChanged, previous, GameState::GOAL, score->scoreTeam);
}

void GameManager::OnRefereeDecision(const MatchEvent& event) {
  if (!known.match) return;
  L::E("GameState: ", event.gameState->name);
  if (event.gameState == GameState::GOAL) {
    TellGoal(event.previousGameState, known.match->scores.back());
  } else if (event.gameState->IsEndOfMatch()) {
    FinishMatch(event);
  } else {
    TellGameState(event.previousGameState, event.gameState, event.team);
  }
}

// ---- Clocks

void GameManager::StartCountdown(int seconds) {
  known.match->startCountdown = seconds;
  DecreaseCountdown();
}

// For the eye only: the server, or the local referee, begins the match by itself.
void GameManager::DecreaseCountdown() {
  if (!known.match || known.match->startCountdown <= 0) return;
  if (--known.match->startCountdown > 0)
    InvokeDelayedAction(1, {this, &GameManager::DecreaseCountdown}, true);
}

void GameManager::StampClock() { mClock.Stamp(float(Clock::GetTime())); }

void GameManager::SetTime(int seconds) {
  known.match->currentTime = seconds;
  StampClock();
}

// A server goes on until it sends the scores. A referee on this device has his own clock.
void GameManager::UpdateTime() {
  if (!known.match || IsPlayingInLocal() || !mClock.Update(*known.match, float(Clock::GetTime()))) return;
  if (known.match->IsTimeOver() && IsPlayingInGameServer()) known.match->isOvertimed = true;
}

// ---- The end

void GameManager::FinishMatch(const MatchEvent& event) {
  ClientMatchResultData result;
  result.mapTypeId = known.match->options->GetMapType()->id;
  result.scores = known.match->scores;
  result.teamPoints = known.match->teamPoints;
  result.teamRanks = known.match->teamRanks;
  SendMediatorSocketData(result);
  OnMatchOver(event.previousGameState, ScoresData::Of(*known.match), event.team);
}

void GameManager::OnMatchOver(const GameState* previous, const Ref<ScoresData>& scoresData, Team winnerTeam) {
  const GameState* state = scoresData->GetGameState();
  mScoresData = scoresData;
  VibrationUtils::MatchFinished();
  Tell(&GameListener::OnGameMatchFinished, state, winnerTeam, known.match->scores);
  Tell(&GameListener::OnGameStateChanged, previous, state, winnerTeam);
  // The last goal is celebrated first.
  const bool isGoalShown = ScoreLayout::instance && ScoreLayout::instance->IsScoreAnimationActive();
  isGoalShown ? InvokeDelayedAction(2, {this, &GameManager::ShowMatchIsOver}) : ShowMatchIsOver();
  mIsScoresDataReceived = true;
  CheckMatchEnd();
}

void GameManager::ShowMatchIsOver() {
  if (BaseActivity* activity = GetCurrentActivity())
    MatchEventTextAnimationLayout::Show(*activity, GetString(StringKey::GAME_ACTIVITY_MATCH_IS_OVER));
}

void GameManager::ForgetMatchEnd() {
  mScoresData = nullptr;
  mLobbyMatchEndData = nullptr;
  mRankedMatchEndData = nullptr;
  mIsScoresDataReceived = mIsMatchEndDataReceived = false;
}

// Scores and the mediator's account of the match come in either order. Public rooms have no such account.
void GameManager::CheckMatchEnd() {
  const bool isPublic = mLastRoomType == RoomType::PUBLIC;
  if (!mIsScoresDataReceived || !(mIsMatchEndDataReceived || isPublic)) return;
  mIsScoresDataReceived = mIsMatchEndDataReceived = false;
  int delay = GetConfig().showMatchEndDialogDelayForPublic;
  if (mLastRoomType == RoomType::LOBBY) {
    delay = GetConfig().showMatchEndDialogDelayForLobby;
    Tell(&GameListener::OnGameLobbyMatchEnd, mLobbyMatchEndData, mScoresData);
  } else if (mLastRoomType == RoomType::RANKED) {
    delay = GetConfig().showMatchEndDialogDelayForRanked;
    Tell(&GameListener::OnGameRankedMatchEnd, mRankedMatchEndData, mScoresData);
  } else {
    Tell(&GameListener::OnGamePublicRoomMatchEnd, mScoresData);
  }
  InvokeDelayedAction(float(delay), [this, scores = mScoresData] { ShowAdAndMatchEnd(scores); });
}

// With an ad or without one, the match comes to its end.
void GameManager::ShowAdAndMatchEnd(const Ref<ScoresData>& scoresData) {
  if (scoresData != mScoresData) return;  // its room has been left, and there may be another one
  if (mLastRoomType == RoomType::PUBLIC) return ShowMatchEnd(scoresData);
  const Action showEnd = [this, scoresData] { ShowMatchEnd(scoresData); };
  const AdTag adTag = mLastRoomType == RoomType::LOBBY ? AdTag::LOBBY_MATCH_END : AdTag::RANKED_MATCH_END;
  AdManager::GetInstance()->ShowInterstitial(showEnd, showEnd, adTag, false);
}

void GameManager::ShowMatchEnd(const Ref<ScoresData>& scoresData) {
  if (mLastRoomType == RoomType::PUBLIC) {  // whose next match begins here
    if (known.publicRoom && !BaseLayer::IsInputInterceptorLayerAvailable())
      AutoMatchScoreTableDialog::Show(scoresData);
    return;
  }
  if (scoresData != mScoresData) return;  // the match has been forgotten meanwhile
  if (mLastRoomType == RoomType::LOBBY && mLobbyMatchEndData)
    MatchEndDialog::Show(scoresData, mLobbyMatchEndData);
  else if (mLastRoomType == RoomType::RANKED && mRankedMatchEndData)
    MatchEndDialog::Show(scoresData, mRankedMatchEndData);
  InvokeDelayedAction(2, {this, &GameManager::ReturnToMainScreen});
}

void GameManager::ReturnToMainScreen() {
  if (!IsCurrentActivity(ActivityType::MAIN) && !IsCurrentActivity(ActivityType::SPLASH))
    StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
}

void GameManager::OnMatchFailed(bool isCanceled) {
  SetMatch(nullptr);
  Tell(&GameListener::OnGameMatchFailed);
  if (MatchController::instance) MatchController::instance->Destroy();
  DisconnectGameSocket();
  StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
  InvokeDelayedAction(1, [isCanceled] {
    AlertDialog::Show(GetString(isCanceled ? StringKey::GAME_ACTIVITY_LOBBY_MATCH_CANCELED_TITLE
                                           : StringKey::GLOBAL_ERROR_ALERT_TITLE),
                      GetString(isCanceled ? StringKey::GAME_ACTIVITY_LOBBY_MATCH_CANCELED_MESSAGE
                                           : StringKey::GAME_ACTIVITY_MATCH_FAILED_MESSAGE))
        .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_OK));
  });
}
