/*
 * Shows the kick-off marks while the match is in SANTRA, for the team that the state names.
 * Refresh follows the match, Activate and Deactivate serve play without one, and all of them end
 * in Show.
 */
#include "features/match/pitch/midfield_controller.h"

#include "features/match/pitch/map_controller.h"
#include "model/known.h"
#include "ui/pitch_screen.h"

REGISTER(MidfieldController, BaseController);

void MidfieldController::AssignObjects() {
  BaseController::AssignObjects();
  Refresh();
}

void MidfieldController::OnGameStateChanged(const GameState*, const GameState*, Team) { Refresh(); }

void MidfieldController::Refresh() {
  Show(GetShownGameState() == GameState::SANTRA ? GetShownGameStateTeam() : Team::NONE);
}

void MidfieldController::Activate(Team team) {
  // The world holds the players back; Show changes just the picture, so both need the same team.
  MapController::instance->GetWorld().SetMidfield(team);
  Show(team);
}

void MidfieldController::Deactivate() { Activate(Team::NONE); }

void MidfieldController::Show(Team team) {
  goLinesBody->SetActive(team != Team::NONE);
  goRedArcBody->SetActive(team == Team::RED);
  goBlueArcBody->SetActive(team != Team::NONE && team != Team::RED);
}
