/*
 * Draws one player from what its PlayerController knows: disc, hero or skin, name, cards and
 * celebration. SetPlayerController stores the handle and posts Refresh, which fills in what seldom
 * changes; until the handle is set, the event handlers leave the picture as it is.
 * PlayerController hands in kick light and joystick angle, and the late update turns them into
 * alpha and rotation after moving the node. Short effects are tweens on shared nodes, so they kill
 * what still runs there before they begin. While the celebration is active, the kick light stays
 * dim.
 */
#include "features/match/pitch/player_background_controller.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "engine/clock.h"
#include "engine/world_canvas.h"
#include "features/match/cosmetics.h"
#include "features/match/game_manager.h"
#include "features/match/match_events.h"
#include "features/match/match_test_panel.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_layers.h"
#include "features/match/pitch/player_controller.h"
#include "features/match/team_colors.h"
#include "features/test_pitch/game_play_test_panel.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/chat/messages.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/start/config_records.h"
#include "ui/activity_type.h"
#include "ui/pitch_screen.h"
#include "ui/shown_username.h"

REGISTER(PlayerBackgroundController, BaseController);

namespace {

constexpr TeamColors DISC_COLORS({0xFF5548, 0x4890FF, 0xFFD848, 0x5AFF48, 0xF248FF, 0x48E9FF, 0xFF9D48,
                                  0xFFFFFF});
const Color MY_NAME = Color::Rgb(0xFFE14A), SELECTED_NAME = Color::Rgb(0xFFED00);
const Color POWER_LIGHT = Color::Rgb(0xFFC629);

// Heroes look towards the middle of the field.
bool IsFacingLeft(const MapType& map, Team team) {
  // Outside free-for-all, and on maps of size 2, blue alone looks left. On size 3 all but red do.
  // From size 4 on, a run of team numbers starting at 2 looks left: size 4 gives 2 to 3, size 6
  // gives 2 to 4, size 8 gives 2 to 5.
  const int number = int(team), size = map.mapSize->id;
  if (!map.mapMode->isFFA || size == 2) return team == Team::BLUE;
  if (size == 3) return team != Team::RED;
  const int last = size <= 5 ? 3 : size <= 7 ? 4 : 5;
  return size >= 4 && number >= 2 && number <= last;
}

// A hero's looks are named after the levels at which they come.
int GetPictureNumber(int level) { return level <= 2 ? 1 : level <= 5 ? 3 : level; }

}  // namespace

// ---- Who it is

void PlayerBackgroundController::Hear(Ears& on) {
  on(BallFxController::EVENT_KICK_SOUND_PLAYED, &PlayerBackgroundController::HandleKick);
  // The setting can change during a match, possibly before a player is set, and RefreshArrow uses
  // the handle unchecked.
  on(EditControlsEvents::EVENT_DIRECTION_INDICATOR_CHANGED, [this](bool isOn) {
    if (mPlayerController) RefreshArrow(isOn);
  });
  for (const auto* event :
       {&GamePlayTestPanel::EVENT_SELECTED_PLAYER_CHANGED, &MatchTestPanel::EVENT_SELECTED_PLAYER_CHANGED}) {
    on(*event, [this](PlayerController* selected) {
      if (mPlayerController) tvUsername->SetColor(mPlayerController == selected ? SELECTED_NAME : Color());
    });
  }
  on(&PlayerBackgroundController::HandleTyping);
}

void PlayerBackgroundController::BindViews() {
  BaseController::BindViews();
  // The scales are read here, before SetPlayerPower divides them, so they hold the values for size
  // 1. The last two nodes are looked up by name and skipped if the prefab lacks them.
  for (Node* node : {trUsername.Get(), trTyping.Get(), trRedCard.Get(), trYellowCard.Get(),
                     GetNode().FindChild("InitIndicator"), GetNode().FindChild("Bubbles")}) {
    if (node) mSigns.push_back({node, node->GetScale()});
  }
  for (Node* node : {trTyping.Get(), trRedCard.Get(), trYellowCard.Get(), trSprintTrail.Get()}) {
    node->SetActive(false);
  }
}

void PlayerBackgroundController::OnStart() {
  BaseController::OnStart();
  // The penalty events only tell of changes. Who is already penalized when this node starts gets
  // the card from the match record.
  trRedCard->SetActive(mPlayerController && mPlayerController->GetMatchPlayer()->isPenalized);
}

