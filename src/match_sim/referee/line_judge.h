#pragma once

#include "match_sim/referee/local_referee.h"

// Tells the referee when the ball has crossed a line, and who gets it. The goal line counts as soon as the
// ball touches the area behind it. The areas along the other lines lie inside the field: the ball is out when
// it leaves one of them outwards. A set piece may start outside and never come in: that ball is out as soon
// as it is further than its own width beyond a line, which Update sees. Only what happens in play counts.
class LineJudge {
 public:
  // `ownership` knows who played the ball last.
  LineJudge(Match& match, MatchWorld& world, BallOwnership& ownership, LocalReferee& referee)
      : mMatch(match),
        mWorld(world),
        mOwnership(ownership),
        mReferee(referee),
        mHasLines(world.GetPitch().Find("BallArea/TouchLine1")) {}

  // Of every event of the world; `now` is the game's time in seconds.
  void OnMatchEvent(const MatchEvent& event, float now);

  void Update();  // every tick

  // Makes the situation that a button of the panel names.
  void HandleMatchTestPanelData(const MatchTestPanelData& data, float now);

 private:
  void HandleGoal(Team goalTeam, float now);
  void TriggerTouch();
  void TriggerOutOrCorner(Team outLineTeam);
  void Out(Team team);

  void ForceGoal(Team goalTeam, float now);
  void ForceTouch(Team team);
  void ForceOutOrCorner(const MatchTestPanelData& data);
  void GiveBallToOpponentOf(Team team);
  const SimPlayer* FindScorer(Team goalTeam) const;
  Vec2 GetFieldEnd() const { return mWorld.GetPitch().ballAreaSize * 0.5f; }

  Match& mMatch;
  MatchWorld& mWorld;
  BallOwnership& mOwnership;
  LocalReferee& mReferee;
  const bool mHasLines;  // on other fields the ball plays off walls
};
