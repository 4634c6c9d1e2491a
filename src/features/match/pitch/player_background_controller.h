#pragma once

#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/label.h"
#include "engine/world_sprite.h"
#include "features/match/pitch/player_bubbles.h"
#include "ui/widgets/skin_layout.h"

class PlayerController;
struct PlayerPower;
struct TypingStatusChangedData;

// What is seen of a player: the disc in the team's colour with its light, the hero or skin, the name, and what happens
// to them. It follows the player's node; others' players are smoothed in server matches, whose corrections
// would make them jump.
class PlayerBackgroundController final : public BaseController, public GameListener {
 public:
  static constexpr float REFEREE_CARD_VISIBLE_POSITION = 3.25f;
  static constexpr int GOAL_CELEBRATION_DURATION = 4;  // seconds

  void SetPlayerController(PlayerController& playerController);
  void SetPlayerPower(const PlayerPower& playerPower);
  SpritePtr GetHeroSprite() const;

  // 50 while a kick is held ready, 100 for a power kick, else 0.
  void SetKickLight(int strength) { mKickLight = strength; }
  // For one frame at least: a kick may come in the tick in which its button went down.
  void FlashKickLight(int strength) { mKickFlash = strength; }
  void SetJoystickAngle(float angle) { mJoystickAngle = angle; }
  void PlaySprintParticle();
  void PlayKickScaleAnimation();
  // Disc and arrow make room for it.
  void ShowGoalCelebration();

  void Hear(Ears& on) override;
  void BindViews() override;
  void OnStart() override;
  void OnLateUpdate() override;
  void OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) override;
  void OnGameGoal(const Ref<Score>& score) override;
  void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                           const List<Ref<Score>>& scores) override;
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;

 private:
  void HandleKick(int kickerId);
  void HandleTyping(const TypingStatusChangedData& data);
  void Refresh();
  void RefreshCharacter();
  void RefreshArrow(bool isDirectionIndicatorOn);
  void RefreshSide();
  void RefreshGoalCelebration();
  void HideGoalCelebration();
  void Follow();
  void ShowKickLight();
  void ShowYellowCard();
  void HideSprintTrail();
  bool IsThisPlayer(const Ref<MatchPlayer>& matchPlayer) const;

  Child<Label> tvUsername{this, "Username/Text"};
  Child<Node> trUsername{this, "Username"};
  Child<Node> trTyping{this, "Typing"};
  Child<Node> trRedCard{this, "RedCard"};
  Child<Node> trYellowCard{this, "YellowCard"};
  Child<Node> trSprintTrail{this, "SprintTrail"};
  Child<Node> trCharacter{this, "Character"}, trSkin{this, "Skin"};
  Child<SkinLayout> skinLayout{this, "Skin/SkinLayout"};
  Child<WorldSprite> srHero{this, "Character/Hero"};
  Child<WorldSprite> srGlasses{this, "Character/Glasses"};
  Child<WorldSprite> srCollarLeft{this, "Character/CollarLeft"};
  Child<WorldSprite> srCollarRight{this, "Character/CollarRight"};
  Child<WorldSprite> srBaseCenter{this, "Base/Center"};
  Child<WorldSprite> srBaseBorder{this, "Base/Border"};
  Child<WorldSprite> srBaseKickLight{this, "Base/KickLight"};
  Child<Node> trArrow{this, "Arrow"}, trBase{this, "Base"};
  Child<Node> trGoalCelebration{this, "GoalCelebration"};
  Child<PlayerEmojiLayout> playerEmojiLayout{this, "EmojiLayout"};
  Child<PlayerShoutLayout> playerShoutLayout{this, "ShoutLayout"};
  Child<WorldSprite> srArrow{this, "Arrow/Icon"};

  struct Sign {
    Handle<Node> node;
    Vec2 scale;  // for a player of size 1
  };
  std::vector<Sign> mSigns;  // keep their size whatever the player's is
  Handle<PlayerController> mPlayerController;
  Vec2 mPlace;  // where it is drawn
  float mJoystickAngle = 0;
  bool mIsPlaced = false;
  int mKickLight = 0, mKickFlash = 0;
  Tween mKickScaleAnim;
};
