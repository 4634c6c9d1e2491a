/*
 * Joins a player's match record, the body that the MatchWorld simulates, and the node on screen.
 * SetMatchPlayer posts SetUp, which finds or adds the body, gives it its power, enters the shared
 * lists and then announces the player. The body is looked up by id when needed, and the setters
 * write straight to it. OnUpdate moves the node to match and passes light, angle and cooldowns on
 * to the background and to my own pad. On removal the event goes out first, then lists and world
 * are cleared.
 */
#include "features/match/pitch/player_controller.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "engine/pointer.h"
#include "features/match/bots/bot_controller.h"
#include "features/match/match_test_panel.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/pitch_pointer.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "match_sim/tick_conversion.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/match/records.h"

REGISTER(PlayerController, BaseController);

// These hold plain pointers and own nothing, so a player has to leave them before it is deleted.
PlayerController::List PlayerController::ALL;
std::map<Team, PlayerController::List> PlayerController::TEAMS;

// ---- Who is there

void PlayerController::Hear(Ears& on) {
  on(&PlayerController::HandlePower);
  on(GamePlayTestPanel::EVENT_PLAYER_POWER_UPDATED, &PlayerController::HandlePower);
  on(MatchTestPanel::EVENT_PLAYER_POWER_UPDATED, &PlayerController::HandlePower);
}

PlayerController* PlayerController::GetById(int id) {
  // Players enter the list in SetUp, after their record was set, so the record is read without a
  // check.
  return FindOrNull(ALL, [=](PlayerController* p) { return p->mMatchPlayer->id == id; });
}

PlayerController* PlayerController::GetMe() { return GetUser() ? GetById(GetMyPlayerId()) : nullptr; }

void PlayerController::SelectTapped(const Camera* camera) {
  const std::optional<Vec2> place = Pointer::WentDown() ? PitchPointer::GetPlace(camera) : std::nullopt;
  if (!place) return;
  // Goes over a copy, because a listener may remove a player and so change ALL during the loop.
  // Where players overlap, the event is sent for each one under the tap.
  for (PlayerController* player : List(ALL)) {
    if ((player->GetPosition() - *place).Length() <= player->GetRadius()) SendEvent(EVENT_SELECTED, player);
  }
}

PlayerController& PlayerController::Create(Node* parent) {
  return CreatePrefab<PlayerController>("PlayerPrefab", parent);
}

void PlayerController::SetMatchPlayer(const Ref<MatchPlayer>& matchPlayer) {
  mMatchPlayer = matchPlayer;
  Post({this, &PlayerController::SetUp}, false);
}

void PlayerController::SetUp() {
  // Must come first: GetWorld, and with it GetSim, finds nothing without the map.
  mMap = MapController::instance;
  mPlayerBackgroundController->SetPlayerController(*this);
  // The world may already hold a body with this id. It then keeps its place and speed, and only a
  // new one is sent to its kick-off place.
  const bool isNew = !GetSim();
  if (isNew) GetWorld()->AddPlayer(mMatchPlayer->id, GetTeam(), {});
  GetSim()->isPenalized = mMatchPlayer->isPenalized;
  // Needs the body added above, as SetPlayerPower does nothing without one.
  SetPlayerPower(mMatchPlayer->playerPower);
  if (mPlayerInitIndicatorController) mPlayerInitIndicatorController->SetPlayer(GetPlayer());
  mPlayerAfkController->SetPlayerController(*this);
  auto& team = TEAMS[GetTeam()];
  if (std::ranges::find(team, this) == team.end()) team.push_back(this);
  if (isNew) Santra();
  StartBot();
  ALL.push_back(this);
  // Sent last, so that listeners find the player in the lists, with body and power.
  SendEvent(EVENT_CREATED, this);
}

void PlayerController::Destroy() {
  if (IsDestroyed()) return;
  // Sent while the player is still in the lists and the world, so listeners can still ask for its
  // position or team.
  SendEvent(EVENT_REMOVED, this);
  LeaveLists();
  BaseController::Destroy();
}

void PlayerController::OnDestroyed() {
  BaseController::OnDestroyed();
  // Covers a node that goes without Destroy having been called. After Destroy this finds nothing
  // left to do.
  LeaveLists();
}

