#include <algorithm>
#include <utility>

#include "engine/canvas.h"
#include "engine/log.h"
#include "tests/support/screen_test.h"
#include "ui/activity_stack_manager.h"
#include "ui/base_activity.h"
#include "ui/base_dialog.h"
#include "ui/base_fragment.h"

namespace {

std::string sCalls;
std::string Taken() { return std::exchange(sCalls, ""); }

// Tells of being resumed and paused.
template <class Base>
struct Told : Base {
  void OnResume() override { Base::OnResume(), Note("+"); }
  void OnPause() override { Base::OnPause(), Note("-"); }
  void Note(const char* what) { sCalls += what + this->GetClass().GetName() + " "; }
};

struct MainStandIn : Told<BaseActivity> {};
struct InputSettingsStandIn : Told<BaseActivity> {};
struct GameStandIn : Told<BaseActivity> {};
struct HomePage : Told<BaseFragment> {
  bool IsRootFragment() const override { return true; }
};
struct ShopPage : Told<BaseFragment> {};
struct ClubPage : Told<BaseFragment> {};
struct RoomPage : Told<BaseFragment> {
  bool IsOver() const override { return isOver; }
  bool OnBackPress() override {
    sCalls += "asks ";
    return true;
  }
  bool isOver = false;
};
struct Part : Told<BaseController> {};
struct OfferDialog : BaseDialog {
  void OnCancel() override { sCalls += "cancel "; }
};
REGISTER(MainStandIn, BaseActivity);
REGISTER(InputSettingsStandIn, BaseActivity);
REGISTER(GameStandIn, BaseActivity);
REGISTER(HomePage, BaseFragment);
REGISTER(ShopPage, BaseFragment);
REGISTER(ClubPage, BaseFragment);
REGISTER(RoomPage, BaseFragment);
REGISTER(Part, BaseController);
REGISTER(OfferDialog, BaseDialog);

struct ScreensTest : ScreenTest {
  ScreensTest() {
    for (const std::string name : {"Main", "InputSettings", "Game"}) {
      WriteLayout(name + "Scene", "<Scene><Node name='Root' template='SceneRoot'><" + name +
                                      "StandIn name='Activity'/></Node></Scene>");
    }
    WriteLayout("HomePage", "<HomePage anchor='stretch'/>");
    WriteLayout("ShopPage",
                "<ShopPage anchor='stretch'><Part/><Node name='BackButton' style='back-button'/></ShopPage>");
    WriteLayout("ClubPage", "<ClubPage anchor='stretch'/>");
    WriteLayout("RoomPage", "<RoomPage anchor='stretch'/>");
    WriteLayout("OfferDialog",
                "<OfferDialog style='dialog-screen'><Image name='Panel'><Node name='CloseButton' "
                "style='close-button'/></Image></OfferDialog>");
  }
  ~ScreensTest() override { Taken(); }

  static ActivityStackManager& GetStack() { return *ActivityStackManager::GetInstance(); }
  static BaseActivity& GetActivity() { return *GetStack().GetCurrentActivity(); }
  void Begin() {
    Scenes::Load("MainScene", SceneMode::SINGLE);
    Loop::Frame(0);
    GetActivity().StartFragment<HomePage>();
    Loop::Frame(0);
    Taken();
  }
  static std::string GetOpen() {
    std::string names;
    for (const ActivityType* type : GetStack().GetActivityTypeStack()) names += std::string(type->name) + " ";
    return names;
  }
};

TEST_F(ScreensTest, AnActivityPausesTheOneBelowUntilItEnds) {
  Begin();
  BaseActivity& main = GetActivity();
  main.StartActivity(ActivityType::INPUT_SETTINGS);
  main.StartActivity(ActivityType::GAME);  // one at a time
  EXPECT_EQ(Taken(), "-MainStandIn -HomePage ");
  EXPECT_TRUE(main.GetNode().IsActiveInHierarchy());  // until the other stands
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "+InputSettingsStandIn ");
  EXPECT_EQ(GetOpen(), "MAIN INPUT_SETTINGS ");
  EXPECT_NE(&GetActivity(), &main);
  EXPECT_FALSE(main.GetNode().IsActiveInHierarchy());

  PressBack();
  EXPECT_EQ(Taken(), "-InputSettingsStandIn +MainStandIn +HomePage ");
  EXPECT_EQ(GetOpen(), "MAIN ");
  EXPECT_EQ(&GetActivity(), &main);
  EXPECT_TRUE(main.GetNode().IsActiveInHierarchy());
  EXPECT_FALSE(GetStack().FinishCurrentActivity());
}

