#include "features/match/local_match_controller.h"

#include "features/match/pitch/map_controller.h"
#include "model/known.h"

REGISTER(LocalMatchController, BaseController);

void LocalMatchController::OnStart() {
  BaseController::OnStart();
  mMatch = GetMatch();
  MapController::instance->GetRun()->StartReferee(*mMatch);
}

void LocalMatchController::OnFixedUpdate() {
  BaseController::OnFixedUpdate();
  const bool isForgotten = GetMatch() != mMatch;
  if (!isForgotten && GetGamePlayState() == GamePlayState::RESUMED) MapController::instance->RunLocalTick();
}
