/*
 * Makes up players, matches, ranked lobbies and past matches for samples, and can put a whole
 * match on the screen. All of them draw on the same numbered players, of whom the one with id 1 is
 * me. CreateSampleMatch builds in a fixed order: the match is handed to GameManager, a controller
 * makes the run from it, the field is built on that run, then come the ball and the players, and
 * the camera last.
 */
#include "features/samples/sample_match.h"

#include <optional>

#include "core/controller/listeners.h"
#include "core/tools/date_utils.h"
#include "engine/rectangle.h"
#include "engine/tween.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/pitch/position_indicator_controller.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/history_records.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "model/value_type.h"
#include "ui/base_activity.h"

// Deals the players out in turn: five players and two teams give 1, 2, 1, 2, 1. The number of
// teams must not be 0.
List<Ref<Player>> MakeSamplePlayers(int count, int teamCount) {
  List<Ref<Player>> players = EMPTY;
  for (int i = 0; i < count; i++) {
    players.push_back(MakeSamplePlayer(i + 1));
    players.back()->team = Team(i % teamCount + 1);
  }
  return players;
}

namespace {

Ref<MatchOptions> MakeOptions(const MapType& map) {
  auto options = std::make_shared<MatchOptions>();
  options->mapSizeId = map.mapSize->id;
  options->mapModeId = map.mapMode->id;
  options->gameModeId = map.gameMode->id;
  options->maxPlayerCount = map.GetPlayerSize();
  options->time = 180;
  options->scoreLimit = 3;
  options->isGoldenGoalEnable = true;
  return options;
}

List<Ref<Player>> MakePlayers(const MapType& map) {
  return MakeSamplePlayers(map.GetPlayerSize(), map.GetTeamCount());
}

// The players keep their order, so the first one in the match is me.
Ref<Match> MakeMatch(const MapType& map) {
  auto match = std::make_shared<Match>();
  match->options = MakeOptions(map);
  for (const Ref<Player>& player : MakePlayers(map)) match->matchPlayers.push_back(MatchPlayer::Of(player));
  return match;
}

// Its run stands still until a test ticks it.
class SampleMatchController final : public BaseController, public GameListener {
 public:
  void AssignObjects() override {
    BaseController::AssignObjects();
    // The run is made from the current match, so the match must be set before this controller is
    // created.
    run.emplace(GetMatch()->options->GetMapType(), MatchSettings::Of(GetConfig()));
    // Later changes are told through the listener, but the state that already holds has to be
    // fetched once.
    run->SetGameState(GetGameState(), GetGameStateTeam());
  }
  void OnGameStateChanged(const GameState*, const GameState* newGameState, Team relatedTeam) override {
    run->SetGameState(newGameState, relatedTeam);
  }

  // Empty until AssignObjects, since the map is known only then; everything that reaches into it
  // must come later.
  std::optional<MatchRun> run;
};

}  // namespace

REGISTER(SampleMatchController, BaseController);

Ref<RankedLobby> MakeSampleRankedLobby(const MapType& map) {
  auto rankedLobby = std::make_shared<RankedLobby>();
  rankedLobby->matchOptions = MakeOptions(map);
  for (const Ref<Player>& player : MakePlayers(map)) {
    // Everybody but me is a bot, and only bots get a level.
    player->isBot = player->id != 1;  // the samples' player
    player->botLevel = player->isBot ? 6 : 0;
    rankedLobby->players.push_back(player);
  }
  return rankedLobby;
}

Ref<MatchHistoryItem> MakeSamplePastMatch(int id, const MapType& map, RoomType type) {
  auto match = std::make_shared<MatchHistoryItem>();
  match->id = id;
  // The gaps widen with the id: match 1 was 700 seconds ago, match 2 was 2800 and match 3 was
  // 6300.
  match->createDate = DateUtils::GetEpochTimeSec() - 700 * id * id;
  match->type = type;
  match->mapType = map.id;
  // Matches 2, 5, 8 and so on have no replay, so both kinds are seen in a list.
  match->isReplayExist = id % 3 != 2;
  match->scores = EMPTY;
  for (const Ref<Player>& player : MakeSamplePlayers(map.GetPlayerSize(), map.GetTeamCount())) {
    auto user = std::make_shared<MatchHistoryUser>();
    user->userId = player->id;
    user->username = player->username;
    user->isBot = player->id != 1;
    user->items = ToJson(player->items);
    user->teamType = player->team;
    // Matches 3, 7, 11 and so on give everybody 2. Otherwise it goes by odd and even: in match 1,
    // team 1 gets 0 and team 2 gets 1.
    user->result = id % 4 == 3 ? 2 : (id + int(player->team)) % 2;
    // Shifts the teams round by the id, so no two share a rank. In match 1 with two teams, team 1
    // is first and team 2 second, which fits the results above; in match 2 it is the other way
    // round.
    match->teamRanks[player->team] = 1 + (int(player->team) + id) % map.GetTeamCount();
    // Result 0 brings 3 points, 1 brings 1 and 2 brings 2. Team mates write the same value again.
    match->teamPoints[player->team] = user->result == 0 ? 3 : user->result;
    match->matchUsers.push_back(user);
  }
  return match;
}

void FindSampleMatch(const Ref<RankedLobby>& rankedLobby) {
  PartyMatchFoundData found;
  found.rankedLobby = rankedLobby;
  CreatePartyResponseData created;
  created.isSuccess = true;
  created.party = std::make_shared<Party>();
  // The lobby must have me in it, as one from MakeSampleRankedLobby does.
  created.party->players.push_back(rankedLobby->GetMyPlayer());
  // The party is announced before its match, the order in which a player would come to them.
  HearFromMediator(MediatorSocketDataType::CREATE_PARTY_RESPONSE, created);
  HearFromMediator(MediatorSocketDataType::PARTY_MATCH_FOUND, found);
}

void CreateSampleMatch(const MapType& map) {
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  const Ref<Match> match = MakeMatch(map);
  // Comes first, because the controller created below reads the match as soon as it assigns its
  // objects.
  GameManager::InitSingleton().SetMatch(match);
  auto& camera = activity.GetMainCamera()->GetNode().AddComponent<MatchCameraController>();
  BaseController::CreatePrefab("PitchShade", &activity.GetNode());
  Node& edges = Node::Create("PositionIndicators", &activity.GetNode());
  edges.AddComponent<Rectangle>().SetAnchor("stretch");
  edges.AddComponent<PositionIndicatorsContainerController>();
  auto& driver = BaseController::CreateController<SampleMatchController>(false, activity.GetSceneRoot());
  // The run is there by now only because creating the controller has assigned its objects.
  MapController& field = MapController::Create(activity.GetSceneRoot(), *driver.run);
  // The ball and the players are placed in the map, so it has to be made before them.
  field.CreateMap();
  BallController& ball = BallController::Create(field.GetMap());
  for (const Ref<MatchPlayer>& player : match->matchPlayers) {
    PlayerController::Create(field.GetMap()).SetMatchPlayer(player);
  }
  // My own controller can be found only after the loop has created it.
  camera.SetTargets(&ball, PlayerController::GetMe());
  // The opening flight starts a second later, when everything stands in its place.
  Tween::After(camera, 1, [&camera] { camera.StartInitAnim(false); });
}
