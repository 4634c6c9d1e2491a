#pragma once

#include <string_view>

#include "engine/scene.h"
#include "model/enumeration.h"

// The screen worlds of the game, each with a scene of its own; its activity says which it is.
#define ACTIVITY_TYPES(V, T)                                             \
  V(T, SPLASH, "SplashScene", SceneMode::SINGLE, true)                   \
  V(T, MAIN, "MainScene", SceneMode::ADDITIVE)                           \
  V(T, GAME, "GameScene", SceneMode::SINGLE)                             \
  V(T, INPUT_SETTINGS, "InputSettingsScene", SceneMode::ADDITIVE)        \
  V(T, MATCH_REPLAY, "MatchReplayScene", SceneMode::ADDITIVE)            \
  V(T, TUTORIAL_GAME_PLAY, "TutorialGamePlayScene", SceneMode::ADDITIVE) \
  V(T, GAMEPLAY_TEST, "GamePlayTestScene", SceneMode::ADDITIVE)

struct ActivityType {
  ENUMERATION(ActivityType, ACTIVITY_TYPES)
  std::string_view sceneName;
  SceneMode loadSceneMode;
  bool isInitialActivity = false;  // the game begins there

  static const ActivityType* GetBySceneName(std::string_view sceneName) {
    return FindBy(&ActivityType::sceneName, sceneName);
  }
  static const ActivityType& GetInitialActivity() { return *FindBy(&ActivityType::isInitialActivity, true); }
};
ENUMERATION_ROWS(ActivityType, ACTIVITY_TYPES)
