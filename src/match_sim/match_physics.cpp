// How the match world lends its players and its ball to the physics.
#include <algorithm>
#include <numeric>

#include "match_sim/match_world.h"

namespace {

using Layer = GameObjectLayer;

// A ball wall has no pair with players and a player wall none with the ball, so each holds back
// its own kind. A locker is paired with the one colour it is named after: a circle on the blue
// locker's layer is for blue players, and red ones have no pair with it.
constexpr std::pair<Layer, Layer> COLLIDING_LAYERS[] = {
    {Layer::BALL, Layer::RED_PLAYER},
    {Layer::BALL, Layer::BLUE_PLAYER},
    {Layer::RED_PLAYER, Layer::RED_PLAYER},
    {Layer::RED_PLAYER, Layer::BLUE_PLAYER},
    {Layer::BLUE_PLAYER, Layer::BLUE_PLAYER},
    // Posts and nets.
    {Layer::DEFAULT, Layer::BALL},
    {Layer::DEFAULT, Layer::RED_PLAYER},
    {Layer::DEFAULT, Layer::BLUE_PLAYER},
    {Layer::BALL_AREA, Layer::BALL},
    {Layer::PLAYER_AREA, Layer::RED_PLAYER},
    {Layer::PLAYER_AREA, Layer::BLUE_PLAYER},
    {Layer::GOAL_LINE, Layer::BALL},
    {Layer::RED_PLAYER_LOCKER, Layer::RED_PLAYER},
    {Layer::BLUE_PLAYER_LOCKER, Layer::BLUE_PLAYER},
};

constexpr float PLAYER_BOUNCE = 0.1f;

}  // namespace

// The order of adding fixes the shape numbers that the other methods count with. With 30 solid
// parts, these get 0 to 29, the lock circle 30, the ball 31, and the players follow from 32.
// mParts grows in step with the shapes, so its index is the shape's number; a body added in
// between would shift that.
void MatchWorld::AddBodies() {
  for (auto [a, b] : COLLIDING_LAYERS) mPhysics.SetCollides(int(a), int(b));
  for (const PitchPart& part : mPitch.parts) {
    if (!part.IsSolid()) continue;
    mPhysics.AddShape(mPhysics.AddBody({.position = part.position}), part.GetShape());
    mParts.push_back(&part);
  }
  // Looked up only now, since FindShape searches the mParts that the loop above fills.
  for (const FieldArea& area : mAreas) mAreaShapes.push_back(FindShape(area.GetPart().path));
  // Radius 0 is a placeholder: WriteAreas sets radius, layer and place before each step.
  mLockShape = mPhysics.AddShape(mPhysics.AddBody({}), PhysicsShape::Circle(0));
  PhysicsShape disc = PhysicsShape::Circle(ball.radius);
  disc.layer = int(Layer::BALL);
  disc.bounce = 1;  // what it meets decides
  mBallShape = mPhysics.AddShape(mPhysics.AddBody({.isBullet = true}), disc);
}

// The index in mParts is the shape's number. A part that isn't solid has no shape and gives -1, as
// an unknown path does.
int MatchWorld::FindShape(std::string_view path) const {
  for (size_t i = 0; i < mParts.size(); i++) {
    if (mParts[i]->path == path) return int(i);
  }
  return -1;
}

// Touches are raised after the bodies are read back, so listeners find the new positions, and
// before the frame counts up, so the events carry the number of the tick that caused them.
void MatchWorld::StepPhysics() {
  WriteBodies();
  mPhysics.Step();
  ReadBodies();
  RaiseTouches();
  frame++;
}

// Player shapes go by id: if players 9 and 4 joined in that order, the order becomes {1, 0}, and
// player 4 gets the first shape after the ball.
void MatchWorld::OrderPlayers() {
  mPlayerOrder.resize(players.size());
  std::iota(mPlayerOrder.begin(), mPlayerOrder.end(), 0);
  std::sort(mPlayerOrder.begin(), mPlayerOrder.end(),
            [&](int a, int b) { return players[a].id < players[b].id; });
}

void MatchWorld::WriteBodies() {
  OrderPlayers();
  // Everything up to and including the ball stays, and only the tail for the players grows or
  // shrinks with the roster.
  const size_t count = mBallShape + 1 + players.size();
  mPhysics.bodies.resize(count);
  mPhysics.shapes.resize(count);
  // A kinematic ball isn't pushed by the players who run into it, which keeps it in place until a
  // kick gives it speed.
  mPhysics.bodies[mBallShape] = {.type = IsBallFrozen() ? BodyType::KINEMATIC : BodyType::DYNAMIC,
                                 .position = ball.position,
                                 .velocity = ball.velocity,
                                 .spin = ball.spin,
                                 .mass = ball.mass,
                                 .isBullet = true};
  for (size_t i = 0; i < players.size(); i++) {
    const SimPlayer& player = players[mPlayerOrder[i]];
    const int id = mBallShape + 1 + int(i);
    mPhysics.bodies[id] = {.type = BodyType::DYNAMIC,
                           .position = player.position,
                           .velocity = player.velocity,
                           .mass = player.power.mass};
    PhysicsShape& disc = mPhysics.shapes[id];
    disc.body = id;
    disc.radius = player.GetRadius();
    disc.layer = int(player.GetLayer());
    disc.bounce = PLAYER_BOUNCE;
  }
  WriteAreas();
}