TEST_F(ScreensTest, AfterAMatchTheMainScreenBeginsAnew) {
  Begin();
  GetActivity().StartActivity(ActivityType::GAME);
  Loop::Frame(0);
  Taken();
  EXPECT_EQ(Scenes::GetCount(), 1);  // it has the machine for itself
  PressBack();
  EXPECT_EQ(Taken(), "+MainStandIn -GameStandIn ");
  EXPECT_EQ(GetOpen(), "MAIN ");

  GetActivity().StartActivity(ActivityType::INPUT_SETTINGS);
  Loop::Frame(0);
  GetActivity().StartActivity(ActivityType::MAIN, ActivityStackManager::FLAG_CLEAR_STACK);
  Loop::Frame(0);
  Loop::Frame(0);
  EXPECT_EQ(GetOpen(), "MAIN ");
  EXPECT_EQ(Scenes::GetCount(), 1);
  EXPECT_EQ(Scenes::GetActive().GetName(), "MainScene");
}

TEST_F(ScreensTest, ASceneThatCannotBeLoadedChangesNothing) {
  WriteLayout("GamePlayTestScene", "<Scene><Node name='Root' template='NobodyKnowsIt'/></Scene>");
  Begin();
  Log::SetPrinted(false);
  GetActivity().StartActivity(ActivityType::GAMEPLAY_TEST);
  Loop::Frame(0);
  Log::SetPrinted(true);
  EXPECT_EQ(Taken(), "-MainStandIn -HomePage +MainStandIn +HomePage ");
  EXPECT_EQ(GetOpen(), "MAIN ");
  EXPECT_TRUE(GetActivity().GetNode().IsActiveInHierarchy());
  GetActivity().StartActivity(ActivityType::INPUT_SETTINGS, ActivityStackManager::FLAG_FINISH_CURRENT);
  Loop::Frame(0);
  EXPECT_EQ(GetOpen(), "INPUT_SETTINGS ");
}

TEST_F(ScreensTest, PagesLieOnEachOther) {
  Begin();
  FragmentStackManager& pages = GetActivity().GetFragmentStackManager();
  BaseFragment& home = *pages.GetCurrentFragment();
  auto& shop = GetActivity().StartFragment<ShopPage>();
  EXPECT_TRUE(pages.IsFragmentTransitioning());
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "+ShopPage +Part -HomePage ");
  EXPECT_EQ(pages.GetCurrentFragment(), &shop);
  EXPECT_FALSE(home.GetNode().IsActive());
  Wait(0.5f);
  Tap(shop.GetBackButton()->GetNode());
  EXPECT_EQ(Taken(), "+HomePage -ShopPage -Part ");
  EXPECT_TRUE(home.GetNode().IsActive());
  EXPECT_FALSE(pages.Back());

  // The shop comes up from below, in place of the page on top.
  GetActivity().StartFragment<ShopPage>();
  Loop::Frame(0);
  GetActivity().StartFragment<ClubPage>();
  Loop::Frame(0);
  Taken();
  GetActivity().StartFragment<ShopPage>(FragmentStackManager::FLAG_BRING_FROM_STACK |
                                        FragmentStackManager::FLAG_FINISH_CURRENT);
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "+ShopPage +Part -ClubPage ");
  EXPECT_EQ(pages.GetCount(), 2u);
  GetActivity().StartFragment<HomePage>(FragmentStackManager::FLAG_CLEAR_STACK);
  Loop::Frame(0);
  EXPECT_EQ(pages.GetCount(), 1u);
  EXPECT_EQ(GetActivity().GetPageContainer()->GetChildren().size(), 1u);
}

// Each was asked for as if the other weren't: the second in place of the shop.
TEST_F(ScreensTest, OfTwoPagesAskedForInOneFrameNeitherLeavesAnEmptyScreen) {
  Begin();
  GetActivity().StartFragment<ShopPage>();
  Loop::Frame(0);
  GetActivity().StartFragment<HomePage>(FragmentStackManager::FLAG_CLEAR_STACK);
  GetActivity().StartFragment<ClubPage>(FragmentStackManager::FLAG_FINISH_CURRENT);
  Loop::Frame(0);
  Taken();
  PressBack();
  EXPECT_EQ(Taken(), "+HomePage -ClubPage ");
}

// Whatever lies over it, a page or an activity.
TEST_F(ScreensTest, APageWithNothingLeftToShowIsNotSeenAgain) {
  Begin();
  auto& first = GetActivity().StartFragment<RoomPage>();
  Loop::Frame(0);
  GetActivity().StartFragment<ClubPage>();
  Loop::Frame(0);
  Taken();
  first.isOver = true;
  PressBack();
  EXPECT_EQ(Taken(), "+HomePage -ClubPage -RoomPage ");

  // Nor is it left below a page that is brought up.
  GetActivity().StartFragment<ShopPage>();
  Loop::Frame(0);
  GetActivity().StartFragment<RoomPage>().isOver = true;
  Loop::Frame(0);
  GetActivity().StartFragment<ClubPage>();
  Loop::Frame(0);
  GetActivity().StartFragment<ShopPage>(FragmentStackManager::FLAG_BRING_FROM_STACK |
                                        FragmentStackManager::FLAG_FINISH_CURRENT);
  Loop::Frame(0);
  Taken();
  PressBack();
  EXPECT_EQ(Taken(), "+HomePage -ShopPage -Part ");

  auto& second = GetActivity().StartFragment<RoomPage>();
  Loop::Frame(0);
  GetActivity().StartActivity(ActivityType::INPUT_SETTINGS);
  Loop::Frame(0);
  Taken();
  second.isOver = true;
  PressBack();
  EXPECT_EQ(Taken(), "-InputSettingsStandIn +MainStandIn +HomePage -RoomPage ");
  EXPECT_TRUE(GetActivity().GetFragmentStackManager().GetCurrentFragment()->GetNode().IsActive());
}