// From then on another player may have the id.
void PlayerController::LeaveLists() {
  // The count tells whether this player was still listed. A second call stops here; otherwise it
  // would remove the body of whoever has taken over the id.
  if (std::erase(ALL, this) == 0) return;
  for (auto& [team, players] : TEAMS) std::erase(players, this);
  if (MatchWorld* world = GetWorld()) world->RemovePlayer(mMatchPlayer->id);
}

Ref<Player> PlayerController::GetPlayer() const { return mMatchPlayer ? mMatchPlayer->player : nullptr; }
Team PlayerController::GetTeam() const { return mMatchPlayer ? mMatchPlayer->team : Team::NONE; }
bool PlayerController::IsMe() const { return mMatchPlayer && mMatchPlayer->IsMe(); }

// ---- What it can do

Ref<PlayerPower> PlayerController::GetPlayerPower() const {
  return mMatchPlayer ? mMatchPlayer->playerPower : nullptr;
}

void PlayerController::SetPlayerPower(const Ref<PlayerPower>& playerPower) {
  SimPlayer* player = GetSim();
  // Without a body nothing is changed, not even the record, whose power SetUp applies later.
  if (!playerPower || !player) return;
  mMatchPlayer->playerPower = playerPower;
  player->power = ToSimPower(*playerPower);
  // Scales the node with all that hangs on it; the background then shrinks or enlarges its signs
  // the other way, so that they keep their size.
  GetNode().SetScale(playerPower->playerSize);
  mPlayerBackgroundController->SetPlayerPower(*playerPower);
}

void PlayerController::HandlePower(const Ref<PlayerPowerUpdatedData>& data) {
  if (!mMatchPlayer || data->playerId != mMatchPlayer->id) return;
  // A power wins over a bot level in the same message. A level of 0 counts as none given.
  if (data->playerPower) {
    SetPlayerPower(data->playerPower);
  } else if (data->botLevel != 0) {
    SetBotLevel(data->botLevel);
  }
}

void PlayerController::EnableBotController() {
  mBotController = GetNode().AddComponent<BotController>();
  StartBot();
}

// Whichever comes last, the bot or its player's place in the world.
void PlayerController::StartBot() {
  SimPlayer* player = mBotController ? GetSim() : nullptr;
  if (player) player->mind = mBotController->CreateBrain(player->id);
}

void PlayerController::SetBotLevel(int botLevel) {
  // The level is kept with the room's player even if no bot component is there to take it.
  if (GetPlayer()) GetPlayer()->botLevel = botLevel;
  if (mBotController) mBotController->SetBotLevel(botLevel);
}

// ---- Where it is

MatchWorld* PlayerController::GetWorld() const { return mMap ? &mMap->GetWorld() : nullptr; }

SimPlayer* PlayerController::GetSim() const {
  // Null without a record, a map or a body, so callers have to check. As no pointer is kept, a
  // body removed from the world is noticed at the next call.
  MatchWorld* world = mMatchPlayer ? GetWorld() : nullptr;
  return world ? world->FindPlayer(mMatchPlayer->id) : nullptr;
}
const SimPlayer* PlayerController::GetSimPlayer() const { return GetSim(); }

Vec2 PlayerController::GetPosition() const { return GetSim() ? GetSim()->position : Vec2{}; }
Vec2 PlayerController::GetVelocity() const { return GetSim() ? GetSim()->velocity : Vec2{}; }
float PlayerController::GetRadius() const { return GetSim() ? GetSim()->GetRadius() : 0; }
float PlayerController::GetKickRadius() const { return GetSim() ? GetSim()->GetKickRadius() : 0; }
bool PlayerController::IsKickEnable() const { return GetSim() && GetSim()->isKickEnable; }
bool PlayerController::IsPowerKickActive() const {
  // An accumulator of 0 means ready, which is also what a kick-off sets.
  return GetSim() && GetSim()->powerKickCooldownAccumulator == 0;
}

void PlayerController::SetPosition(Vec2 position) {
  if (SimPlayer* player = GetSim()) player->position = position;
}
void PlayerController::SetVelocity(Vec2 velocity) {
  if (SimPlayer* player = GetSim()) player->velocity = velocity;
}

