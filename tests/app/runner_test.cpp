#include "app/runner.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>

#include "app/app.h"
#include "core/device/project_settings.h"
#include "engine/clock.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/touch_area.h"
#include "tests/support/test_assets.h"

namespace {

TEST(RunnerTest, TheSameShotIsTheSamePictureTwice) {
  Options options = Options::Read({"--template", "Demonstration", "--size", "640x360", "--seconds", "0.5"});
  Picture first = Runner::TakeShot(options), second = Runner::TakeShot(options);
  ASSERT_EQ(first.width, 640);
  ASSERT_EQ(first.height, 360);
  // Not by EXPECT_EQ, which would print a million bytes.
  EXPECT_TRUE(first.pixels == second.pixels);
  EXPECT_FALSE(std::equal(first.pixels.begin() + 4, first.pixels.end(), first.pixels.begin()))
      << "an empty picture";
}

struct TapProbe : Component, ClickHandler {
  static inline std::vector<double> sTimes;
  void OnPointerClick(const PointerEvent&) override { sTimes.push_back(Clock::GetTime()); }
};
REGISTER(TapProbe, Component).Needs<TouchArea>();

TEST(RunnerTest, ATapTouchesWhatThePictureShowsThere) {
  TestAssets assets;
  assets.WriteLayout("Tapped", R"(<TapProbe anchor="top-left" size="400 200"/>)");
  // The probe is 100 x 50 pixels in the upper left corner; the second tap goes past it.
  Runner::TakeShot(Options::Read(
      {"--template", "Tapped", "--size", "640x360", "--tap", "90,40@0.5", "--tap", "90,60@0.7"}));
  ASSERT_EQ(TapProbe::sTimes.size(), 1u);
  EXPECT_NEAR(TapProbe::sTimes[0], 0.6, 0.05);  // a finger is down for a moment
}

TEST(OptionsTest, ASwitchIsFoundByItsName) {
  Options options =
      Options::Read({"--switch", "BOT_INDICATORS_ENABLED", "--switch", "MATCH_TEST_PANEL_ENABLED"});
  EXPECT_EQ(options.switches, (std::vector<bool*>{&ProjectSettings::BOT_INDICATORS_ENABLED,
                                                  &ProjectSettings::MATCH_TEST_PANEL_ENABLED}));
  try {
    Options::Read({"--switch", "BOT_INDICATORS"});
    ADD_FAILURE() << "it was taken";
  } catch (const std::invalid_argument& error) {
    EXPECT_TRUE(std::string(error.what()).starts_with("There is no switch BOT_INDICATORS. There are:\n"));
    EXPECT_NE(std::string(error.what()).find("BOT_INDICATORS_ENABLED"), std::string::npos);
  }
}

TEST(RunnerTest, AGameThatCantBeginEndsCleanly) {
  // Threads that go on would abort the program on its way out.
  EXPECT_THROW(Runner::TakeShot(Options::Read({"--template", "NoSuchScreen"})), std::runtime_error);
  EXPECT_FALSE(App::instance);
  EXPECT_THROW(Runner::Play({}), std::runtime_error) << "nobody sees it";
  EXPECT_FALSE(Screen::IsOpen());
}

TEST(OptionsTest, MisfitsAreToldApart) {
  struct Case {
    std::vector<std::string> arguments;
    const char* error;
  } cases[] = {
      {{"--fast"}, "there is no option --fast; ./play --help lists them"},
      {{"--shot"}, "--shot needs a value"},
      {{"--size", "640x"}, "--size takes a size such as 1280x720, not \"640x\""},
      {{"--size", "640x360px"}, "--size takes a size such as 1280x720, not \"640x360px\""},
      {{"--seconds", "-1"}, "--seconds takes a number of seconds, not \"-1\""},
      {{"--tap", "1,2"}, "--tap takes a place and time such as 640,360@1.5, not \"1,2\""},
      {{"--device", "toaster"}, "--device takes desktop, android or ios, not \"toaster\""},
  };
  for (const Case& c : cases) {
    try {
      Options::Read(c.arguments);
      ADD_FAILURE() << c.arguments[0] << " was taken";
    } catch (const std::invalid_argument& error) {
      EXPECT_STREQ(error.what(), c.error);
    }
  }
  Options options = Options::Read({"--tap", "640,360@1.5", "--tap", "1,2@0", "--device", "ios"});
  ASSERT_EQ(options.taps.size(), 2u);
  EXPECT_EQ(options.taps[0].place, Vec2(640, 360));
  EXPECT_EQ(options.taps[0].time, 1.5f);
  EXPECT_EQ(options.device, Device::IOS);

  Platform::SetDevice(Device::ANDROID);
  EXPECT_EQ(Options::Read({}).device, Device::ANDROID) << "a phone says what it is";
  Platform::Reset();
}

}  // namespace
