#include "engine/tween.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"

namespace {

struct TweenTest : testing::Test {
  ~TweenTest() override { Loop::Shutdown(); }
  // In steps that binary fractions meet exactly.
  void Run(float seconds) {
    for (float left = seconds; left > 0; left -= 1 / 16.f) Loop::Frame(std::min(left, 1 / 16.f));
  }
  float X() const { return node.GetRectangle()->GetAnchoredPosition().x; }
  std::string Taken() { return std::exchange(calls, ""); }
  Action Say(const std::string& word) {
    return [this, word] { calls += word + " "; };
  }

  Node& node = Node::Create("node");
  Rectangle& rectangle = node.AddComponent<Rectangle>();
  std::string calls;
};

TEST_F(TweenTest, RunsThroughDelayAndLoopsAndLosesNoTime) {
  struct Case {
    const char* name;
    Tween::LoopMode mode;
    float at1, at2, atEnd;  // half a second into the first and the second loop, and after the third
  } cases[] = {
      {"restart", Tween::RESTART, 50, 50, 100},
      {"yoyo", Tween::YOYO, 50, 50, 100},
      {"increment", Tween::INCREMENT, 50, 150, 300},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    rectangle.SetAnchoredPosition({0, 7});
    Tween tween = Tween::AnchoredX(node, 100, 1).Ease(Ease::LINEAR).Delay(0.5f).Loops(3, c.mode);
    tween.OnLoop(Say("loop")).OnComplete(Say("end"));
    Run(0.5f);
    EXPECT_FLOAT_EQ(X(), 0);
    Run(0.5f);
    EXPECT_FLOAT_EQ(X(), c.at1);
    Run(1);
    EXPECT_FLOAT_EQ(X(), c.at2);
    Run(1.25f);
    EXPECT_EQ(Taken(), "loop loop ");
    Run(1);
    EXPECT_EQ(Taken(), "loop end ");
    EXPECT_FLOAT_EQ(X(), c.atEnd);
    EXPECT_EQ(rectangle.GetAnchoredPosition().y, 7);
    EXPECT_FALSE(tween.IsRunning());
  }
}

TEST_F(TweenTest, StartsFromWhatItFindsWhenItsTimeComes) {
  Tween::AnchoredX(node, 100, 1).Ease(Ease::LINEAR).Delay(1);
  Run(0.5f);
  rectangle.SetAnchoredPosition({50, 0});
  Run(1);
  EXPECT_FLOAT_EQ(X(), 75);
  Tween::Scale(node, 1, 1).From(0.f).Delay(1);
  EXPECT_EQ(node.GetScale(), (Vec2{0, 0}));
}

TEST_F(TweenTest, StoppingLeavesOrCompletesAndIsSafeAtAnyMoment) {
  GroupFader& fader = node.AddComponent<GroupFader>();
  Tween::AnchoredX(node, 100, 1).Ease(Ease::LINEAR).OnComplete(Say("killed"));
  Tween::Alpha(fader, 0, 1).Ease(Ease::LINEAR);
  Run(0.5f);
  EXPECT_TRUE(Tween::IsRunning(node));
  Tween::Kill(node);
  EXPECT_FALSE(Tween::IsRunning(node));
  Run(0.25f);
  EXPECT_FLOAT_EQ(X(), 50);
  EXPECT_FLOAT_EQ(fader.alpha, 0.25f);
  Tween::Complete(fader);
  EXPECT_FLOAT_EQ(fader.alpha, 0);
  EXPECT_EQ(Taken(), "");

  // One stops itself and the next while they run, and starts another, which waits for the next frame.
  Tween first, second, third;
  first = Tween::AnchoredX(node, 0, 1).OnUpdate([&] {
    first.Kill();
    second.Kill();
    third = Tween::AnchoredY(node, 100, 1).Ease(Ease::LINEAR);
  });
  second = Tween::Number(node, 0, 1, 1, [&](float) { calls += "second "; });
  Run(1 / 16.f);
  EXPECT_EQ(rectangle.GetAnchoredPosition().y, 0);
  Run(0.5f);
  EXPECT_FLOAT_EQ(rectangle.GetAnchoredPosition().y, 50);
  EXPECT_EQ(Taken(), "");
}

TEST_F(TweenTest, EndsWithItsNode) {
  Node& other = Node::Create("other");
  Tween::Number(other, 0, 1, 1, [&](float) { calls += "number "; }).OnComplete(Say("end"));
  Tween::AnchoredX(node, 100, 1).Ease(Ease::LINEAR).BoundTo(other);
  Tween sequence =
      Tween::Sequence(node).Append(Tween::Scale(other, 2, 1)).Append(Tween::Rotation(node, 90, 0.5f));
  Run(0.5f);
  Taken();
  other.Destroy();
  Loop::Frame(0);
  Taken();
  Run(2);
  EXPECT_EQ(Taken(), "");
  EXPECT_FLOAT_EQ(X(), 50);
  EXPECT_FLOAT_EQ(node.GetRotation(), 90);  // the rest of a sequence goes on
}

TEST_F(TweenTest, ASequencePlaysItsPartsInTimeBothWays) {
  Tween sequence = Tween::Sequence(node)
                       .Append(Tween::AnchoredX(node, 100, 1).Ease(Ease::LINEAR).OnComplete(Say("x")))
                       .Join(Tween::Scale(node, 3, 0.5f).Ease(Ease::LINEAR).OnComplete(Say("scale")))
                       .Wait(0.5f)
                       .Append(Tween::AnchoredX(node, 200, 0.5f).Ease(Ease::LINEAR))
                       .Insert(0.25f, Tween::After(node, 0, Say("call")))
                       .OnComplete(Say("end"))
                       .OnRewind(Say("rewound"))
                       .Keep();
  Run(0.25f);
  EXPECT_FLOAT_EQ(X(), 25);
  EXPECT_FLOAT_EQ(node.GetScale().x, 2);
  Run(1);
  EXPECT_FLOAT_EQ(X(), 100);
  EXPECT_EQ(Taken(), "call scale x ");
  Run(0.5f);
  EXPECT_FLOAT_EQ(X(), 150);
  Run(1);
  EXPECT_EQ(Taken(), "end ");
  EXPECT_FALSE(sequence.IsRunning());

  sequence.PlayBackwards();
  Run(0.25f);
  EXPECT_FLOAT_EQ(X(), 150);
  Run(1.5f);
  EXPECT_FLOAT_EQ(X(), 25);
  EXPECT_FLOAT_EQ(node.GetScale().x, 2);
  Run(1);
  EXPECT_FLOAT_EQ(X(), 0);
  EXPECT_EQ(Taken(), "rewound ");
}

TEST_F(TweenTest, LoopsOfASequenceReachEveryEnd) {
  struct Case {
    Tween::LoopMode mode;
    const char* values;  // every eighth of a second; a loop is a quarter
  } cases[] = {{Tween::RESTART, "2 0 2 0 2 4 "}, {Tween::YOYO, "2 4 2 0 2 4 "}};
  for (const Case& c : cases) {
    rectangle.SetAnchoredPosition({});
    Tween::Sequence(node)
        .Append(Tween::AnchoredX(node, 2, 1 / 8.f).Ease(Ease::LINEAR))
        .Append(Tween::AnchoredX(node, 4, 1 / 8.f).Ease(Ease::LINEAR))
        .Loops(3, c.mode);
    std::string values;
    for (int i = 0; i < 6; i++) {
      Loop::Frame(1 / 8.f);
      values += std::to_string(int(X())) + " ";
    }
    EXPECT_EQ(values, c.values);
  }
}

TEST_F(TweenTest, RepeatsACallByTheClockItWasGiven) {
  Tween game = Tween::After(node, 0.5f, Say("game")).Loops(Tween::ENDLESS);
  Tween wall = Tween::After(node, 0.5f, Say("wall")).Loops(Tween::ENDLESS).Unscaled();
  Clock::SetScale(0.5f);
  Run(1);
  EXPECT_EQ(Taken(), "wall game wall ");
  Clock::SetScale(1);
  game.Kill();
  Run(0.5f);
  EXPECT_EQ(Taken(), "wall ");
}

TEST_F(TweenTest, SwingsEndWhereTheyBegan) {
  float widest = 0;
  node.SetScale(2);
  Tween::PunchScale(node, {0.5f, 0.5f}, 0.5f).OnUpdate([&] { widest = std::max(widest, node.GetScale().x); });
  Tween::ShakePosition(node, {20, 20}, 0.5f);
  Run(0.25f);
  EXPECT_NE(X(), 0);
  EXPECT_LE(std::abs(X()), 20);
  Run(0.5f);
  EXPECT_GT(widest, 2.3f);
  EXPECT_EQ(node.GetScale(), (Vec2{2, 2}));
  EXPECT_EQ(rectangle.GetAnchoredPosition(), (Vec2{0, 0}));
}

TEST_F(TweenTest, AFaultyActionIsLoggedAndTheTweenGoesOn) {
  Log::SetPrinted(false);
  Tween::AnchoredX(node, 100, 0.5f)
      .OnUpdate([] { throw std::runtime_error("no luck"); })
      .OnComplete(Say("end"));
  Run(1);
  Log::SetPrinted(true);
  EXPECT_EQ(Taken(), "end ");
}

TEST(Ease, MeetsBothEndsAndKeepsItsCharacter) {
  struct Case {
    const char* name;
    Ease ease;
    float quarter, middle;
  } cases[] = {
      {"linear", Ease::LINEAR, .25f, .5f},
      {"in quad", Ease::IN_QUAD, .0625f, .25f},
      {"out quad", Ease::OUT_QUAD, .4375f, .75f},
      {"in out cubic", Ease::IN_OUT_CUBIC, .0625f, .5f},
      {"out back", Ease::OUT_BACK, .8174f, 1.0877f},
      {"in back", Ease::IN_BACK, -.0641f, -.0877f},
      {"out elastic", Ease::OUT_ELASTIC, .9116f, 1.0156f},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(c.ease.At(0), 0) << c.name;
    EXPECT_EQ(c.ease.At(1), 1) << c.name;
    EXPECT_NEAR(c.ease.At(.25f), c.quarter, 1e-3f) << c.name;
    EXPECT_NEAR(c.ease.At(.5f), c.middle, 1e-3f) << c.name;
  }
  // A strength below 1 counts as 1, a large one swings up first.
  EXPECT_EQ(Ease::OutElastic(0.2f, 0.3f).At(0.3f), Ease::OutElastic(1, 0.3f).At(0.3f));
  EXPECT_GT(Ease::OutElastic(100, 1.5f).At(0.1f, 1.5f), 20);
}

}  // namespace
