#pragma once

#include "tests/support/rest_stand_in.h"
#include "tests/support/screen_test.h"

struct LoadedSettings {
  LoadedSettings() { ProjectSettings::Load("settings/local.conf"); }
};

// The running game with all its managers, and a backend in the test's hands. Nobody is signed in, and no screen is
// open.
struct GameTest : LoadedSettings, ScreenTest {
  GameTest() { ProjectSettings::API_URL = "http://game/api/v1"; }

  // Answers what is asked meanwhile.
  void Pass(float seconds = 0) {
    server.Work();
    for (float left = seconds; left > 0.001f; left -= TestFinger::FRAME) {
      Loop::Frame(TestFinger::FRAME);
      server.Work();
    }
  }
  // The game ends and begins again on the same device.
  void Restart() {
    Loop::Shutdown();
    Node::Create("App").AddComponent<App>();
    server.asked.clear();
  }
  std::string TakeAsked() { return std::exchange(server.asked, ""); }

  RestStandIn server;
};
