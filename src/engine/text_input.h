#pragma once

#include <functional>
#include <string>

#include "engine/graphic.h"
#include "engine/keyboard.h"
#include "engine/label.h"
#include "engine/pointer.h"
#include "engine/text_editor.h"

// Lets the player write into the Label on its node. A click gives it the focus, and with it the keyboard; a
// press anywhere else takes it away. A child called "Placeholder" shows while there is no text.
//
// The return key submits; in a field of several lines, shift and return start a line.
class TextInput final : public Graphic,
                        public TextTarget,
                        public PressHandler,
                        public ClickHandler,
                        public DragHandler {
 public:
  using Listener = std::function<void(const std::string&)>;

  std::string GetText() const { return mEditor.GetText(); }
  void SetText(const std::string& text);  // tells the listener, as typing does
  void SetOnChanged(Listener listener) { mOnChanged = std::move(listener); }
  void SetOnSubmitted(Listener listener) { mOnSubmitted = std::move(listener); }

  void SetLimit(int units);  // in UTF-16 units; 0: none
  void SetMultiline(bool isMultiline);

  bool IsFocused() const { return Keyboard::GetTarget() == this; }
  void SetFocused(bool isFocused);

  const TextEditor& GetEditor() const { return mEditor; }
  void MoveCaret(int place, bool isSelecting = false);
  void MoveCaretToEnd();

  void TextEntered(const std::string& utf8) override;
  void KeyPressed(Key key, char letter, bool isShift, bool isControl) override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override { return IsFocused(); }

  void Created() override;
  void FrameUpdate() override;
  void LateUpdate() override;
  void Disabled() override { SetFocused(false); }
  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  Label& GetLabel() const;
  int FindPlace(Vec2 screenPosition) const;
  template <class F>
  void Edit(F&& change);
  void Show();
  void MoveKey(Key key, bool isSelecting);
  void KeepCaretInView();
  void TellPlace();

  mutable Handle<Label> mLabel;
  TextEditor mEditor;
  Listener mOnChanged, mOnSubmitted;
  bool mIsMultiline = false;
  int mClickedPlace = -1;  // for double clicks
  double mLastClick = 0;
  double mLastMove = 0;  // the caret blinks from then on
};