void PlayerBackgroundController::SetPlayerController(PlayerController& playerController) {
  mPlayerController = playerController;
  // The bubbles need only the match record and get it at once; the rest waits for the posted
  // Refresh.
  playerEmojiLayout->SetPlayer(playerController.GetMatchPlayer());
  playerShoutLayout->SetPlayer(playerController.GetMatchPlayer());
  Post({this, &PlayerBackgroundController::Refresh}, false);
}

void PlayerBackgroundController::SetPlayerPower(const PlayerPower& playerPower) {
  // The player's node is scaled by playerSize, so dividing cancels it: at size 2 a sign gets half
  // its scale and looks as before. It starts from the stored scale, so repeated calls don't add
  // up. The size must not be zero.
  for (const Sign& sign : mSigns) sign.node->SetScale(sign.scale / playerPower.playerSize);
}

void PlayerBackgroundController::Refresh() {
  const Ref<Player> player = mPlayerController->GetPlayer();
  const bool isMe = mPlayerController->IsMe();
  // Without a player of the room the label keeps its text.
  if (player) tvUsername->SetText(GetShownUsername(player->id, player->username));
  tvUsername->SetColor(isMe ? MY_NAME : Color());
  RefreshCharacter();
  RefreshArrow(GetAppSettings()->directionIndicator);
  RefreshSide();
  RefreshGoalCelebration();
}

void PlayerBackgroundController::RefreshCharacter() {
  const Ref<Player> player = mPlayerController->GetPlayer();
  // Skins count only in EQUAL mode. In other modes, or with no skin equipped, the hero is shown
  // instead, so one of the two nodes is active, not both.
  const Ref<Skin> skin = player && GetGameMode() == GameMode::EQUAL ? player->GetSkin() : nullptr;
  trSkin->SetActive(skin != nullptr);
  trCharacter->SetActive(!skin);
  skinLayout->SetData(skin);
  // The hero is filled in even while a skin hides it, so GetHeroSprite still has a picture to
  // return.
  const Ref<Character> character = player ? player->GetCharacter() : nullptr;
  const std::string key = character && character->hero ? std::string(character->hero->key) : "hero_default";
  const int level = character ? character->GetLevel() : 1;
  // Level 4 asks for picture 3 and level 8 for picture 8. If that asset is missing, levels above 6
  // fall back to picture 6 and the others to picture 1, and a hero without these gets the default
  // one.
  SpritePtr hero = GetAsset<Sprite>(key + "_" + std::to_string(GetPictureNumber(level)));
  if (!hero) hero = GetAsset<Sprite>(level > 6 ? key + "_6" : key + "_1");
  srHero->SetSprite(hero ? hero : GetAsset<Sprite>("hero_default_1"));
  srGlasses->SetSpriteName(character && character->glasses ? std::string(character->glasses->key) : "");
  srCollarLeft->SetSpriteName(character ? std::string(character->GetCollarLeft()) : "");
  srCollarRight->SetSpriteName(character ? std::string(character->GetCollarRight()) : "");
}

SpritePtr PlayerBackgroundController::GetHeroSprite() const { return srHero->GetSprite(); }

// It is for whoever steers, and in a replay nobody does.
void PlayerBackgroundController::RefreshArrow(bool isDirectionIndicatorOn) {
  trArrow->SetActive(isDirectionIndicatorOn && mPlayerController->IsMe() &&
                     !IsCurrentActivity(ActivityType::MATCH_REPLAY));
}

void PlayerBackgroundController::RefreshSide() {
  const Team team = mPlayerController->GetTeam();
  const bool isLeft = IsFacingLeft(*MapController::instance->GetPitch().map, team);
  // A negative x scale mirrors the whole character node, glasses and collars included. The skin is
  // a node of its own and isn't turned.
  trCharacter->SetScale({isLeft ? -1.f : 1.f, 1});
  for (WorldSprite* sprite : {srBaseCenter.Get(), srBaseBorder.Get(), srArrow.Get()}) {
    // Only the hue comes from the team. The alpha is kept, because ShowKickLight drives it for the
    // centre and the other sprites have their own.
    sprite->SetColor(DISC_COLORS.Of(team).WithAlpha(sprite->GetColor().a));
  }
}

