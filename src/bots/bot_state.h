#pragma once

#include <optional>

#include "common/vec2.h"

// What a bot knows of the match in one tick. "Side" is a half of the field or the way to it, "top" is y up,
// "me" is the bot; opponents are all who are not of its team. Distances are units of the field, the ball
// counts by its centre.
struct BotState {
  struct Triangle {
    Vec2 point1;  // the tip
    Vec2 point2, point3;
    Vec2 pCenter;  // the far end of the axis
  };

  bool ballInsideBallArea = false;  // between its left and right ends
  bool ballInKickArea = false;      // I can kick it
  bool ballInsideMyPenaltyArea = false;
  bool ballInsideOpponentPenaltyArea = false;
  bool ballInsideMySide = false;  // or on the halfway line
  bool ballInsideOpponentSide = false;
  bool ballInBlueSide = false;
  bool ballInRedSide = false;
  bool ballInTopArea = false;
  bool ballInBottomArea = false;

  // In the outer half of a half.
  bool ballCloseToMyPenaltyArea = false;
  bool ballCloseToOpponentPenaltyArea = false;
  bool ballCloseToTopWall = false;
  bool ballCloseToBottomWall = false;

  // Near an end wall and beside its goal, not in front of it.
  bool ballCloseToLeftWall = false;
  bool ballCloseToRightWall = false;
  bool ballCloseToMyGoalWall = false;
  bool ballCloseToOpponentGoalWall = false;

  // Where the ball would go if I ran through it: into a goal, or within 45 degrees of the way to a wall.
  bool ballTowardsToOpponentGoal = false;
  bool ballTowardsToTopWall = false;
  bool ballTowardsToBottomWall = false;
  bool ballTowardsToLeftWall = false;
  bool ballTowardsToRightWall = false;
  bool ballTowardsToMySideWall = false;
  bool ballTowardsToOpponentSideWall = false;
  bool ballTowardsToMyGoal = false;

  // Seen from me. "Completely": by my radius or more.
  bool ballAtMySide = false;
  bool ballAtOpponentSide = false;
  bool ballOutsideBallArea = false;  // beyond its left or right end
  bool ballAtTop = false;
  bool ballAtBottom = false;
  bool ballAtLeft = false;
  bool ballAtRight = false;
  bool ballAtCompletelyTop = false;
  bool ballAtCompletelyBottom = false;
  bool ballAtCompletelyLeft = false;
  bool ballAtCompletelyRight = false;
  bool ballAtCompletelyMySide = false;
  bool ballAtCompletelyOpponentSide = false;

  bool shootSafeToGoal = false;  // a kick from where I stand goes in, and no opponent is in its way
  // No opponent stands between the ball and that part of the opponents' goal, 50 away at most.
  bool ballSeesTopOfGoal = false;
  bool ballSeesCenterOfGoal = false;
  bool ballSeesBottomOfGoal = false;
  bool ballSeesGoal = false;

  bool ballGoingToMySide = false;  // faster than 10 a second
  bool ballGoingToOpponentSide = false;
  bool ballIsAlmostInGoal = false;

  float ballDistanceToTopWall = 0;
  float ballDistanceToBottomWall = 0;
  float ballDistanceToLeftWall = 0;
  float ballDistanceToRightWall = 0;

  bool meOutsideBallArea = false;  // beyond its left or right end
  // Closest to where the ball is heading.
  bool meClosestToBallInMyTeam = false;
  bool meClosestToBallInEveryone = false;
  bool meClosestToMyGoalInMyTeam = false;
  bool meClosestToOpponentGoalInMyTeam = false;

  bool closestTeammateAvailableForPass = false;
  bool anyTeammateInBallKickTriangle = false;
  bool anyTeammateCloseToMeAtFront = false;  // in forwardTeammateTriangle
  bool anyOpponentInKickArea = false;        // who can kick the ball
  bool anyOpponentAlmostInKickArea = false;  // less than 2 away from the ball
  bool anyOpponentInBallKickTriangle = false;
  bool anyOpponentCloseToMeAtFront = false;  // in forwardOpponentTriangle
  bool anyOpponentCanGoal = false;
  bool myTeamClosestToBall = false;

  // My rank in my team by the distance to a goal, 0 for the nearest.
  int defensivePositionIndex = 0;  // to my goal
  int offensivePositionIndex = 0;  // to the opponents'
  int teamSize = 0;

  Triangle forwardTeammateTriangle;          // 40 ahead of me
  Triangle forwardOpponentTriangle;          // 15 ahead of me
  std::optional<Triangle> ballKickTriangle;  // from me along my kick, while I can kick the ball
  Triangle shootTriangle;                    // from the ball to top, centre and bottom of the opponents' goal
};
