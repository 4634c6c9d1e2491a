#pragma once

#include <gtest/gtest.h>

#include "app/app.h"
#include "core/device/project_settings.h"
#include "engine/keyboard.h"
#include "engine/platform.h"
#include "engine/preferences.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "tests/support/finger.h"
#include "tests/support/on_screen.h"
#include "tests/support/test_assets.h"

// The running game without a window: its services, the shipped assets, and templates and scenes of the test's
// own. A pixel is a canvas unit.
struct ScreenTest : testing::Test, OnScreen {
  ScreenTest() {
    Screen::SetSize(2560, 1440);
    ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = true;
    ProjectSettings::API_URL = "";  // nobody has told it yet
    Preferences::Close();           // nor has this device kept anything
    Node::Create("App").AddComponent<App>();
  }
  ~ScreenTest() override {
    Loop::Shutdown();
    Platform::Reset();
    ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = false;
  }

  void WriteLayout(const std::string& name, const std::string& xml) { assets.WriteLayout(name, xml); }
  static void Wait(float seconds) {
    for (float left = seconds; left > 0.001f; left -= TestFinger::FRAME) Loop::Frame(TestFinger::FRAME);
  }
  void Tap(const Node& node) { finger.Tap(MiddleOf(node)); }
  static void PressBack() {
    Keyboard::FeedDown({.key = Key::ESCAPE});
    Keyboard::FeedUp({.key = Key::ESCAPE});
    Loop::Frame(TestFinger::FRAME);
    Loop::Frame(TestFinger::FRAME);
  }

  TestAssets assets;
  TestFinger finger;
};
