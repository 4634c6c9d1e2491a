#include <gtest/gtest.h>

#include <thread>
#include <utility>

#include "core/controller/base_manager.h"
#include "core/controller/ears.h"
#include "core/controller/listeners.h"
#include "core/device/main_thread.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"

namespace {

std::string sCalls;
std::string Taken() { return std::exchange(sCalls, ""); }
void Note(const std::string& call) { sCalls += (sCalls.empty() ? "" : " ") + call; }

struct Recorder : BaseController {
  void BindViews() override { Note("BindViews"); }
  void AssignObjects() override { Note("AssignObjects"); }
  void SetListeners() override { Note("SetListeners"); }
  void PrepareUi() override { Note("PrepareUi"); }
  void OnAwake() override { BaseController::OnAwake(), Note("OnAwake"); }
  void OnStart() override { BaseController::OnStart(), Note("OnStart"); }
  void OnEnabled() override { BaseController::OnEnabled(), Note("OnEnabled"); }
  void OnDisabled() override { BaseController::OnDisabled(), Note("OnDisabled"); }
  void OnResume() override { BaseController::OnResume(), Note("OnResume"); }
  void OnPause() override { BaseController::OnPause(), Note("OnPause"); }
  void OnLayoutReady() override { Note("OnLayoutReady"); }
  void OnUpdate() override { BaseController::OnUpdate(), Note("OnUpdate"); }
  void OnDestroyed() override { BaseController::OnDestroyed(), Note("OnDestroyed"); }
  void OnApplicationBackground() override { Note("OnApplicationBackground"); }
  void OnApplicationKill() override { Note("OnApplicationKill"); }
};

struct ControllerTest : testing::Test {
  ~ControllerTest() override {
    BaseTemplateController::sIsCreationAllowed = [](BaseTemplateController&) { return true; };
    Loop::Shutdown();
    Taken();
  }
};

TEST_F(ControllerTest, HooksComeInOrder) {
  Node& node = Node::Create("Screen");
  auto& controller = node.AddComponent<Recorder>();
  EXPECT_EQ(Taken(), "OnAwake BindViews AssignObjects OnEnabled");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "SetListeners PrepareUi OnStart OnResume OnLayoutReady OnUpdate");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "OnUpdate");
  Loop::SetPaused(true);
  EXPECT_TRUE(BaseTemplateController::IsApplicationInBackground());
  Loop::SetPaused(false);
  EXPECT_EQ(Taken(), "OnApplicationBackground");
  controller.Destroy();
  EXPECT_TRUE(controller.IsDestroyed());
  EXPECT_EQ(Taken(), "");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "OnUpdate OnDisabled OnPause OnDestroyed");
}

struct Service : BaseManager<Service> {
  void OnAwake() override { BaseManager::OnAwake(), Note("service"); }
};

TEST_F(ControllerTest, BeforeTheFirstSceneOnlyTheAppAndManagersLive) {
  BaseTemplateController::sIsCreationAllowed = [](BaseTemplateController& controller) {
    auto kind = static_cast<BaseController&>(controller).GetKind();
    return kind == ControllerKind::APP || kind == ControllerKind::MANAGER;
  };
  auto& inert = Node::Create("Screen").AddComponent<Recorder>();
  Service::InitSingleton();
  Loop::Frame(0);
  inert.Destroy();
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "service");
  Node::Create("Other").AddComponent<Recorder>();
  Loop::Shutdown();
  EXPECT_EQ(Taken(), "OnApplicationKill");
}

// A dialog that says when it is one, and a watcher who hears of dialogs.
struct Announcer : BaseController, LifecycleListener {
  ControllerKind GetKind() const override { return ControllerKind::DIALOG; }
  void OnAControllerAwake(BaseController& other) override {
    Note(&other == this ? "own awake" : "other awake");
  }
  void OnAControllerDestroy(BaseController&) override { Note("heard an end"); }
};

struct Watcher : BaseController, LifecycleListener {
  void OnAControllerStart(BaseController&) override { Note("start"); }
  void OnAControllerDestroy(BaseController&) override {
    Note("destroy");
    Node::Create("new").AddComponent<Watcher>();  // not called in this round
  }
};

TEST_F(ControllerTest, DialogsTellOfTheirLives) {
  Node::Create("Watcher").AddComponent<Watcher>();
  auto& dialog = Node::Create("Dialog").AddComponent<Announcer>();
  EXPECT_EQ(Taken(), "own awake");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "start");
  dialog.Destroy();
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "destroy");
}

struct Screen : BaseController, ControllerOwner {
  ControllerKind GetKind() const override { return kind; }
  ControllerKind kind = ControllerKind::ACTIVITY;
};
struct Page : Screen {
  Page() { kind = ControllerKind::FRAGMENT; }
};

