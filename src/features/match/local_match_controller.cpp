#include "features/match/local_match_controller.h"

#include "engine/clock.h"
#include "features/match/game_manager.h"
#include "features/match/local_tick.h"
#include "features/match/pitch/ball_controller.h"
#include "model/known.h"

REGISTER(LocalMatchController, BaseController);

namespace {

float Now() { return float(Clock::GetTime()); }

}  // namespace

void LocalMatchController::OnStart() {
  BaseController::OnStart();
  MapController& map = *MapController::instance;
  mMatch = GetMatch();
  mReferee.emplace(*mMatch, *map.GetWorld(), *GameManager::GetInstance());
  mLineJudge.emplace(*mMatch, *map.GetWorld(), BallInteractionController::instance->GetOwnership(),
                     *mReferee);
  map.GetMatchEventListeners().Add(*this);
  mReferee->Start(Now());
}

bool LocalMatchController::IsRunning() const { return GetMatch() == mMatch; }

void LocalMatchController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  if (!IsRunning() || GetGamePlayState() != GamePlayState::RESUMED) return;
  RunLocalTick();
  mLineJudge->Update();
}

void LocalMatchController::OnUpdate() {
  BaseController::OnUpdate();
  if (IsRunning()) mReferee->Update(Now());
}

void LocalMatchController::OnMatchEvent(const MatchEvent& event) {
  mLineJudge->OnMatchEvent(event, Now());
  mReferee->OnMatchEvent(event);
}
