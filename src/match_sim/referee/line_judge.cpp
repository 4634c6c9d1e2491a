/*
 * Turns the ball's meetings with trigger areas, and its place in each tick, into calls to the
 * referee for goals, touches, outs and corners. Events arrive through OnMatchEvent, while Update
 * catches a ball that is far outside without one; both lead to the same Trigger methods, which
 * check the place again before they decide by the last owner who gets the ball. The Force methods
 * set up the ball and its owner themselves and then call the referee, without waiting for physics.
 */
#include "match_sim/referee/line_judge.h"

#include <algorithm>

#include "match_sim/match_run.h"
#include "model/match/messages.h"

namespace {

std::string GetTriggerPath(Team goalTeam) {
  return "Goals/Goal" + std::to_string(int(goalTeam)) + "/GoalLine/Trigger";
}

}  // namespace

LineJudge::LineJudge(Match& match, MatchRun& run, Referee& referee)
    : mMatch(match), mRun(run), mWorld(run.world), mReferee(referee) {}

void LineJudge::OnMatchEvent(const MatchEvent& event) {
  if (!event.part || !event.part->isTrigger || mMatch.GetGameState() != GameState::PLAYING) return;
  const std::string& path = event.part->path;
  if (event.type == MatchEvent::Type::TOUCHED) {
    const std::vector<PitchGoal>& goals = mWorld.GetPitch().goals;
    // Teams count from 1, as the goals' paths do: a touch of Goals/Goal2/GoalLine/Trigger is a
    // goal against Team(2).
    for (int team = 1; team <= int(goals.size()); team++) {
      if (path == GetTriggerPath(Team(team))) return HandleGoal(Team(team));
    }
  } else if (path.starts_with("BallArea/TouchLine")) {
    TriggerTouch();
  } else if (path.starts_with("BallArea/OutLine")) {
    // Red's goal line lies at negative x and blue's at positive x, here and in the methods below.
    TriggerOutOrCorner(event.part->position.x > 0 ? Team::BLUE : Team::RED);
  }
}

void LineJudge::Update() {
  if (!mWorld.GetPitch().isOpen || mMatch.GetGameState() != GameState::PLAYING) return;
  const SimBall& ball = mWorld.ball;
  // The margin is the ball's full width: with a half field of 20 and a radius of 0.25, the ball is
  // out beyond 20.5.
  const Vec2 end = GetFieldEnd() + Vec2{ball.radius, ball.radius} * 2;
  // The post's y serves as half the goal's width. A ball behind the line between the posts is left
  // to the goal's trigger.
  const bool isInGoal = std::abs(ball.position.y) < mWorld.GetPitch().goals[0].topPost.y;
  // Tested first, so a ball beyond both lines at a corner counts as a touch.
  if (std::abs(ball.position.y) > end.y)
    TriggerTouch();
  else if (std::abs(ball.position.x) > end.x && !isInGoal)
    TriggerOutOrCorner(ball.position.x > 0 ? Team::BLUE : Team::RED);
}

// A ball that nobody has touched since the kick-off is credited to the first opponent of that goal.
const SimPlayer* LineJudge::FindScorer(Team goalTeam) const {
  const std::vector<SimPlayer>& players = mWorld.players;
  auto isOpponent = [&](const SimPlayer& player) { return player.team != goalTeam; };
  const auto opponent = std::ranges::find_if(players, isOpponent);
  if (opponent != players.end()) return &*opponent;
  // With no opponent on the pitch the first player gets the goal, even if it is his own; null only
  // when nobody is there.
  return players.empty() ? nullptr : &players.front();
}

void LineJudge::HandleGoal(Team goalTeam) {
  BallOwnership::Scorers scorers =
      mRun.ownership.GetScorers(goalTeam, mRun.GetTime(), mWorld.GetSettings().maxAssistTime);
  Ref<MatchPlayer> scorer = mMatch.GetMatchPlayerById(scorers.scorerId);
  // The scorer's id may belong to nobody in the match, for instance when no kick is credited. If
  // the fallback finds nobody either, the referee isn't called and no goal is given.
  if (!scorer) {
    if (const SimPlayer* player = FindScorer(goalTeam)) scorer = mMatch.GetMatchPlayerById(player->id);
  }
  const Ref<MatchPlayer> assist = mMatch.GetMatchPlayerById(scorers.assistId);
  if (scorer) mReferee.HandleGoal(goalTeam, *scorer, assist.get());
}

// Without a last owner the ball goes to those in whose half it left.
void LineJudge::TriggerTouch() {
  const Vec2 ball = mWorld.ball.position;
  // The area lies inside the field, so a ball can also leave it inwards; that one is still in play
  // and is dropped here.
  if (std::abs(ball.y) <= GetFieldEnd().y) return;
  const auto& owner = mRun.ownership.GetCurrentOwner();
  const Team half = ball.x > 0 ? Team::BLUE : Team::RED;
  mReferee.HandleTouch(owner ? GetOpponentTeam(owner->team) : half);
}

