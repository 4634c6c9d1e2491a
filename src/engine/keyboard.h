#pragma once

#include <string>

enum class Key { NONE, LEFT, RIGHT, UP, DOWN, HOME, END, BACKSPACE, DELETE, ENTER, TAB, ESCAPE, SPACE, OTHER };

// Who types: the input field that has the focus.
class TextTarget {
 public:
  virtual ~TextTarget() = default;
  virtual void TextEntered(const std::string& utf8) = 0;
  // `letter` is the key's plain letter in lower case ('a' with CONTROL selects all), 0 when it has none.
  virtual void KeyPressed(Key key, char letter, bool isShift, bool isControl) = 0;
};

class Keyboard {
 public:
  // Opens the phone's keyboard too; null closes it. The target takes itself off before it goes.
  static void SetTarget(TextTarget* target);
  static TextTarget* GetTarget();

  static bool IsDown(Key key);
  static bool IsLetterDown(char letter);
  static bool WentDown(Key key);  // in this frame; ESCAPE is also the phone's back key
  static bool WentDown(char letter);
};
