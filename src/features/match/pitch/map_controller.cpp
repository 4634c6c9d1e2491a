/*
 * Holds the map of the running match and carries what happens in the simulation to the controllers
 * that show it. CreateMap builds the nodes and the stands. RunLocalTick gives the world the own
 * player's input, moves it on by a tick and lets ShowEvents hand out the events. The rest answers
 * where things are on the pitch and finds controllers on the map by the path of their node.
 */
#include "features/match/pitch/map_controller.h"

#include "core/controller/ears.h"
#include "engine/clock.h"
#include "features/match/game_manager.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/fans_controller.h"
#include "features/match/pitch/field_area_controller.h"
#include "features/match/pitch/goal_controller.h"
#include "features/match/pitch/map_nodes.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "ui/pitch_screen.h"

REGISTER(MapController, BaseController);

Handle<MapController> MapController::instance;

void MapController::Hear(Ears& on) {
  on(BallFxController::EVENT_BALL_HIT_TO_GOAL_POST, &MapController::ShakeGoal);
  on(BallFxController::EVENT_BALL_HIT_TO_GOAL_WALL, &MapController::ShakeGoal);
}

MapController& MapController::Create(Node* parent, MatchRun& run) {
  auto& controller = CreateController<MapController>(false, parent);
  // Only the address is kept, so the run must outlive its use here.
  controller.mRun = &run;
  instance = controller;
  return controller;
}

// ---- The map

void MapController::CreateMap(const std::function<void(Node&)>& completeAction) {
  if (trMap) trMap->Destroy();
  trMap = CreateMapNodes(GetPitch(), GetNode());
  FansController::CreateStands(GetPitch(), *trMap);
  // The action gets the finished map before others hear of it through the event.
  if (completeAction) completeAction(*trMap);
  SendEvent(EVENT_MAP_CREATED);
}

void MapController::HideAreas() {
  // Needs a map, since trMap is not checked; areas that this pitch lacks are passed over.
  for (const char* area : {"RedPenaltyArea", "BluePenaltyArea", "RedDefenceArea", "BlueDefenceArea"}) {
    if (Node* node = trMap->FindChild(area)) node->SetActive(false);
  }
}

// ---- What happens on it

void MapController::RunLocalTick() {
  PlayerController* me = PlayerController::GetMe();
  // The input is set before Tick so that it counts in this very tick. Without an own player the
  // match ticks all the same.
  if (SimPlayer* player = me ? mRun->world.FindPlayer(me->GetMatchPlayer()->id) : nullptr) {
    GamePadLayout::instance->PrepareCurrentInputs();
    player->input = GamePadLayout::instance->PreparePlayerInput(*player);
  }
  mRun->Tick();
  ShowEvents();
}

void MapController::ShowEvents() {
  mTickedStep = GameManager::GetInstance()->GetFrame();
  // Events that a handler adds to the run while the loop is going land in the other list, so they
  // do not disturb it and wait for the next call.
  mShownEvents.swap(mRun->events);  // what is shown may change the match
  for (const MatchEvent& event : mShownEvents) {
    // A decision goes to the GameManager alone; other events go to their player first and then to
    // the ball.
    if (event.type == MatchEvent::Type::DECIDED) {
      GameManager::GetInstance()->OnRefereeDecision(event);
      continue;
    }
    if (PlayerController* player = PlayerController::GetById(event.playerId)) player->OnMatchEvent(event);
    if (BallController::instance) BallController::instance->OnMatchEvent(event);
  }
  mShownEvents.clear();
}

float MapController::GetTimeSinceTick() const {
  // The time since the step counts only in the frame in which ShowEvents last ran. In a frame
  // without it the answer is 0, so nothing is carried on past a world that stands still.
  return mTickedStep == GameManager::GetInstance()->GetFrame() ? Clock::GetSinceStep() : 0;
}

void MapController::ShakeGoal(Team side, float strength) {
  if (!GetAppSettings()->gameEffect) return;
  // Where everybody plays for themselves both getters give null, and no goal shakes.
  GoalController* goal = side == Team::RED ? GetRedGoalController() : GetBlueGoalController();
  if (goal) goal->Shake(strength);
}

// ---- Places

// Without a match there is nobody to say who is who, so the players stand as they came.
Vec2 MapController::GetPlayerSantraPosition(const MatchPlayer& matchPlayer) const {
  if (const Ref<Match> match = GetMatch()) {
    return GetPitch().GetKickOffPlace(matchPlayer.team,
                                      int(match->GetTeamFieldedPlayers(matchPlayer.team).size()),
                                      match->GetPlayerIndexInTeam(matchPlayer));
  }
  const auto& team = PlayerController::GetByTeam(matchPlayer.team);
  size_t index = 0;
  while (index < team.size() && team[index]->GetMatchPlayer().get() != &matchPlayer) index++;
  // A player not found in the list is counted as one more: with a team of 2 the index ends at 2
  // and the size becomes 3.
  return GetPitch().GetKickOffPlace(matchPlayer.team, int(std::max(team.size(), index + 1)), int(index));
}

Rect MapController::GetBallAreaRect() const {
  const Vec2 size = GetPitch().ballAreaSize;
  return {-size.x / 2, -size.y / 2, size.x, size.y};
}

PitchGoal MapController::GetGoal(size_t index) const {
  // Without sides an empty goal is given. Otherwise the index is not checked here and must be one
  // that goals has.
  return GetPitch().map->mapMode->isFFA ? PitchGoal() : GetPitch().goals[index];
}

namespace {

Vec2 PlaceOf(const PitchPart* part) { return part ? part->position : Vec2{}; }

}  // namespace

Vec2 MapController::GetRedOutSpotPosition() const {
  return PlaceOf(GetPitch().Find("RedPenaltyArea/OutSpot"));
}
Vec2 MapController::GetBlueOutSpotPosition() const {
  return PlaceOf(GetPitch().Find("BluePenaltyArea/OutSpot"));
}

// ---- Controllers on the map

template <class T>
T* MapController::FindOnMap(std::string_view path) const {
  // Null if there is no map, no node at the path or no T on that node, so callers must check.
  Node* node = trMap ? trMap->FindChild(path) : nullptr;
  return node ? node->GetComponent<T>() : nullptr;
}

GoalController* MapController::GetRedGoalController() const {
  return GetPitch().map->mapMode->isFFA ? nullptr : FindOnMap<GoalController>("Goals/Goal1");
}
GoalController* MapController::GetBlueGoalController() const {
  return GetPitch().map->mapMode->isFFA ? nullptr : FindOnMap<GoalController>("Goals/Goal2");
}
PenaltyAreaController* MapController::GetRedPenaltyAreaController() const {
  return FindOnMap<PenaltyAreaController>("RedPenaltyArea");
}
PenaltyAreaController* MapController::GetBluePenaltyAreaController() const {
  return FindOnMap<PenaltyAreaController>("BluePenaltyArea");
}
DefenceAreaController* MapController::GetRedDefenceAreaController() const {
  return FindOnMap<DefenceAreaController>("RedDefenceArea");
}
DefenceAreaController* MapController::GetBlueDefenceAreaController() const {
  return FindOnMap<DefenceAreaController>("BlueDefenceArea");
}
MidfieldController* MapController::GetMidfieldController() const {
  return FindOnMap<MidfieldController>("Midfield");
}