bool PlayerBackgroundController::IsThisPlayer(const Ref<MatchPlayer>& matchPlayer) const {
  return mPlayerController && mPlayerController->GetMatchPlayer() == matchPlayer;
}

// ---- Every frame

void PlayerBackgroundController::OnLateUpdate() {
  BaseController::OnLateUpdate();
  // PlayerController sets its node's place and the joystick angle in OnUpdate; both are read here,
  // in the later pass.
  if (!mPlayerController) return;
  Follow();
  ShowKickLight();
  trArrow->SetRotation(mJoystickAngle);
  trSprintTrail->SetRotation(mJoystickAngle);
}

void PlayerBackgroundController::Follow() {
  const Vec2 target = mPlayerController->GetNode().GetPosition().XY();
  const int speed = GetConfig().cspPlayerPosIntpCoef;
  // The first placement jumps straight to the target, or the player would glide in from the
  // origin. My own player isn't smoothed either, so that it answers the joystick without lag.
  const bool isSmooth = mIsPlaced && speed > 0 && !mPlayerController->IsMe() &&
                        GetAppSettings()->inputDelay && IsPlayingInGameServer();
  // Covers a share of the remaining gap. With a coefficient of 15 and a frame of 1/60 s that is a
  // quarter; a slow frame of 0.1 s would give 1.5, and the limit of 1 keeps it from overshooting.
  mPlace = isSmooth ? Lerp(mPlace, target, std::min(Clock::GetDelta() * float(speed), 1.f)) : target;
  mIsPlaced = true;
  GetNode().SetPosition(mPlace);
  // A player who stands lower is in front.
  for (Node* node : {trCharacter.Get(), trSkin.Get()})
    node->SetLocalPosition({node->GetLocalPosition().XY(), mPlace.y * 0.001f});
}

void PlayerBackgroundController::ShowKickLight() {
  struct Light {
    float center, ring;
  } light{0.2f, 0};
  // The flash is taken and cleared in one step, so it lasts for one drawn frame, while the steady
  // light stays until it is set anew. With 50 held and a flash of 100, this frame shows 100 and
  // the next 50 again.
  int strength = std::max(mKickLight, std::exchange(mKickFlash, 0));
  // Comes after the flash is taken, so a kick during the celebration doesn't light up when it
  // ends.
  if (trGoalCelebration->IsActive()) strength = 0;
  // Strengths are compared exactly: a value other than 50 or 100 leaves the dim centre and no
  // ring.
  if (strength == 50) light = {0.5f, 0.6f};
  if (strength == 100) light = {0.8f, 1};
  srBaseCenter->SetAlpha(light.center);
  srBaseKickLight->SetColor((strength == 100 ? POWER_LIGHT : Color()).WithAlpha(light.ring));
}

// ---- What happens to the player

void PlayerBackgroundController::PlayKickScaleAnimation() {
  // The scale is reset because a tween stopped halfway leaves the node enlarged, and the next one
  // would swing back to that size. Two yoyo loops go up to 1.15 in 0.1 s and back in another 0.1
  // s.
  mKickScaleAnim.Kill();
  GetNode().SetScale(1);
  mKickScaleAnim = Tween::Scale(GetNode(), 1.15f, 0.1f).Ease(Ease::LINEAR).Loops(2, Tween::YOYO);
}

void PlayerBackgroundController::PlaySprintParticle() {
  AudioManager::Play(AudioType::PLAYER_SPRINT);
  // A new sprint may come while the last trail is shrinking, so that tween is stopped and the size
  // restored first.
  Tween::Kill(*trSprintTrail);
  trSprintTrail->SetScale(1);
  trSprintTrail->SetActive(true);
  // Half a second at full size, then half a second of shrinking: the trail is gone after about one
  // second.
  InvokeDelayedAction(0.5f, {this, &PlayerBackgroundController::HideSprintTrail}, true);
}

void PlayerBackgroundController::HideSprintTrail() {
  Tween::Scale(*trSprintTrail, 0, 0.5f).OnComplete([this] { trSprintTrail->SetActive(false); });
}