bool PlayerController::IsBallInKickArea() const {
  return BallController::instance && GetSim() && GetWorld()->IsBallInKickArea(*GetSim());
}
bool PlayerController::IsBallAlmostInKickArea() const {
  // The ball is checked here too: without one the distance is 0, which would count as near.
  return BallController::instance && GetDistanceToBall() < 2;
}
float PlayerController::GetDistanceToBall() const {
  if (!BallController::instance) return 0;
  const BallController& ball = *BallController::instance;
  // With centres 5 apart and radii of 1 and 0.5 this gives 3.5. It is negative when the two
  // overlap.
  return (ball.GetPosition() - GetPosition()).Length() - GetRadius() - ball.GetRadius();
}
float PlayerController::GetDistanceToOtherPlayer(const PlayerController& other) const {
  return (other.GetPosition() - GetPosition()).Length() - GetRadius() - other.GetRadius();
}

float PlayerController::GetForwardX() const {
  // Red plays towards positive x, the others the opposite way: at x = 3 red gets 3, which is the
  // opponents' half, and blue gets -3, its own.
  return GetTeam() == Team::RED ? GetPosition().x : -GetPosition().x;
}
bool PlayerController::IsPlayerAtForwardThanMe(const PlayerController& other) const {
  // For red at x = 1 a player at x = 4 is ahead, for blue behind. Someone level with this player
  // isn't ahead for either.
  const float way = other.GetPosition().x - GetPosition().x;
  return GetTeam() == Team::RED ? way > 0 : way < 0;
}

void PlayerController::OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool) {
  SimPlayer* player = matchPlayer == mMatchPlayer ? GetSim() : nullptr;
  // The card's colour isn't asked for: the record says whether it led to a penalty, and the world
  // needs the same answer.
  if (player) player->isPenalized = matchPlayer->isPenalized;
}

// ---- What is seen of it

void PlayerController::OnMatchEvent(const MatchEvent& event) {
  if (event.type == MatchEvent::Type::LIT) {
    const int strength = event.input.kick == KickState::POWER_KICK ? 100 : 50;
    mPlayerBackgroundController->FlashKickLight(strength);
  } else if (event.type == MatchEvent::Type::SPRINTED && GetAppSettings()->gameEffect) {
    mPlayerBackgroundController->PlaySprintParticle();
  }
}

void PlayerController::OnUpdate() {
  BaseController::OnUpdate();
  // Without a body the node waits at the origin, the same place that GetPosition gives.
  if (const SimPlayer* player = GetSim())
    Show(*player);
  else
    GetNode().SetPosition({});
}

// The node is where the body will be by now, so that it moves smoothly whatever the screen's frame rate.
void PlayerController::Show(const SimPlayer& player) {
  // At position 2 with velocity 6, a time of 0.01 since the tick draws the node at 2.06, plus the
  // offset. Only the node moves ahead; the body stays as the tick left it.
  GetNode().SetPosition(player.position + player.velocity * mMap->GetTimeSinceTick() + mShownOffset);
  PlayerBackgroundController& background = *mPlayerBackgroundController;
  const JoystickState* joystick = player.input ? player.input->joystick : nullptr;
  // With the joystick released the last angle stays, so the arrow keeps its direction.
  if (joystick && joystick != JoystickState::UP) background.SetJoystickAngle(joystick->angle);
  // A strength left over from an earlier press shows nothing once the kick is no longer enabled.
  background.SetKickLight(player.isKickEnable ? player.kickLightStrength : 0);
  // The pad belongs to whoever holds this device, so other players' cooldowns must not reach it.
  if (!GamePadLayout::instance || !IsMe()) return;
  GamePadLayout::instance->SetSprintCooldownAccumulator(player.sprintCooldownAccumulator);
  GamePadLayout::instance->SetPowerKickCooldownAccumulator(player.powerKickCooldownAccumulator);
}

void PlayerController::Santra() {
  SimPlayer* player = GetSim();
  if (!player) return;
  // Moves the body alone; the node follows at the next OnUpdate.
  player->position = MapController::instance->GetPlayerSantraPosition(*mMatchPlayer);
  player->velocity = {};
  ResetSkillsForSantra();
}

void PlayerController::ResetSkillsForSantra() {
  if (SimPlayer* player = GetSim())
    player->sprintCooldownAccumulator = player->powerKickCooldownAccumulator = 0;
}
