#pragma once

#include "features/main_screen/main_fragment.h"
#include "features/samples/sample_world.h"
#include "tests/support/screen_test.h"
#include "ui/base_activity.h"

// The main screen of a player who has come some way.
struct MainScreenTest : ScreenTest {
  MainScreenTest() {
    FillWorldWithSamples();
    Loop::Frame(0);  // the managers have started
  }

  MainFragment& Open() {
    auto& activity = BaseController::CreatePrefab("SceneRoot", nullptr)
                         ->FindChild("Activity")
                         ->AddComponent<BaseActivity>();
    auto& page = activity.StartFragment<MainFragment>();
    Wait(1);
    return page;
  }
};