void PlayerBackgroundController::ShowYellowCard() {
  // The reference names the node itself, so the callback that captures it can still use it when
  // the sequence ends, five seconds later: one up, three waiting, one down.
  Node& card = *trYellowCard;
  Tween::Kill(card);
  card.SetLocalPosition({});
  card.SetActive(true);
  CreateSequence()
      .Append(Tween::LocalPosition(card, {0, REFEREE_CARD_VISIBLE_POSITION}, 1))
      .Wait(3)
      .Append(Tween::LocalPosition(card, {}, 1))
      .OnComplete([&card] { card.SetActive(false); });
}

// It is there from the start, so that nothing is loaded when a goal falls.
void PlayerBackgroundController::RefreshGoalCelebration() {
  const Ref<Player> player = mPlayerController->GetPlayer();
  const std::string key = ChooseCosmetic(player ? player->GetEquippedGoalCelebrationItem() : nullptr, "gc_");
  // Refresh may run again for the same player. An effect found under its key is kept; otherwise
  // the old ones go before the new one is made, so that they don't pile up.
  if (trGoalCelebration->FindChild(key)) return;
  for (Node* old : trGoalCelebration->GetChildren()) old->Destroy();
  CreateWorldEffect(key, *trGoalCelebration).GetComponent<WorldCanvas>()->SetLayer(MatchLayers::PLAYERS);
}

void PlayerBackgroundController::ShowGoalCelebration() {
  // A goal and the end of the match can both lead here, perhaps while the last celebration is
  // being hidden. Stopping those tweens keeps two of them from pulling at one scale.
  for (Node* node : {trBase.Get(), trArrow.Get(), trGoalCelebration.Get()}) Tween::Kill(*node);
  trGoalCelebration->SetActive(true);
  Tween::Scale(*trBase, 0, 0.2f);
  Tween::Scale(*trArrow, 0, 0.2f);
  Tween::Scale(*trGoalCelebration, 1, 0.5f).From(Vec2{0, 0}).Ease(Ease::OUT_QUART);
  InvokeDelayedAction(GOAL_CELEBRATION_DURATION, {this, &PlayerBackgroundController::HideGoalCelebration},
                      true);
}

void PlayerBackgroundController::HideGoalCelebration() {
  Tween::Scale(*trBase, 1, 0.2f);
  Tween::Scale(*trArrow, 1, 0.2f);
  // The node stays active until it has shrunk, which also holds the kick light dim for that half
  // second while the disc is already back.
  Tween::Scale(*trGoalCelebration, 0, 0.5f).Ease(Ease::OUT_QUART).OnComplete([this] {
    trGoalCelebration->SetActive(false);
  });
}

// The side that it counts for, own goals included.
void PlayerBackgroundController::OnGameGoal(const Ref<Score>& score) {
  if (mPlayerController && score->scoreTeam == mPlayerController->GetTeam()) ShowGoalCelebration();
}
void PlayerBackgroundController::OnGameMatchFinished(const GameState*, Team winnerTeam,
                                                     const List<Ref<Score>>&) {
  if (mPlayerController && winnerTeam == mPlayerController->GetTeam()) ShowGoalCelebration();
}

void PlayerBackgroundController::HandleKick(int kickerId) {
  const bool isMine = mPlayerController && kickerId == mPlayerController->GetMatchPlayer()->id;
  if (isMine && GetAppSettings()->gameEffect) PlayKickScaleAnimation();
}

void PlayerBackgroundController::HandleTyping(const TypingStatusChangedData& data) {
  if (!mPlayerController || data.playerId != mPlayerController->GetMatchPlayer()->id) return;
  // Any status other than typing takes the sign away.
  trTyping->SetActive(data.status == PlayerChatStatus::TYPING);
}

void PlayerBackgroundController::OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) {
  if (IsThisPlayer(matchPlayer)) trRedCard->SetActive(true);
}
void PlayerBackgroundController::OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) {
  if (IsThisPlayer(matchPlayer)) trRedCard->SetActive(false);
}
void PlayerBackgroundController::OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) {
  // A red card is left to the two penalty events, which also tell when it ends. The yellow one
  // goes by itself.
  if (IsThisPlayer(matchPlayer) && !isRedCard) ShowYellowCard();
}
void PlayerBackgroundController::OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) {
  // Facing and disc colours are what depends on the team here, so a full Refresh isn't needed.
  if (IsThisPlayer(matchPlayer)) RefreshSide();
}
