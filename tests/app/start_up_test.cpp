#include <gtest/gtest.h>

#include "account/select_country_dialog.h"
#include "account/user_manager.h"
#include "app/runner.h"
#include "core/preference_helper.h"
#include "engine/loop.h"
#include "engine/preferences.h"
#include "engine/screen.h"
#include "model/user_records.h"
#include "tests/support/finger.h"
#include "tests/support/local_servers.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/wait.h"
#include "ui/activity_type.h"
#include "ui/base_fragment.h"

namespace {

// The program as it is played, without a window, against the local servers.
struct StartUpTest : testing::Test, LocalServers {
  StartUpTest() {
    setenv("XDG_DATA_HOME", folder.GetPath().c_str(), 1);
    setenv("VEXO_INIT_API_URL_PROD", addresses.at(0).c_str(), 1);
  }
  ~StartUpTest() override {
    unsetenv("XDG_DATA_HOME");
    unsetenv("VEXO_INIT_API_URL_PROD");
  }

  static void Frame() { Loop::Frame(0.005F); }
  static bool IsOnMainScreen() {
    BaseFragment* page = BaseController::GetCurrentFragment();
    return BaseController::IsCurrentActivity(ActivityType::MAIN) && page &&
           page->GetClass().GetName() == "MainFragment";
  }
  static SelectCountryDialog* FindCountryPicker() {
    SelectCountryDialog* found = nullptr;
    BaseController::sAllControllers.ForEach([&](BaseController& controller) {
      if (auto* picker = dynamic_cast<SelectCountryDialog*>(&controller)) found = picker;
    });
    return found;
  }
  static void ChooseFirstCountry(SelectCountryDialog& picker) {
    TestFinger finger;
    auto middle = [](const Node& node) {
      auto corners = node.GetRectangle()->GetWorldCorners();
      return (corners[0] + corners[2]) / 2;
    };
    for (int i = 0; i < 60; i++) Loop::Frame(TestFinger::FRAME);  // it has sprung open
    finger.Tap(middle(picker.Find<Node>("Country1")));
    finger.Tap(middle(picker.Find<Node>("OkButton")));
  }

  TemporaryFolder folder;
};

TEST_F(StartUpTest, TheFirstStartRegistersTheSecondOneIsKnown) {
  Options options = Options::Read({"--size", "640x360"});
  Runner::Open(options, true);
  ASSERT_TRUE(WaitFor([] { return FindCountryPicker() != nullptr; }, Frame));
  ChooseFirstCountry(*FindCountryPicker());
  ASSERT_TRUE(WaitFor(IsOnMainScreen, Frame));
  int id = BaseController::GetMyPlayerId();
  Loop::Shutdown();
  Screen::Close();
  Preferences::Close();

  Runner::Open(options, true);
  ASSERT_TRUE(WaitFor(IsOnMainScreen, Frame));
  EXPECT_EQ(BaseController::GetMyPlayerId(), id);
  EXPECT_EQ(BaseController::GetUser()->countryId, 1);
  Loop::Shutdown();
  Screen::Close();
  Preferences::Close();
}

}  // namespace
