#include "engine/skeletal_animation.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/template.h"

namespace {

struct SkeletalAnimationTest : testing::Test {
  ~SkeletalAnimationTest() override { Loop::Shutdown(); }
  // In steps that binary fractions meet exactly.
  void Run(float seconds) {
    for (; seconds > 0; seconds -= 1 / 16.f) Loop::Frame(1 / 16.f);
  }

  Node& vault = Templates::FromText(R"(
      <SkeletalAnimation name="Vault">
        <Node name="Door" pos="10 0"><Node name="Wheel"/></Node>
        <Node name="Gems" active="false" with="GroupFader" GroupFader.alpha="0"/>
        <Timeline name="open">
          <TimelineStep node="Gems" at="0.5" seconds="0.5" alpha="1" active="true" ease="linear"/>
          <TimelineStep node="Door" at="0.5" seconds="0.5" pos="10 0" ease="linear"/>
          <TimelineStep node="Door" seconds="0.5" pos="30 0" ease="linear"/>
          <TimelineStep node="Door/Wheel" seconds="1" rotation="90" ease="linear"/>
        </Timeline>
        <Timeline name="turn" seconds="2"><TimelineStep node="Door/Wheel" seconds="1" rotation="0" ease="linear"/></Timeline>
        <Timeline name="lost"><TimelineStep node="Lock" alpha="0"/></Timeline>
      </SkeletalAnimation>)",
                                    "test.xml");
  Node &door = *vault.FindChild("Door"), &wheel = *door.FindChild("Wheel"), &gems = *vault.FindChild("Gems");
  SkeletalAnimation& animation = *vault.GetComponent<SkeletalAnimation>();
};

TEST_F(SkeletalAnimationTest, MovesEachNodeInItsTime) {
  int ends = 0;
  animation.Play("open").OnComplete([&] { ends++; });
  Run(0.25f);
  EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 20);
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 22.5f);
  EXPECT_FALSE(gems.IsActive());
  Run(0.5f);
  EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 20);  // on its way back
  EXPECT_TRUE(gems.IsActive());
  EXPECT_FLOAT_EQ(gems.GetComponent<GroupFader>()->alpha, 0.5f);
  EXPECT_EQ(ends, 0);
  Run(1);
  EXPECT_EQ(ends, 1);
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 90);
}

TEST_F(SkeletalAnimationTest, OneFollowsAnotherFromWhatIsSeenOrFromTheStart) {
  animation.Play("open").OnComplete([this] { animation.Continue("turn", true); });
  Run(1.5f);
  EXPECT_TRUE(gems.IsActive());
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 45);
  Run(1);
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 0);  // rests until the round is over
  Run(1);
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 45);
  animation.Play("turn");
  EXPECT_FALSE(gems.IsActive());
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 0);
}

TEST_F(SkeletalAnimationTest, StopsHalfway) {
  animation.Play("open").OnComplete([] { ADD_FAILURE() << "it was stopped"; });
  Run(0.25f);
  animation.Stop();
  Run(1);
  EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 20);
  animation.Reset();
  EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 10);
  EXPECT_FLOAT_EQ(wheel.GetRotation(), 0);
}

TEST_F(SkeletalAnimationTest, MistakesAreNamed) {
  for (const char* name : {"close", "Door", "lost"})
    EXPECT_THROW(animation.Play(name), std::runtime_error) << name;
}

}  // namespace