void LineJudge::TriggerOutOrCorner(Team outLineTeam) {
  const float x = mWorld.ball.position.x, end = GetFieldEnd().x;
  // The same test for the goal lines. With an end of 20, red's line counts at x = -20.1 but not at
  // -19.9.
  if (outLineTeam == Team::RED ? x >= -end : x <= end) return;
  const auto& owner = mRun.ownership.GetCurrentOwner();
  // A corner needs a last owner who defends this line. An attacker's ball, or one without an
  // owner, is an out.
  if (owner && owner->team == outLineTeam)
    mReferee.HandleCorner(GetOpponentTeam(outLineTeam));
  else
    Out(outLineTeam);
}

// Opponents between the spot and the goal line would be in the way of nobody but the kicker: they step before
// it.
void LineJudge::Out(Team team) {
  const PitchPart* spot =
      mWorld.GetPitch().Find(team == Team::RED ? "RedPenaltyArea/OutSpot" : "BluePenaltyArea/OutSpot");
  const float forward = team == Team::RED ? 1 : -1;
  // For red, forward is 1: with the spot at x = -18, an opponent at -19 within the radius is put
  // at -17 and keeps his y. If the pitch has no such spot, nobody moves and the out is still
  // given.
  for (SimPlayer& player : mWorld.players) {
    if (!spot || player.team != GetOpponentTeam(team)) continue;
    const Vec2 away = player.position - spot->position;
    const bool isBehind = away.x * forward < 0;
    if (isBehind && away.Length() < MatchWorld::OUT_CORNER_AREA_RADIUS)
      player.position.x = spot->position.x + forward;
  }
  mReferee.HandleOut(team);
}

// The first button that is set wins. A goal for red falls in blue's goal, hence the swapped teams.
void LineJudge::HandleMatchTestPanelData(const MatchTestPanelData& data) {
  if (data.redGoal) return ForceGoal(Team::BLUE);
  if (data.blueGoal) return ForceGoal(Team::RED);
  if (data.redTouch || data.blueTouch) return ForceTouch(data.redTouch ? Team::RED : Team::BLUE);
  if (data.redOut || data.blueOut || data.redCorner || data.blueCorner) ForceOutOrCorner(data);
}

void LineJudge::ForceGoal(Team goalTeam) {
  // An owner who is there already is kept, so the goal can be credited by the usual rules;
  // otherwise one is chosen to stand in.
  const SimPlayer* scorer = mRun.ownership.GetCurrentOwner() ? nullptr : FindScorer(goalTeam);
  if (scorer) mRun.ownership.SetCurrentOwner(scorer->id, scorer->team);
  mWorld.ball.position = mWorld.GetPitch().Find(GetTriggerPath(goalTeam))->position;
  const GameState* state = mMatch.GetGameState();
  // OnMatchEvent takes goals only in PLAYING; here SANTRA will do as well. In other states the
  // ball is moved but nothing is scored.
  if (state == GameState::PLAYING || state == GameState::SANTRA) HandleGoal(goalTeam);
}

void LineJudge::GiveBallToOpponentOf(Team team) {
  const std::vector<SimPlayer>& players = mWorld.players;
  const auto owner = std::ranges::find(players, GetOpponentTeam(team), &SimPlayer::team);
  // If the other team has no players, the owner stays as it was.
  if (owner != players.end()) mRun.ownership.SetCurrentOwner(owner->id, owner->team);
}

void LineJudge::ForceTouch(Team team) {
  GiveBallToOpponentOf(team);
  SimBall& ball = mWorld.ball;
  const float side = ball.position.y > 0 ? 1 : -1;
  // Worked out before ResetBall and set after it, so the reset can't change the side or x that the
  // ball had.
  const Vec2 place{ball.position.x, side * (GetFieldEnd().y + ball.radius)};
  mWorld.ResetBall();
  ball.position = place;
  mReferee.HandleTouch(team);
}

void LineJudge::ForceOutOrCorner(const MatchTestPanelData& data) {
  const Team team = data.redOut || data.redCorner ? Team::RED : Team::BLUE;
  const bool isOut = data.redOut || data.blueOut;
  GiveBallToOpponentOf(team);
  // The team named gets the ball: an out is at its own line, a corner at the opponent's. Red's out
  // and blue's corner are therefore on the left, blue's out and red's corner on the right.
  const bool isLeft = (team == Team::RED) == isOut;
  const Vec2 end = GetFieldEnd();
  SimBall& ball = mWorld.ball;
  mWorld.ResetBall();
  // One radius beyond the goal line, but one radius inside the touch line, so that only the goal
  // line is crossed.
  ball.position = {(isLeft ? -1 : 1) * (end.x + ball.radius), end.y - ball.radius};
  if (isOut)
    Out(team);
  else
    mReferee.HandleCorner(team);
}
