#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "app/app.h"
#include "core/project_settings.h"
#include "engine/assets.h"
#include "engine/keyboard.h"
#include "engine/platform.h"
#include "engine/rectangle.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "tests/support/finger.h"

// The running game without a window: its services, the shipped assets, and templates and scenes of the test's
// own. A pixel is a canvas unit.
struct ScreenTest : testing::Test {
  ScreenTest() {
    std::filesystem::create_directories(folder / "layouts");
    for (const auto& entry : std::filesystem::directory_iterator(assets)) {
      if (entry.path().filename() != "layouts") Link(entry.path(), folder / entry.path().filename());
    }
    for (const auto& entry : std::filesystem::directory_iterator(assets / "layouts")) {
      Link(entry.path(), folder / "layouts" / entry.path().filename());
    }
    Assets::SetFolder(folder);
    Screen::SetSize(2560, 1440);
    ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = true;
    Node::Create("App").AddComponent<App>();
  }
  ~ScreenTest() override {
    Loop::Shutdown();
    Platform::Reset();
    ProjectSettings::CHECK_INITIAL_ACTIVITY_DISABLED = false;
    Assets::SetFolder(assets);
    std::filesystem::remove_all(folder);
  }

  void WriteLayout(const std::string& name, const std::string& xml) {
    std::ofstream(folder / "layouts" / (name + ".xml")) << xml;
  }
  static void Wait(float seconds) {
    for (float left = seconds; left > 0.001f; left -= TestFinger::FRAME) Loop::Frame(TestFinger::FRAME);
  }
  static Vec2 MiddleOf(const Node& node) {
    auto corners = node.GetRectangle()->GetWorldCorners();
    return (corners[0] + corners[2]) / 2;
  }
  void Tap(const Node& node) { finger.Tap(MiddleOf(node)); }
  static void PressBack() {
    Keyboard::FeedDown({.key = Key::ESCAPE});
    Keyboard::FeedUp({.key = Key::ESCAPE});
    Loop::Frame(TestFinger::FRAME);
    Loop::Frame(TestFinger::FRAME);
  }

  TestFinger finger;
  const std::filesystem::path assets = std::filesystem::absolute(Assets::GetFolder());
  // A new one each time: the engine keeps the layouts that it has read.
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() /
      ("screens" + std::to_string(getpid()) + "-" + std::to_string(++sCount));

 private:
  static void Link(const std::filesystem::path& file, const std::filesystem::path& link) {
    std::filesystem::create_symlink(file, link);
  }
  static inline int sCount = 0;
};
