/*
 * Checks that Banner and MRec come and go with the menu, the rooms, the alerts and a rewarded ad.
 * The test changes what is on the screen, lets time pass and reads from the fake service's notes
 * what is shown now. The steps build on each other: the rooms opened halfway are why the banner
 * returns after the alerts and the ad.
 */
#include "features/ads/banner_ad_manager.h"

#include "engine/scene.h"
#include "features/ads/ad_manager.h"
#include "features/main_screen/main_fragment_right_menu_layout.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "tests/features/ads/fake_ad_service.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

namespace {

struct BannerAdManagerTest : AdTest {
  BannerAdManagerTest() {
    for (AdType adType : {AdType::BANNER, AdType::MREC, AdType::REWARDED})
      GetService().Say(adType, AdNews::LOADED);
    Scenes::Load("MainScene", SceneMode::SINGLE);
    Pass(0.5F);
  }
  // Only what has changed in the end: the last word on each of the two.
  std::string GetShown() {
    std::string shown;
    for (const char* view : {"Banner", "MRec"}) {
      // The later note wins: after "show Banner, hide Banner, " the hide stands further back in
      // the text, so the banner counts as hidden. A view never asked for counts as hidden too.
      const size_t show = mAsked.rfind(std::string("show ") + view),
                   hide = mAsked.rfind(std::string("hide ") + view);
      if (show != std::string::npos && (hide == std::string::npos || show > hide))
        shown += view + std::string(" ");
    }
    return shown;
  }
  std::string Look(float seconds = 0.2F) {
    Pass(seconds);
    // The service forgets its notes when they are taken, so they are gathered here. A look during
    // which nothing was asked still finds the last word.
    mAsked += GetService().TakeAsked();
    return GetShown();
  }
  std::string mAsked;
};

TEST_F(BannerAdManagerTest, TheyFollowWhatThePlayerLooksAt) {
  EXPECT_EQ(Look(), "") << "the main screen itself has none";
  MainFragmentRightMenuLayout::instance->Show();
  EXPECT_EQ(Look(), "Banner MRec ");
  EXPECT_NE(mAsked.find("BOTTOM_CENTER Banner"), std::string::npos);
  MainFragmentRightMenuLayout::instance->Hide();
  EXPECT_EQ(Look(), "");
  BaseController::GetCurrentActivity()->StartFragment<RoomsFragment>();
  EXPECT_EQ(Look(1), "Banner ");
  EXPECT_NE(mAsked.find("BOTTOM_LEFT Banner"), std::string::npos);

  AlertDialog& alert = AlertDialog::Show("A", "B");
  EXPECT_EQ(Look(), "");
  AlertDialog::Show("gone", "before it has started").Destroy();
  EXPECT_EQ(Look(), "") << "the first is still there";
  alert.Hide();
  EXPECT_EQ(Look(), "Banner ");

  AdManager::GetInstance()->ShowRewarded({}, {}, AdTag::BUNDLE);
  EXPECT_EQ(Look(), "");
  // An ad that fails to show must give the banner back just as a closed one would.
  GetService().Say(AdType::REWARDED, AdNews::SHOW_FAILED);
  EXPECT_EQ(Look(1.2F), "Banner ");
}

}  // namespace
