#pragma once

#include <map>
#include <vector>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "features/match/pitch/player_afk_controller.h"
#include "features/match/pitch/player_background_controller.h"
#include "features/match/pitch/player_init_indicator_controller.h"
#include "match_sim/match_world.h"

class BotController;
class Camera;
class MapController;
struct PlayerPower;
struct PlayerPowerUpdatedData;

// A player on the pitch. Body and rules are those of the match's world (SimPlayer); this shows them.
class PlayerController final : public BaseController, public GameListener {
 public:
  static constexpr float RADIUS = SimPlayer::RADIUS;
  static constexpr float KICK_AREA_RADIUS = SimPlayer::KICK_AREA_RADIUS;
  static inline const Event<PlayerController*> EVENT_CREATED;
  static inline const Event<PlayerController*> EVENT_REMOVED;
  static inline const Event<PlayerController*> EVENT_SELECTED;

  // In the order of their ticks.
  using List = std::vector<PlayerController*>;
  static List ALL;
  static std::map<Team, List> TEAMS;
  static PlayerController* GetById(int id);
  static PlayerController* GetMe();
  // For developers: a tap on the pitch chooses who stands there.
  static void SelectTapped(const Camera* camera);
  static const List& GetByTeam(Team team) { return TEAMS[team]; }

  static PlayerController& Create(Node* parent);
  // Puts the player into the match.
  void SetMatchPlayer(const Ref<MatchPlayer>& matchPlayer);
  void Destroy() override;

  // ---- Who it is
  const Ref<MatchPlayer>& GetMatchPlayer() const { return mMatchPlayer; }
  Ref<Player> GetPlayer() const;  // of the room; may be null
  Team GetTeam() const;
  bool IsMe() const;
  bool IsTeammate(const PlayerController& other) const {
    return &other != this && other.GetTeam() == GetTeam();
  }
  bool IsOpponent(const PlayerController& other) const {
    return &other != this && other.GetTeam() != GetTeam();
  }
  Ref<PlayerPower> GetPlayerPower() const;
  void SetPlayerPower(const Ref<PlayerPower>& playerPower);
  PlayerBackgroundController& GetPlayerBackgroundController() const { return *mPlayerBackgroundController; }

  void EnableBotController();
  BotController* GetBotController() const { return mBotController.Get(); }
  void SetBotLevel(int botLevel);

  // ---- Where it is. The origin until it is in the match.
  const SimPlayer* GetSimPlayer() const;
  Vec2 GetPosition() const;
  Vec2 GetVelocity() const;
  float GetSpeed() const { return GetVelocity().Length(); }
  float GetRadius() const;
  float GetKickRadius() const;
  bool IsBallInKickArea() const;
  bool IsBallAlmostInKickArea() const;
  float GetDistanceToBall() const;  // between the edges
  float GetDistanceToOtherPlayer(const PlayerController& other) const;
  bool IsPlayerAtForwardThanMe(const PlayerController& other) const;
  bool IsInOpponentArea() const { return GetForwardX() > 0; }
  bool IsKickEnable() const;
  bool IsPowerKickActive() const;
  void SetPosition(Vec2 position);
  void SetVelocity(Vec2 velocity);
  void SetShownOffset(Vec2 offset) { mShownOffset = offset; }  // from the body to what is seen

  void OnMatchEvent(const MatchEvent& event);

  void ResetSkillsForSantra();
  void Santra();  // to the place for a kick-off, at rest and with all skills ready

  void Hear(Ears& on) override;
  void OnUpdate() override;
  void OnDestroyed() override;
  void OnGamePlayerShownCard(const Ref<MatchPlayer>& matchPlayer, bool isRedCard) override;

 private:
  MatchWorld* GetWorld() const;
  SimPlayer* GetSim() const;
  float GetForwardX() const;  // towards the other side's goal
  void SetUp();
  void StartBot();
  void LeaveLists();
  void Show(const SimPlayer& player);
  void HandlePower(const Ref<PlayerPowerUpdatedData>& data);

  Child<PlayerBackgroundController> mPlayerBackgroundController{this, "Background"};
  OptionalChild<PlayerInitIndicatorController> mPlayerInitIndicatorController{this, "InitIndicator"};
  Child<PlayerAfkController> mPlayerAfkController{this, ""};
  Handle<BotController> mBotController;
  Handle<MapController> mMap;
  Ref<MatchPlayer> mMatchPlayer;
  Vec2 mShownOffset;
};
