#pragma once

#include "match_sim/match_world.h"
#include "model/match/records.h"

class MatchRun;
class Referee;
struct MatchTestPanelData;

// Tells the referee when the ball has crossed a line, and who gets it. The goal line counts as soon as the
// ball touches the area behind it. The areas along the other lines lie inside the field: the ball is out when
// it leaves one of them outwards. A set piece may start outside and never come in: that ball is out as soon
// as it is further than its own width beyond a line, which Update sees. Only what happens in play counts.
class LineJudge {
 public:
  LineJudge(Match& match, MatchRun& run, Referee& referee);

  void OnMatchEvent(const MatchEvent& event);  // of every event of the world
  void Update();                               // every tick

  // Makes the situation that a button of the panel names.
  void HandleMatchTestPanelData(const MatchTestPanelData& data);

 private:
  void HandleGoal(Team goalTeam);
  void TriggerTouch();
  void TriggerOutOrCorner(Team outLineTeam);
  void Out(Team team);

  void ForceGoal(Team goalTeam);
  void ForceTouch(Team team);
  void ForceOutOrCorner(const MatchTestPanelData& data);
  void GiveBallToOpponentOf(Team team);
  const SimPlayer* FindScorer(Team goalTeam) const;
  Vec2 GetFieldEnd() const { return mWorld.GetPitch().ballAreaSize * 0.5f; }

  Match& mMatch;
  MatchRun& mRun;
  MatchWorld& mWorld;
  Referee& mReferee;
};