TEST_F(ControllerTest, ControllersBelongToTheirActivityAndFragment) {
  Node& root = Node::Create("Scene");
  auto& activity = Node::Create("Activity", &root).AddComponent<Screen>();
  auto& page = Node::Create("Page", &activity.GetNode()).AddComponent<Page>();
  Node& row = Node::Create("Row", &Node::Create("List", &page.GetNode()));
  row.AddComponent<Recorder>();
  Node::Create("BesideIt", &root).AddComponent<Recorder>();
  auto& loose = Node::Create("AnotherRoot").AddComponent<Screen>();
  EXPECT_EQ(activity.mSubControllers.GetCount(), 4u);  // itself too
  EXPECT_EQ(page.mSubControllers.GetCount(), 1u);
  EXPECT_EQ(loose.mSubControllers.GetCount(), 1u);
  EXPECT_EQ(BaseUtilityController::sSingletonControllers.GetCount(), 0u);
  row.Destroy();
  Loop::Frame(0);
  EXPECT_EQ(activity.mSubControllers.GetCount(), 3u);
  EXPECT_EQ(page.mSubControllers.GetCount(), 0u);
}

struct BadMourner : BaseController, LifecycleListener {
  void OnAControllerDestroy(BaseController&) override { throw std::runtime_error("too sad"); }
};
struct Forgetful : BaseController {
  static inline const Event<> EVENT;
  void Hear(Ears& on) override {
    on(EVENT, [] { Note("heard"); });
  }
  void OnDestroyed() override {}  // without the base class's
};

TEST_F(ControllerTest, NobodyStaysInAListWhenItIsGone) {
  MainThread::InitSingleton();
  Node::Create("Mourner").AddComponent<BadMourner>();
  Node::Create("Forgetful").AddComponent<Forgetful>().Destroy();
  struct Dialog : Forgetful {
    ControllerKind GetKind() const override { return ControllerKind::DIALOG; }
    void OnDestroyed() override { BaseController::OnDestroyed(); }
  };
  Node::Create("Dialog").AddComponent<Dialog>().Destroy();
  Log::SetPrinted(false);
  Loop::Frame(0);
  Log::SetPrinted(true);
  EXPECT_EQ(BaseUtilityController::sAllControllers.GetCount(), 2u);
  SendEvent(Forgetful::EVENT);
  EXPECT_EQ(Taken(), "");
}

struct TimerUser : BaseController {
  void Ring() { Note("ring"); }
  void CancelRing() { Note("cancel"), CancelDelayedAction({this, &TimerUser::Ring}); }
};

TEST_F(ControllerTest, TimersFollowTheirIdentity) {
  auto& user = Node::Create("User").AddComponent<TimerUser>();
  Loop::Frame(0);
  Action ring{&user, &TimerUser::Ring}, cancel{&user, &TimerUser::CancelRing};
  user.InvokeDelayedAction(0.2f, ring);
  user.InvokeDelayedAction(0.2f, ring);
  Loop::Frame(0.2f);
  EXPECT_EQ(Taken(), "ring ring");
  user.InvokeDelayedAction(0.2f, ring);
  user.InvokeDelayedAction(0.1f, ring, true);
  Loop::Frame(0.2f);
  EXPECT_EQ(Taken(), "ring");
  user.InvokeDelayedAction(0.1f, cancel);
  user.InvokeDelayedAction(0.1f, ring);
  Loop::Frame(0.2f);
  EXPECT_EQ(Taken(), "cancel ring");  // both were due in the same pass
  user.InvokeRepeatingAction(0.1f, ring, true);
  EXPECT_EQ(Taken(), "ring");
  Loop::Frame(0.25f);  // two periods: late rather than twice
  EXPECT_EQ(Taken(), "ring");
  user.SetEnabled(false);
  Loop::Frame(0.2f);
  EXPECT_EQ(Taken(), "");
  user.SetEnabled(true);
  EXPECT_EQ(Taken(), "ring");
}

TEST_F(ControllerTest, PostWaitsUntilTheScreenStands) {
  auto& user = Node::Create("User").AddComponent<TimerUser>();
  user.Post({&user, &TimerUser::Ring});
  EXPECT_EQ(Taken(), "");
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "ring");
  user.Post({&user, &TimerUser::Ring});
  EXPECT_EQ(Taken(), "ring");
}

TEST_F(ControllerTest, OtherThreadsHandOverInOrder) {
  MainThread::InitSingleton();
  Loop::Frame(0);
  std::thread([] {
    MainThread::Invoke([] { Note("first"); });
    MainThread::Invoke([] { throw std::runtime_error("no luck"); });
    MainThread::Invoke([] { Note("second"); });
  }).join();
  EXPECT_EQ(Taken(), "");
  Log::SetPrinted(false);
  Loop::Frame(0);
  Log::SetPrinted(true);
  EXPECT_EQ(Taken(), "first second");
  MainThread::Invoke([] { Note("now"); });
  EXPECT_EQ(Taken(), "now");
}

TEST_F(ControllerTest, QueuedActionsKeepTheirDistance) {
  MainThread::InitSingleton();
  Loop::Frame(0.25f);
  for (const char* name : {"a", "b"}) MainThread::InvokeQueued([name] { Note(name); }, 0.2f);
  Loop::Frame(0.01f);
  EXPECT_EQ(Taken(), "a");
  Loop::Frame(0.15f);
  EXPECT_EQ(Taken(), "");
  Loop::Frame(0.1f);
  EXPECT_EQ(Taken(), "b");
}

}  // namespace
