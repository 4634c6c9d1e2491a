#pragma once

#include "common/random.h"
#include "features/match/game_manager.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/map_controller.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_match.h"
#include "model/known.h"
#include "model/match/records.h"
#include "tests/support/screen_test.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

// A match in the running game, without a window. Nothing moves until the test runs a tick.
struct MatchTest : ScreenTest {
  MatchTest() {
    SignInSamplePlayer();
    Random::ForSpreading() = Random(1);  // of the bots
  }

  // On a map that has a sample, with both teams on the pitch, ids from 1; I am number 1 and play for RED.
  void OpenMatch(const std::string& map) {
    activity = &BaseController::CreatePrefab("SceneRoot", nullptr)
                    ->FindChild("Activity")
                    ->AddComponent<BaseActivity>();
    Sample::Show(map);
    Loop::Frame(TestFinger::FRAME);
  }

  static PlayerController& Me() { return *PlayerController::GetMe(); }
  static BallController& Ball() { return *BallController::instance; }
  static MatchWorld& World() { return Run().world; }

  static MatchRun& Run() { return MapController::instance->GetRun(); }

  static void Tick() {
    Run().Tick();
    MapController::instance->ShowEvents();
  }

  BaseActivity* activity = nullptr;
};
