#pragma once

#include <functional>

#include "core/controller/base_controller.h"
#include "match_sim/match_run.h"

class DefenceAreaController;
class GoalController;
class MidfieldController;
class PenaltyAreaController;

// The field of a run: the nodes that show its pitch. Players and ball are controllers of their own, with their places
// in the same world.
//
// The run belongs to its driver: a match, a screen for practice, a replay. The driver keeps it for as long as the field
// is there, runs the ticks in a fixed step (RunLocalTick does for matches on this device) and then calls ShowEvents,
// so that kicks, hits and the referee's decisions are seen and heard once. All that lasts is read from the world in
// every frame.
class MapController final : public BaseController {
 public:
  static inline const Event<> EVENT_MAP_CREATED;
  static Handle<MapController> instance;

  static MapController& Create(Node* parent, MatchRun& run);

  // The nodes of the run's pitch; again when the driver has changed its map. Players and ball stay where they are.
  void CreateMap(const std::function<void(Node&)>& completeAction = {});

  // For pitches without a referee, who says which areas are full.
  void HideAreas();

  // One tick, in which my player does what the game pad says, and what came of it.
  void RunLocalTick();
  void ShowEvents();
  // Seconds that this frame is past the last tick: how far to move on what is drawn. 0 while nothing moves.
  float GetTimeSinceTick() const;

  Node* GetMap() const { return trMap.Get(); }
  MatchRun& GetRun() { return *mRun; }
  MatchWorld& GetWorld() { return mRun->world; }
  const Pitch& GetPitch() const { return mRun->world.GetPitch(); }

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

 private:
  static constexpr Vec2 POST_OFFSET{0, 2};

  PitchGoal GetGoal(size_t index) const;
  template <class T>
  T* FindOnMap(std::string_view path) const;
  void ShakeGoal(Team side, float strength);

  MatchRun* mRun = nullptr;
  std::vector<MatchEvent> mShownEvents;
  int mTickedStep = -1;  // the last one with a tick, by GameManager
  Handle<Node> trMap;
};
