#pragma once

#include <string_view>

#include "engine/class_info.h"
#include "engine/scene.h"
#include "model/enumeration.h"

// The screen worlds of the game, each with a scene of its own.
#define ACTIVITY_TYPES(V, T)                                                                         \
  V(T, SPLASH, "SplashActivity", "SplashScene", SceneMode::SINGLE, true)                             \
  V(T, MAIN, "MainActivity", "MainScene", SceneMode::ADDITIVE)                                       \
  V(T, GAME, "GameActivity", "GameScene", SceneMode::SINGLE)                                         \
  V(T, INPUT_SETTINGS, "InputSettingsActivity", "InputSettingsScene", SceneMode::ADDITIVE)           \
  V(T, MATCH_REPLAY, "MatchReplayActivity", "MatchReplayScene", SceneMode::ADDITIVE)                 \
  V(T, TUTORIAL_GAME_PLAY, "TutorialGamePlayActivity", "TutorialGamePlayScene", SceneMode::ADDITIVE) \
  V(T, GAMEPLAY_TEST, "GamePlayTestActivity", "GamePlayTestScene", SceneMode::ADDITIVE)

struct ActivityType {
  ENUMERATION(ActivityType, ACTIVITY_TYPES)
  std::string_view className, sceneName;
  SceneMode loadSceneMode;
  bool isInitialActivity = false;  // the game begins there

  static const ActivityType* GetBySceneName(std::string_view sceneName) {
    return FindBy(&ActivityType::sceneName, sceneName);
  }
  static const ActivityType* GetByClassType(const ClassInfo& type) {
    return FindBy(&ActivityType::className, type.GetName());
  }
  static const ActivityType& GetInitialActivity() { return *FindBy(&ActivityType::isInitialActivity, true); }
};
ENUMERATION_ROWS(ActivityType, ACTIVITY_TYPES)
