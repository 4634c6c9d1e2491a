#pragma once

#include <string>

#include "engine/math.h"

enum class Key {
  NONE,
  LEFT,
  RIGHT,
  UP,
  DOWN,
  HOME,
  END,
  BACKSPACE,
  DELETE,
  ENTER,
  TAB,
  ESCAPE,
  SPACE,
  OTHER,
};

// A key as it is pressed, with what is held beside it.
struct KeyStroke {
  Key key = Key::OTHER;
  char letter = 0;  // in lower case, or a digit; 0 when the key has none
  bool isShift = false, isControl = false;
};

// What is typed into: the input field that has the focus.
class TextTarget {
 public:
  virtual ~TextTarget() = default;
  virtual void TextEntered(const std::string& utf8) = 0;
  // Comes again and again while the key is held. ESCAPE, the phone's back key too, asks to end typing.
  virtual void KeyPressed(Key key, char letter, bool isShift, bool isControl) = 0;
};

class Keyboard {
 public:
  // Opens the phone's keyboard too, also for a target that is one already; null closes it. The target takes itself off
  // before it goes.
  static void SetTarget(TextTarget* target);
  // Where on the screen is written: the phone keeps its keyboard from covering it. To be said before SetTarget, and when it
  // moves.
  static void SetPlace(const Rect& place);
  static TextTarget* GetTarget();

  // For the game's keys. What is pressed while somebody types is the typist's alone and doesn't count here.
  static bool IsDown(Key key);
  static bool IsLetterDown(char letter);
  static bool WentDown(Key key);  // in this frame; ESCAPE is also the phone's back key
  static bool WentDown(char letter);

  // The one way in, for the window's events and for tests. What is fed is taken up at the start of the next
  // frame.
  static void FeedDown(const KeyStroke& stroke, bool isRepeated = false);
  static void FeedUp(const KeyStroke& stroke);
  static void FeedText(const std::string& utf8);

 private:
  friend class Loop;
  static void Take();
  static void Deliver();
  static void Clear();
};