// An area may be closed to some players and open to others, while its shape is there for all of
// them. So the shape is enabled as soon as one player is shut out, and ignored for each player who
// isn't.
void MatchWorld::WriteAreas() {
  for (size_t i = 0; i < mAreas.size(); i++) {
    const int area = mAreaShapes[i];
    bool isEnabled = false;
    for (size_t p = 0; p < players.size(); p++) {
      const bool isClosed = mAreas[i].IsClosedTo(players[mPlayerOrder[p]]);
      mPhysics.SetIgnored(area, mBallShape + 1 + int(p), !isClosed);
      isEnabled |= isClosed;
    }
    mPhysics.shapes[area].isEnabled = isEnabled;
  }

  PhysicsShape& lock = mPhysics.shapes[mLockShape];
  lock.isEnabled = HasLockArea() && IsBallFrozen();
  lock.radius = GetLockRadius();
  // The lock shuts out the side that doesn't take the set piece: red's throw-in uses the blue
  // locker's layer.
  lock.layer = int(mGameStateTeam == Team::RED ? Layer::BLUE_PLAYER_LOCKER : Layer::RED_PLAYER_LOCKER);
  mPhysics.bodies[mLockShape].position = ball.position;
}

// For a red kick-off both lines and RedArc are on and BlueArc is off; with NONE all four are off.
void MatchWorld::SetMidfield(Team kickingTeam) {
  const bool isOn = kickingTeam != Team::NONE, isRed = kickingTeam == Team::RED;
  for (auto [path, isEnabled] : {std::pair{"Midfield/Lines/Top", isOn},
                                 {"Midfield/Lines/Bottom", isOn},
                                 {"Midfield/RedArc", isOn && isRed},
                                 {"Midfield/BlueArc", isOn && !isRed}}) {
    // Fields without two goals have no midfield parts, and FindShape then gives -1.
    const int shape = FindShape(path);
    if (shape >= 0) mPhysics.shapes[shape].isEnabled = isEnabled;
  }
}

// Relies on the mPlayerOrder that WriteBodies made for this step; sorting a changed roster in
// between would give players each other's movement.
void MatchWorld::ReadBodies() {
  ball.position = mPhysics.bodies[mBallShape].position;
  ball.velocity = mPhysics.bodies[mBallShape].velocity;
  for (size_t i = 0; i < players.size(); i++) {
    SimPlayer& player = players[mPlayerOrder[i]];
    player.position = mPhysics.bodies[mBallShape + 1 + i].position;
    player.velocity = mPhysics.bodies[mBallShape + 1 + i].velocity;
  }
}

// Before the roster changes, whoever follows the ball is told that they have all left it: who still touches it then does so
// anew in the next tick.
void MatchWorld::TakePlayersOffBall() {
  // The touches name shapes of the roster as it still is, so the order has to be that of before
  // the change.
  OrderPlayers();
  for (const PhysicsTouch& touch : mPhysics.touches) {
    const int place = touch.b - mBallShape - 1;
    // After a return to an earlier moment they may name somebody who has gone.
    if (touch.a != mBallShape || place >= int(players.size()) || !onEvent) continue;
    const SimPlayer& player = players[mPlayerOrder[place]];
    onEvent({.type = MatchEvent::Type::LEFT,
             .frame = frame,
             .playerId = player.id,
             .point = player.position,
             .ball = ball});
  }
  ForgetPlayerTouches();
}

// A touch is known by its shapes, and a change of the roster gives players other ones.
void MatchWorld::ForgetPlayerTouches() {
  std::erase_if(mPhysics.touches, [&](const PhysicsTouch& touch) { return touch.b > mBallShape; });
}

// Contacts are first turned into events and only then raised, because a listener may change the
// roster that the shape numbers are resolved with.
void MatchWorld::RaiseTouches() {
  mTouches.clear();
  for (const PhysicsContact& contact : mPhysics.contacts) {
    const auto [a, b, point] = contact.touch;
    // The lower number comes first in a touch, so a part is `a` beside the ball, and the ball is
    // `a` beside a player. The lock circle's number equals mParts.size() and falls out, as do
    // contacts that don't involve the ball.
    const bool isPart = b == mBallShape && a < int(mParts.size()), isPlayer = a == mBallShape;
    if (!isPart && !isPlayer) continue;
    const bool isEnter = contact.type == PhysicsContact::Type::ENTER;
    MatchEvent event{.type = isEnter ? MatchEvent::Type::TOUCHED : MatchEvent::Type::LEFT, .frame = frame};
    if (isPart) event.part = mParts[a];
    if (isPlayer) event.playerId = players[mPlayerOrder[b - mBallShape - 1]].id;
    event.point = point;
    event.ball = ball;
    mTouches.push_back(event);
  }
  // A listener may change the players, so nothing here refers to them any more.
  for (const MatchEvent& event : mTouches) {
    if (onEvent) onEvent(event);
  }
}

// Bodies are written first, so that the ray meets players and ball where they are now, even if
// they were placed elsewhere since the last step.
std::optional<RayHit> MatchWorld::CastRay(Vec2 start, Vec2 end, uint32_t layers) {
  WriteBodies();
  return mPhysics.CastRay(start, end, layers);
}
