#include "features/match/pitch/map_controller.h"

#include "core/controller/ears.h"
#include "engine/tween.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/field_area_controller.h"
#include "features/match/pitch/goal_controller.h"
#include "features/match/pitch/map_nodes.h"
#include "features/match/pitch/midfield_controller.h"
#include "features/match/pitch/player_controller.h"
#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/pitch_screen.h"

REGISTER(MapController, BaseController);

Handle<MapController> MapController::instance;

void MapController::Hear(Ears& on) {
  on(BallFxController::EVENT_BALL_HIT_TO_GOAL_POST, &MapController::ShakeGoal);
  on(BallFxController::EVENT_BALL_HIT_TO_GOAL_WALL, &MapController::ShakeGoal);
}

MapController& MapController::Create(Node* parent) {
  auto& controller = CreateController<MapController>(false, parent);
  instance = controller;
  return controller;
}

// ---- The map

void MapController::CreateMap(const MapSize* mapSize, const MapMode* mapMode, const GameMode* gameMode,
                              const std::function<void(Node&)>& completeAction) {
  const MapType* map = MapType::Get(mapSize, mapMode, gameMode);
  if (!map) return;
  ReplaceWorld(*map);
  if (trMap) trMap->Destroy();
  trMap = CreateMapNodes(GetPitch(), GetNode());
  if (completeAction) completeAction(*trMap);
  SendEvent(EVENT_MAP_CREATED);
}

namespace {

MatchSettings GetMatchSettings() {
  const Config& config = GetConfig();
  return {.sprintCooldownDur = config.sprintCooldownDur,
          .powerKickCooldownDur = config.powerKickCooldownDur,
          .outAndCornerKickPowerMultiplier = config.outAndCornerKickPowerMultiplier,
          .ballMass = config.ballMass,
          .ballSize = config.ballSize,
          .ballMaxSpeedForClassicMode = config.ballMaxSpeedForClassicMode,
          .ballMaxSpeedForEqualMode = config.ballMaxSpeedForEqualMode,
          .ballSlowdownRatio = config.ballSlowdownRatio,
          .ballSlowdownRatioForJapanMode = config.ballSlowdownRatioForJapanMode};
}

}  // namespace

void MapController::ReplaceWorld(const MapType& map) {
  std::optional<MatchWorld> last = std::move(mWorld);
  mWorld.emplace(&map, GetMatchSettings());
  if (last) {
    static_cast<SimBallState&>(mWorld->ball) = last->ball;
    mWorld->players = std::move(last->players);
    mWorld->frame = last->frame;
  }
  mWorld->SetGameState(GetGameState(), GetGameStateTeam());
  mWorld->onEvent = [this](const MatchEvent& event) { Tell(event); };
}

void MapController::OnGameMapSizeChanged(const MapSize* mapSize) {
  CreateMap(mapSize, GetMapMode(), GetGameMode());
}

void MapController::OnGameStateChanged(const GameState*, const GameState* newGameState, Team relatedTeam) {
  if (mWorld) mWorld->SetGameState(newGameState, relatedTeam);
}

// ---- What happens on it

void MapController::Tell(const MatchEvent& event) {
  if (PlayerController* player = PlayerController::GetById(event.playerId)) player->OnMatchEvent(event);
  if (BallController::instance) BallController::instance->OnMatchEvent(event);
  mMatchEventListeners.ForEach([&](MatchEventListener& listener) { listener.OnMatchEvent(event); });
}

void MapController::ShakeGoal(Team side, float strength) {
  if (!GetAppSettings()->gameEffect) return;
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
  return GetPitch().GetKickOffPlace(matchPlayer.team, int(std::max(team.size(), index + 1)), int(index));
}

Rect MapController::GetBallAreaRect() const {
  const Vec2 size = GetPitch().ballAreaSize;
  return {-size.x / 2, -size.y / 2, size.x, size.y};
}

PitchGoal MapController::GetGoal(size_t index) const {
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