TEST_F(ScreensTest, APageThatGivesUpLeavesTheDialogsBesideItAlone) {
  Begin();
  auto& shop = GetActivity().StartFragment<ShopPage>();
  Loop::Frame(0);
  const Handle<OfferDialog> offer = BaseController::CreateDialog<OfferDialog>(&GetActivity());
  Loop::Frame(0);
  Taken();
  shop.GiveUp();
  Loop::Frame(0);
  EXPECT_TRUE(offer);
  EXPECT_EQ(Taken(), "+HomePage -ShopPage -Part ");
}

TEST_F(ScreensTest, TheBackKeyClosesTheNewestDialogThatMayBeClosed) {
  Platform::SetDevice(Device::ANDROID);
  Begin();
  auto& first = BaseController::CreateDialog<OfferDialog>(&GetActivity());
  auto& second = BaseController::CreateDialog<OfferDialog>();
  std::string ends;
  first.AddHideAction([&] { ends += "first "; });
  second.AddHideAction([&] { ends += "second "; });
  second.SetCancelable(true);
  EXPECT_TRUE(BaseLayer::IsInputInterceptorLayerAvailable());
  Loop::Frame(0);
  PressBack();
  EXPECT_EQ(ends, "second ");
  PressBack();
  EXPECT_EQ(ends, "second ");
  EXPECT_FALSE(Loop::IsQuitting());
  Wait(0.5f);
  Tap(*first.GetNode().FindBelow("CloseButton"));
  EXPECT_EQ(ends, "second first ");
  EXPECT_EQ(Taken(), "cancel cancel ");
  EXPECT_FALSE(BaseLayer::IsInputInterceptorLayerAvailable());
  PressBack();
  EXPECT_TRUE(Loop::IsQuitting());  // nothing is left to go back to
}

TEST_F(ScreensTest, APressBesideTheDialogClosesIt) {
  Begin();
  const Node& page = GetActivity().StartFragment<ShopPage>().GetNode();
  auto& dialog = BaseController::CreateDialog<OfferDialog>(&GetActivity());
  dialog.SetCancelable(true);
  finger.Tap({100, 100});
  EXPECT_FALSE(dialog.IsDestroyed()) << "the second half of a double tap";
  Wait(1);
  dialog.SetCancelable(true, false);
  finger.Tap({100, 100});
  EXPECT_FALSE(dialog.IsDestroyed());
  dialog.SetCancelable(true);
  finger.Tap({1280, 720});
  Vec2 title = MiddleOf(*dialog.GetNode().FindBelow("Title"));
  finger.Tap(title + Vec2{0, 50});  // it reaches beyond the panel
  EXPECT_FALSE(dialog.IsDestroyed());
  Taken();
  const Vec2 back = MiddleOf(*page.FindBelow("BackButton"));
  finger.Tap(back);
  EXPECT_EQ(Taken(), "cancel ");
  EXPECT_EQ(GetActivity().GetPageContainer()->GetChildren().size(), 2u);
  finger.Tap(back);
  EXPECT_EQ(Taken(), "") << "a second tap isn't for the page below";
  Wait(0.5f);
  finger.Tap(back);
  EXPECT_EQ(Taken(), "+HomePage -ShopPage -Part ");
}

TEST_F(ScreensTest, NewerScreensLieAboveOlderOnesAndDialogsAboveAll) {
  Begin();
  auto orderOf = [](BaseController& screen) {
    return screen.GetNode().GetComponent<Canvas>()->GetSortingOrder();
  };
  auto& dialog = BaseController::CreateDialog<OfferDialog>(&GetActivity());
  auto& next = BaseController::CreateDialog<OfferDialog>();
  EXPECT_EQ(orderOf(dialog), 1000);
  EXPECT_EQ(orderOf(next), 1001);
  for (int i = 0; i < 1000; i++) {
    auto& page = GetActivity().StartFragment<ClubPage>(FragmentStackManager::FLAG_FINISH_CURRENT);
    ASSERT_GT(orderOf(page), 100);
    ASSERT_LT(orderOf(page), 110);
    Loop::Frame(0);
  }
}

}  // namespace
