/*
 * Sorts key and text events, frame by frame, into key states for the game or into calls on a text
 * target. What is fed waits in a queue until Take spreads it over the key sets and the typed list,
 * and Deliver then passes that list to the target. Take has to run before Deliver for typing to
 * arrive in the same frame. Everything shares one static state without a lock.
 */
#include "engine/keyboard.h"

#include <SDL.h>

#include <set>
#include <utility>
#include <vector>

#include "engine/log.h"
#include "engine/screen.h"

namespace {

using KeyName = std::pair<Key, char>;

struct KeyInput {
  enum Kind { DOWN, REPEATED, UP, TEXT } kind;
  KeyStroke stroke;
  std::string text;
};

struct KeyboardState {
  TextTarget* target = nullptr;
  std::vector<KeyInput> inputs, typed;  // not taken up yet; for the target, in this frame
  // A key in wentUp is still in down as well: its release is held back until the next Take.
  std::set<KeyName> down, wentDown, wentUp;
  Rect place;
};

KeyboardState sKeyboard;

// Keys with a letter are asked for by it, the others by their names.
KeyName NameOf(const KeyStroke& stroke) {
  // The unused half is always empty, so a stroke with the letter 'a' is found by 'a' alone, not by
  // its Key.
  return stroke.letter ? KeyName{Key::NONE, stroke.letter} : KeyName{stroke.key, 0};
}

}  // namespace

void Keyboard::SetTarget(TextTarget* target) {
  // With nothing to close, SDL is left alone. The same target given again does pass, so that the
  // phone's keyboard opens once more.
  if (!target && !sKeyboard.target) return;
  if (target != sKeyboard.target) sKeyboard.typed.clear();
  sKeyboard.target = target;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  target ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Keyboard::SetPlace(const Rect& place) {
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  // Without a window the place isn't remembered, so the same place still gets through once there
  // is one.
  if (!window || place == sKeyboard.place) return;
  sKeyboard.place = place;
  int width = 0, height = 0;  // in the window's own units
  SDL_GetWindowSize(window, &width, &height);
  const float x = float(width) / float(Screen::GetWidth()), y = float(height) / float(Screen::GetHeight());
  // SDL counts from the top, Rect from the bottom. With a window 500 high and a screen 1000 high,
  // a place at y 100 with height 50 has its top at 150, which becomes 500 - 75 = 425.
  const SDL_Rect inWindow{int(place.x * x), height - int(place.Max().y * y), int(place.width * x),
                          int(place.height * y)};
  SDL_SetTextInputRect(&inWindow);
}

TextTarget* Keyboard::GetTarget() { return sKeyboard.target; }

bool Keyboard::IsDown(Key key) { return sKeyboard.down.count({key, 0}); }
bool Keyboard::IsLetterDown(char letter) { return sKeyboard.down.count({Key::NONE, letter}); }
bool Keyboard::WentDown(Key key) { return sKeyboard.wentDown.count({key, 0}); }
bool Keyboard::WentDown(char letter) { return sKeyboard.wentDown.count({Key::NONE, letter}); }

void Keyboard::FeedDown(const KeyStroke& stroke, bool isRepeated) {
  sKeyboard.inputs.push_back({isRepeated ? KeyInput::REPEATED : KeyInput::DOWN, stroke, ""});
}
void Keyboard::FeedUp(const KeyStroke& stroke) { sKeyboard.inputs.push_back({KeyInput::UP, stroke, ""}); }
void Keyboard::FeedText(const std::string& utf8) { sKeyboard.inputs.push_back({KeyInput::TEXT, {}, utf8}); }

void Keyboard::Take() {
  // The player has put the phone's keyboard away.
  if (sKeyboard.target && SDL_WasInit(SDL_INIT_VIDEO) && !SDL_IsTextInputActive())
    sKeyboard.target->KeyPressed(Key::ESCAPE, 0, false, false);
  // Before the new inputs, so that a tap from the last frame ends now and a fresh press of the
  // same key isn't lost.
  for (const KeyName& key : std::exchange(sKeyboard.wentUp, {})) sKeyboard.down.erase(key);
  sKeyboard.wentDown.clear();
  for (KeyInput& input : std::exchange(sKeyboard.inputs, {})) {
    KeyName key = NameOf(input.stroke);
    // Releases are handled even while somebody types, or a key held since before the typing would
    // stay down.
    if (input.kind == KeyInput::UP) {
      // A key that was only tapped counts as down for a frame.
      if (sKeyboard.wentDown.count(key)) {
        sKeyboard.wentUp.insert(key);
      } else {
        sKeyboard.down.erase(key);
      }
    } else if (sKeyboard.target) {
      sKeyboard.typed.push_back(std::move(input));
    } else if (input.kind == KeyInput::DOWN) {
      sKeyboard.down.insert(key);
      sKeyboard.wentDown.insert(key);
      sKeyboard.wentUp.erase(key);  // it is down again
    }
  }
}

void Keyboard::Deliver() {
  // The list is taken out first, because a target that calls SetTarget may clear the typed list
  // during this loop.
  for (const KeyInput& input : std::exchange(sKeyboard.typed, {})) {
    if (!sKeyboard.target) return;  // it has just ended typing
    Guarded("typing", [&] {
      const KeyStroke& stroke = input.stroke;
      if (input.kind == KeyInput::TEXT) {
        sKeyboard.target->TextEntered(input.text);
      } else {
        sKeyboard.target->KeyPressed(stroke.key, stroke.letter, stroke.isShift, stroke.isControl);
      }
    });
  }
}

void Keyboard::Clear() {
  // While the target is still known: with the state already reset, SetTarget would return early
  // and leave SDL's text input on.
  SetTarget(nullptr);
  sKeyboard = KeyboardState();
}
