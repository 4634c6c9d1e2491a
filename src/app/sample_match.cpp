#include "app/sample_match.h"

#include "app/sample_parts.h"
#include "app/samples.h"
#include "engine/rectangle.h"
#include "engine/tween.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/pitch/position_indicator_controller.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/responses.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/records.h"
#include "model/shop/product_types.h"
#include "ui/base_activity.h"

void SignInSamplePlayer() {
  FillWorldWithSamples();
  known.characters = std::make_shared<GetCharactersResponse>();
  for (int level : {1, 3}) {  // who wears nothing has a default hero, and that is at level 1
    auto heroLevel = std::make_shared<HeroLevel>();
    heroLevel->heroId = level == 1 ? -1 : 0;
    heroLevel->level = level;
    heroLevel->strength = heroLevel->agility = heroLevel->flair = 300;
    known.characters->heroLevels.push_back(heroLevel);
  }
  auto standard = std::make_shared<Item>();
  standard->hero = std::make_shared<Hero>();
  standard->hero->id = -1;
  standard->key = standard->hero->key = "hero_default";
  known.heroes = {standard};
}

// Bots play four against four.
void PlaySampleInput(const std::string& scene) {
  if (scene != "GamePlayTestScene") return;
  using Panel = GamePlayTestPanel;
  Node& hand = Node::Create("Hand");
  hand.SurviveSceneChanges();
  Tween::After(hand, 0.1f, [] {
    Panel::instance->OnAutoButtonClick();
    BaseController::SendEvent(Panel::EVENT_MAP_SIZE_CHANGED, EventData::Of(MapSize::X4));
  });
  Tween::After(hand, 1.5f, [] {
    for (int i = 0; i < 3; i++) {
      for (int event : {Panel::EVENT_ADD_RED_BOT_CLICKED, Panel::EVENT_ADD_BLUE_BOT_CLICKED}) {
        const Ref<PlayerPower> power = GetInventory()->GetCharacter()->GetPlayerPower();
        BaseController::SendEvent(event, EventData::Of(power, 10));
      }
    }
  });
  Tween::After(hand, 1.6f, [] { BaseController::SendEvent(Panel::EVENT_RED_SANTRA_CLICKED); });
}

namespace {

const MapType* FindMap(const std::string& name) {
  for (const MapType* map : MapType::ALL) {
    if (name == map->prefabName || name == map->name) return map;
  }
  return nullptr;
}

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

Room::Players MakePlayers(const MapType& map) {
  Room::Players players;
  for (int i = 0; i < map.GetPlayerSize(); i++) {
    const Ref<Player> player = MakeSamplePlayer(i + 1);
    player->team = Team(i % map.GetTeamCount() + 1);
    players.push_back(player);
  }
  return players;
}

Ref<Match> MakeMatch(const MapType& map) {
  auto match = std::make_shared<Match>();
  match->options = MakeOptions(map);
  for (const Ref<Player>& player : MakePlayers(map)) match->matchPlayers.push_back(MatchPlayer::Of(player));
  return match;
}

}  // namespace

Ref<RankedLobby> MakeSampleRankedLobby(const MapType& map) {
  auto rankedLobby = std::make_shared<RankedLobby>();
  rankedLobby->matchOptions = MakeOptions(map);
  for (const Ref<Player>& player : MakePlayers(map)) {
    player->isBot = player->id != 1;  // the samples' player
    player->botLevel = player->isBot ? 6 : 0;
    rankedLobby->players.push_back(player);
  }
  return rankedLobby;
}

void FindSampleMatch(const Ref<RankedLobby>& rankedLobby) {
  PartyMatchFoundData found;
  found.rankedLobby = rankedLobby;
  CreatePartyResponseData created;
  created.isSuccess = true;
  created.party = std::make_shared<Party>();
  created.party->players.push_back(rankedLobby->GetMyPlayer());
  HearFromMediator(MediatorSocketDataType::CREATE_PARTY_RESPONSE, created);
  HearFromMediator(MediatorSocketDataType::PARTY_MATCH_FOUND, found);
}

Node* CreateSampleMatch(const std::string& name, BaseActivity& activity) {
  const MapType* map = FindMap(name);
  if (!map) return nullptr;
  const Ref<Match> match = MakeMatch(*map);
  GameManager::InitSingleton().SetMatch(match);
  auto& camera = activity.GetMainCamera()->GetNode().AddComponent<MatchCameraController>();
  BaseController::CreatePrefab("PitchShade", &activity.GetNode());
  Node& edges = Node::Create("PositionIndicators", &activity.GetNode());
  edges.AddComponent<Rectangle>().SetAnchor("stretch");
  edges.AddComponent<PositionIndicatorsContainerController>();
  MapController& field = MapController::Create(activity.GetSceneRoot());
  field.CreateMap(map->mapSize, map->mapMode, map->gameMode);
  BallController& ball = BallController::Create(field.GetMap());
  for (const Ref<MatchPlayer>& player : match->matchPlayers) {
    PlayerController::Create(field.GetMap()).SetMatchPlayer(player);
  }
  camera.SetTargets(&ball, PlayerController::GetMe());
  Tween::After(camera, 1, [&camera] { camera.StartInitAnim(false); });
  return field.GetMap();
}
