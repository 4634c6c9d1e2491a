#include "engine/keyboard.h"

#include <SDL.h>

#include <set>
#include <utility>
#include <vector>

#include "engine/log.h"
#include "engine/screen.h"

namespace {

using KeyName = std::pair<Key, char>;

struct Input {
  enum Kind { DOWN, REPEATED, UP, TEXT } kind;
  KeyStroke stroke;
  std::string text;
};

struct State {
  TextTarget* target = nullptr;
  std::vector<Input> inputs, typed;  // not taken up yet; for the target, in this frame
  std::set<KeyName> down, wentDown, wentUp;
  Rect place;
};

State s;

// Keys with a letter are asked for by it, the others by their names.
KeyName NameOf(const KeyStroke& stroke) {
  return stroke.letter ? KeyName{Key::NONE, stroke.letter} : KeyName{stroke.key, 0};
}

}  // namespace

void Keyboard::SetTarget(TextTarget* target) {
  if (!target && !s.target) return;
  if (target != s.target) s.typed.clear();
  s.target = target;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  target ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Keyboard::SetPlace(const Rect& place) {
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  if (!window || place == s.place) return;
  s.place = place;
  int width = 0, height = 0;  // in the window's own units
  SDL_GetWindowSize(window, &width, &height);
  const float x = float(width) / float(Screen::GetWidth()), y = float(height) / float(Screen::GetHeight());
  const SDL_Rect inWindow{int(place.x * x), height - int(place.Max().y * y), int(place.width * x),
                          int(place.height * y)};
  SDL_SetTextInputRect(&inWindow);
}

TextTarget* Keyboard::GetTarget() { return s.target; }

bool Keyboard::IsDown(Key key) { return s.down.count({key, 0}); }
bool Keyboard::IsLetterDown(char letter) { return s.down.count({Key::NONE, letter}); }
bool Keyboard::WentDown(Key key) { return s.wentDown.count({key, 0}); }
bool Keyboard::WentDown(char letter) { return s.wentDown.count({Key::NONE, letter}); }

void Keyboard::FeedDown(const KeyStroke& stroke, bool isRepeated) {
  s.inputs.push_back({isRepeated ? Input::REPEATED : Input::DOWN, stroke, ""});
}
void Keyboard::FeedUp(const KeyStroke& stroke) { s.inputs.push_back({Input::UP, stroke, ""}); }
void Keyboard::FeedText(const std::string& utf8) { s.inputs.push_back({Input::TEXT, {}, utf8}); }

void Keyboard::Take() {
  // The player has put the phone's keyboard away.
  if (s.target && SDL_WasInit(SDL_INIT_VIDEO) && !SDL_IsTextInputActive())
    s.target->KeyPressed(Key::ESCAPE, 0, false, false);
  for (const KeyName& key : std::exchange(s.wentUp, {})) s.down.erase(key);
  s.wentDown.clear();
  for (Input& input : std::exchange(s.inputs, {})) {
    KeyName key = NameOf(input.stroke);
    if (input.kind == Input::UP) {
      // A key that was only tapped counts as down for a frame.
      if (s.wentDown.count(key)) {
        s.wentUp.insert(key);
      } else {
        s.down.erase(key);
      }
    } else if (s.target) {
      s.typed.push_back(std::move(input));
    } else if (input.kind == Input::DOWN) {
      s.down.insert(key);
      s.wentDown.insert(key);
    }
  }
}

void Keyboard::Deliver() {
  for (const Input& input : std::exchange(s.typed, {})) {
    if (!s.target) return;  // it has just ended typing
    Guarded("typing", [&] {
      const KeyStroke& stroke = input.stroke;
      if (input.kind == Input::TEXT) {
        s.target->TextEntered(input.text);
      } else {
        s.target->KeyPressed(stroke.key, stroke.letter, stroke.isShift, stroke.isControl);
      }
    });
  }
}

void Keyboard::Clear() {
  SetTarget(nullptr);
  s = State();
}
