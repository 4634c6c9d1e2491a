#pragma once

#include "tests/support/screen_test.h"

// Rooms lead to matches, which these tests don't play: the match's screen stays empty.
inline void KeepMatchesAway(ScreenTest& test) {
  test.WriteLayout(
      "GameScene",
      "<Scene><Node name='Root' template='SceneRoot'><BaseActivity name='Activity'/></Node></Scene>");
}
