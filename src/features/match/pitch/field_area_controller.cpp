/*
 * Lights the background of a defence or penalty area while the world holds it closed to the user's
 * own player. The base class reads the team from the node's name and makes the check in each
 * update; the subclasses say which area of the world is meant and which nodes to light.
 */
#include "features/match/pitch/field_area_controller.h"

#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/player_controller.h"

REGISTER(DefenceAreaController, BaseController);
REGISTER(PenaltyAreaController, BaseController);

Team FieldAreaController::GetTeam() const {
  // A name that does not begin with Red counts as BLUE.
  return GetNode().GetName().starts_with("Red") ? Team::RED : Team::BLUE;
}

// The map is checked here because both versions of FindArea use it unchecked.
const FieldArea* FieldAreaController::GetArea() const {
  return MapController::instance ? FindArea(GetTeam()) : nullptr;
}

void FieldAreaController::OnUpdate() {
  BaseController::OnUpdate();
  const FieldArea* area = GetArea();
  const PlayerController* me = PlayerController::GetMe();
  const SimPlayer* player = me ? me->GetSimPlayer() : nullptr;
  Light(area && player && area->IsClosedTo(*player));
}

void FieldAreaController::SetLit(std::string_view background, bool isLit) {
  Node* node = GetNode().FindChild(background);
  if (node && node->IsActive() != isLit) node->SetActive(isLit);
}

const FieldArea* DefenceAreaController::FindArea(Team team) const {
  return MapController::instance->GetWorld().GetDefenceArea(team);
}
void DefenceAreaController::Light(bool isLit) { SetLit("Bg", isLit); }

const FieldArea* PenaltyAreaController::FindArea(Team team) const {
  return MapController::instance->GetWorld().GetPenaltyArea(team);
}
// Only the shape in use is active, and shows it.
void PenaltyAreaController::Light(bool isLit) {
  SetLit("Box/Bg", isLit);
  SetLit("Circle/Bg", isLit);
}

Vec2 PenaltyAreaController::GetOutSpotPosition() const {
  return GetNode().FindChild("OutSpot")->GetPosition().XY();
}
