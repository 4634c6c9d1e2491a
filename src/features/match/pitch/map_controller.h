#pragma once

#include <functional>
#include <optional>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "match_sim/match_world.h"

class DefenceAreaController;
class GoalController;
class MidfieldController;
class PenaltyAreaController;

// Hears what the ticks of the match did, as it happens: within the tick.
class MatchEventListener {
 public:
  virtual ~MatchEventListener() = default;
  virtual void OnMatchEvent(const MatchEvent& event) = 0;
};

// The field: the simulated world of the match, and the nodes that show its pitch. Players and ball are
// controllers of their own, with their places in the same world.
//
// A tick, whoever drives it:
//   1. each of PlayerController::ALL gets its input and OnSimulateTick
//   2. BallController::OnSimulateTick
//   3. OnSimulateTick here, for the areas
//   4. SimulatePhysic
class MapController final : public BaseController, public GameListener {
 public:
  static inline const Event<> EVENT_MAP_CREATED;
  static Handle<MapController> instance;

  static MapController& Create(Node* parent);

  // Another map takes over the players and the ball that there are. Nothing happens for a combination that
  // isn't played.
  void CreateMap(const MapSize* mapSize, const MapMode* mapMode, const GameMode* gameMode,
                 const std::function<void(Node&)>& completeAction = {});
  void OnSimulateTick() { mWorld->TickAreas(); }

  Node* GetMap() const { return trMap.Get(); }
  // The world and its pitch are there from the first map on.
  MatchWorld* GetWorld() { return mWorld ? &*mWorld : nullptr; }
  const Pitch& GetPitch() const { return mWorld->GetPitch(); }
  ListenerList<MatchEventListener>& GetMatchEventListeners() { return mMatchEventListeners; }

  Vec2 GetPlayerSantraPosition(const MatchPlayer& matchPlayer) const;
  Rect GetBallAreaRect() const;  // around the origin
  float GetBallAreaWidth() const { return GetPitch().ballAreaSize.x; }
  float GetBallAreaHeight() const { return GetPitch().ballAreaSize.y; }
  float GetPlayerAreaWidth() const { return GetPitch().playerAreaSize.x; }
  float GetPlayerAreaHeight() const { return GetPitch().playerAreaSize.y; }

  // Goals and what belongs to them; the origin and null on free-for-all fields.
  Vec2 GetRedGoalPosition() const { return GetGoal(0).position; }
  Vec2 GetBlueGoalPosition() const { return GetGoal(1).position; }
  Vec2 GetRedGoalTopPostPosition() const { return GetGoal(0).topPost; }
  Vec2 GetRedGoalBottomPostPosition() const { return GetGoal(0).bottomPost; }
  Vec2 GetBlueGoalTopPostPosition() const { return GetGoal(1).topPost; }
  Vec2 GetBlueGoalBottomPostPosition() const { return GetGoal(1).bottomPost; }
  // Just inside the posts: where to aim.
  Vec2 GetRedGoalTopPostOffsetPosition() const { return GetRedGoalTopPostPosition() - POST_OFFSET; }
  Vec2 GetRedGoalBottomPostOffsetPosition() const { return GetRedGoalBottomPostPosition() + POST_OFFSET; }
  Vec2 GetBlueGoalTopPostOffsetPosition() const { return GetBlueGoalTopPostPosition() - POST_OFFSET; }
  Vec2 GetBlueGoalBottomPostOffsetPosition() const { return GetBlueGoalBottomPostPosition() + POST_OFFSET; }
  Vec2 GetRedOutSpotPosition() const;
  Vec2 GetBlueOutSpotPosition() const;

  GoalController* GetRedGoalController() const;
  GoalController* GetBlueGoalController() const;
  PenaltyAreaController* GetRedPenaltyAreaController() const;
  PenaltyAreaController* GetBluePenaltyAreaController() const;
  DefenceAreaController* GetRedDefenceAreaController() const;
  DefenceAreaController* GetBlueDefenceAreaController() const;
  MidfieldController* GetMidfieldController() const;

  void Hear(Ears& on) override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnGameMapSizeChanged(const MapSize* mapSize) override;

 private:
  static constexpr Vec2 POST_OFFSET{0, 2};

  PitchGoal GetGoal(size_t index) const;
  template <class T>
  T* FindOnMap(std::string_view path) const;
  void ReplaceWorld(const MapType& map);
  void Tell(const MatchEvent& event);
  void ShakeGoal(Team side, float strength);

  std::optional<MatchWorld> mWorld;
  ListenerList<MatchEventListener> mMatchEventListeners;
  Handle<Node> trMap;
};
