#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/scene.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();  // its header is missing with GCC
#endif

namespace {

std::string sCalls;

void Note(const std::string& call) { sCalls += (sCalls.empty() ? "" : " ") + call; }

std::string Taken() { return std::exchange(sCalls, ""); }

struct Recorder : Component {
  void Created() override { Say("created"); }
  void Enabled() override { Say("enabled"); }
  void Started() override { Say("started"); }
  void FixedStep() override { Say("fixed"); }
  void FrameUpdate() override { Say("frame"); }
  void LateUpdate() override { Say("late"); }
  void Disabled() override { Say("disabled"); }
  void Destroyed() override { Say("destroyed"); }
  void FocusChanged(bool hasFocus) override { Say(hasFocus ? "focus" : "unfocus"); }
  void Say(const std::string& call) { Note(GetNode().GetName() + "." + call); }
};

struct LoopTest : testing::Test {
  ~LoopTest() override {
    Loop::Shutdown();
    Taken();
  }
};

TEST_F(LoopTest, CallbacksComeInOrderParentsFirst) {
  Node& a = Node::Create("a");
  a.SetActive(false);
  a.AddComponent<Recorder>();
  Node& b = Node::Create("b", &a);
  b.AddComponent<Recorder>();
  EXPECT_EQ(Taken(), "");
  a.SetActive(true);
  EXPECT_EQ(Taken(), "a.created a.enabled b.created b.enabled");
  Loop::Frame(1 / 59.f);
  EXPECT_EQ(Taken(), "a.started b.started a.frame b.frame a.late b.late");
  Loop::Frame(1 / 59.f);
  EXPECT_EQ(Taken(), "a.fixed b.fixed a.frame b.frame a.late b.late");
  b.SetActive(false);
  b.SetActive(true);
  EXPECT_EQ(Taken(), "b.disabled b.enabled");
  a.Destroy();
  EXPECT_EQ(Taken(), "");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "a.frame b.frame a.late b.late a.disabled a.destroyed b.disabled b.destroyed");
}

TEST_F(LoopTest, FocusReachesThoseNeverCreated) {
  Node& node = Node::Create("a");
  node.SetActive(false);
  node.AddComponent<Recorder>();
  Loop::SetFocus(true);
  EXPECT_EQ(Taken(), "a.focus");
  node.Destroy();
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "");
}

TEST_F(LoopTest, HandlesDieWithTheFrame) {
  Node& parent = Node::Create("parent");
  Handle<Node> child = Node::Create("child", &parent);
  Handle<Recorder> recorder = child->AddComponent<Recorder>();
  child->Destroy();
  parent.Destroy();
  EXPECT_TRUE(recorder);
  EXPECT_EQ(recorder->GetNode().GetPath(), "parent/child");
  Loop::Frame(0);
  EXPECT_FALSE(recorder);
  EXPECT_TRUE(child == nullptr);
  EXPECT_THROW(child->GetName(), DeadReference);
  EXPECT_EQ(Scenes::GetActive().GetRoots().size(), 0u);
}

struct Thrower : Component {
  void FrameUpdate() override { throw std::runtime_error("no luck"); }
};

TEST_F(LoopTest, AnExceptionCostsNobodyElseTheirTurn) {
  std::vector<std::string> errors;
  int listener = Log::AddListener([&](LogType type, const std::string& text) {
    if (type == LogType::EXCEPTION) errors.push_back(text);
  });
  Log::SetPrinted(false);
  Node& node = Node::Create("a");
  node.AddComponent<Thrower>();
  node.AddComponent<Recorder>();
  Loop::Frame(0);
  Loop::Frame(0);
  Log::SetPrinted(true);
  Log::RemoveListener(listener);
  ASSERT_EQ(errors.size(), 2u);
  EXPECT_NE(errors[0].find("no luck"), std::string::npos);
  EXPECT_NE(errors[0].find("Thrower::FrameUpdate of a"), std::string::npos);
  EXPECT_EQ(Taken(), "a.created a.enabled a.started a.frame a.late a.frame a.late");
}

// Destroys and adds while callbacks run.
struct Meddler : Component {
  void Destroyed() override {
    if (victim) victim->Destroy();
    Node::Create("late").AddComponent<Recorder>();
  }
  Handle<Node> victim;
};

TEST_F(LoopTest, DestructionMayDestroyAndAdd) {
  Node& a = Node::Create("a");
  a.AddComponent<Meddler>().victim = Node::Create("b");
  a.GetComponent<Meddler>()->victim->AddComponent<Recorder>();
  Taken();
  a.Destroy();
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "b.started b.frame b.late late.created late.enabled b.disabled b.destroyed");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "late.started late.frame late.late");
  EXPECT_EQ(Scenes::GetActive().GetRoots().size(), 1u);
}

#ifdef __SANITIZE_ADDRESS__
TEST_F(LoopTest, TenThousandNodesLeaveNothingBehind) {
  auto makeAndDestroy = [] {
    Node& root = Node::Create("root");
    for (int i = 0; i < 10000; i++) Node::Create("node", i % 3 ? &root : nullptr).AddComponent<Rectangle>();
    for (Node* node : Scenes::GetActive().GetRoots()) node->Destroy();
    Loop::Frame(0);
    return __sanitizer_get_current_allocated_bytes();
  };
  size_t before = makeAndDestroy();  // the loop keeps the room of its lists
  EXPECT_EQ(makeAndDestroy(), before);
}
#endif

TEST_F(LoopTest, LookUpsTestAllChildrenBeforeAnyGrandchild) {
  Node& root = Node::Create("Root");
  Node& panel = Node::Create("Panel", &root);
  Node& deep = Node::Create("Text", &panel);
  Node& near = Node::Create("Text", &root);
  Node& title = Node::Create("Title", &panel);
  EXPECT_EQ(root.FindBelow("Text"), &near);
  EXPECT_EQ(root.FindBelow("Panel/Text"), &deep);
  EXPECT_EQ(root.FindBelow("Title"), &title);
  EXPECT_EQ(root.FindBelow("Root"), nullptr);
  EXPECT_EQ(root.FindBelow(""), &root);
}

TEST_F(LoopTest, RectanglesFollowTheirAnchors) {
  Node& parent = Node::Create("parent");
  parent.AddComponent<Rectangle>().SetSizeDelta({400, 200});
  Node& child = Node::Create("child", &parent);
  Rectangle& rectangle = child.AddComponent<Rectangle>();
  struct Case {
    const char* anchor;
    Vec2 position, size, lowerLeft, upperRight;
  } cases[] = {
      {"center", {10, 5}, {100, 50}, {-40, -20}, {60, 30}},
      {"top-right", {-10, -10}, {100, 50}, {90, 40}, {190, 90}},
      {"stretch", {0, 0}, {-40, -20}, {-180, -90}, {180, 90}},
      {"stretch-bottom", {0, 20}, {0, 50}, {-200, -80}, {200, -30}},
  };
  for (const Case& c : cases) {
    rectangle.SetAnchor(c.anchor);
    rectangle.SetAnchoredPosition(c.position);
    rectangle.SetSizeDelta(c.size);
    EXPECT_EQ(rectangle.GetWorldCorners()[0], c.lowerLeft) << c.anchor;
    EXPECT_EQ(rectangle.GetWorldCorners()[2], c.upperRight) << c.anchor;
    Vec3 place = child.GetPosition();
    child.SetPosition(place);
    EXPECT_EQ(rectangle.GetAnchoredPosition(), c.position) << c.anchor;
  }
}

}  // namespace
