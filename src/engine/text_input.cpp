/*
 * Joins a text editor, the label that shows its text and the keyboard into one writing field.
 * Typing, erasing and setting the text go through Edit, which changes the editor, then the label,
 * then tells the listener. Points on the screen become indices through carets made from the
 * label's present layout for each use. While the field has the focus, LateUpdate scrolls the caret
 * into view and tells the keyboard where the field is.
 */
#include "engine/text_input.h"

#include <algorithm>
#include <cmath>

#include "engine/clock.h"
#include "engine/label.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/rectangle.h"
#include "engine/text_carets.h"

REGISTER(TextInput, Graphic)
    .Needs<Label>()
    .Set("text", &TextInput::SetText)
    .Set("limit", &TextInput::SetLimit)
    .Set("multiline", &TextInput::SetMultiline);

namespace {

const Color CARET = Color::Rgb(0xFFC629), SELECTION = CARET.WithAlpha(0.35f);
const float CARET_WIDTH = 0.12f;  // of the text's size
const double BLINK = 0.5, DOUBLE_CLICK = 0.3;

}  // namespace

Label& TextInput::GetLabel() const {
  // Found on first use, because settings from a layout arrive before Created.
  if (!mLabel) mLabel = GetNode().GetComponent<Label>();
  return *mLabel;
}

void TextInput::Created() {
  // The carets' indices count in the layout's text and the editor's in its own. Markup taken out
  // of the label's text would shift one against the other.
  GetLabel().SetMarkup(false);
  GetLabel().SetOverflow(TextOverflow::HIDDEN);
  Show();
}

// ---- The text

void TextInput::Show() {
  GetLabel().SetText(GetText());
  GetLabel().SetWrapped(mIsMultiline);
  if (Node* placeholder = GetNode().FindChild("Placeholder"))
    placeholder->SetActive(mEditor.GetDecoded().empty());
  // Starts the blinking anew, so the caret is seen right after a change.
  mLastMove = Clock::GetUnscaledTime();
}

template <class F>
void TextInput::Edit(F&& change) {
  std::u32string before = mEditor.GetDecoded();
  change();
  Show();
  // Comparing the texts keeps the listener quiet when nothing changed, as when erasing at the very
  // start. The label is up to date before the listener runs.
  if (mOnChanged && mEditor.GetDecoded() != before) mOnChanged(GetText());
}

void TextInput::SetText(const std::string& text) {
  Edit([&] { mEditor.SetText(text); });
}

void TextInput::SetLimit(int units) {
  Edit([&] { mEditor.SetLimit(units); });
}

void TextInput::SetMultiline(bool isMultiline) {
  mIsMultiline = isMultiline;
  // Only what is inserted from now on follows the setting; line breaks already in the text stay.
  mEditor.SetMultiline(isMultiline);
  Show();
}

void TextInput::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const TextInput&>(other);
  // Brings the caret, the selection and the limit along with the text. The listeners are not taken
  // over here.
  mEditor = from.mEditor;
  mIsMultiline = from.mIsMultiline;
}

// ---- Keys

// A tap on the field asks for the phone's keyboard again: the player may have put it away.
void TextInput::SetFocused(bool isFocused) {
  // A field without the focus must not clear the target, or disabling it would take the keyboard
  // from another field.
  if (!isFocused && !IsFocused()) return;
  if (isFocused) TellPlace();
  Keyboard::SetTarget(isFocused ? this : nullptr);
  if (!isFocused) GetLabel().SetScroll({});
  mLastMove = Clock::GetUnscaledTime();
}

void TextInput::MoveCaret(int place, bool isSelecting) {
  mEditor.MoveTo(place, isSelecting);
  mLastMove = Clock::GetUnscaledTime();
}

void TextInput::MoveCaretToEnd() { MoveCaret(int(mEditor.GetDecoded().size())); }

void TextInput::TextEntered(const std::string& utf8) {
  Edit([&] { mEditor.Insert(utf8); });
}

void TextInput::KeyPressed(Key key, char letter, bool isShift, bool isControl) {
  if (isControl) {
    if (letter == 'a') mEditor.SelectAll();
    if ((letter == 'c' || letter == 'x') && mEditor.HasSelection())
      Platform::SetClipboard(mEditor.GetSelected());
    // Copying comes first, since erasing drops the selection. Without a selection Erase would take
    // the character before the caret.
    if (letter == 'x' && mEditor.HasSelection()) Edit([&] { mEditor.Erase(-1); });
    if (letter == 'v') TextEntered(Platform::GetClipboard());
    return;
  }
  switch (key) {
    case Key::BACKSPACE:
      return Edit([&] { mEditor.Erase(-1); });
    case Key::DELETE:
      return Edit([&] { mEditor.Erase(1); });
    case Key::ENTER:
      if (mIsMultiline && isShift) return TextEntered("\n");
      if (mOnSubmitted) mOnSubmitted(GetText());
      return;
    case Key::ESCAPE:
      return SetFocused(false);
    default:
      MoveKey(key, isShift);
  }
}

void TextInput::MoveKey(Key key, bool isSelecting) {
  const TextLayout& layout = GetLabel().GetLayout();
  TextCarets carets(layout);
  int caret = mEditor.GetCaret();
  const TextLayout::Line& line = layout.GetLines()[size_t(carets.FindLine(caret))];
  if (key == Key::LEFT || key == Key::RIGHT) {
    // In a line read from the right, the left key goes forward and the right key back.
    bool isForward = (key == Key::RIGHT) != line.isRightToLeft;
    mEditor.Step(isForward ? 1 : -1, isSelecting);
  } else if (key == Key::UP || key == Key::DOWN) {
    mEditor.MoveTo(carets.FindInNextLine(caret, key == Key::UP ? -1 : 1), isSelecting);
  } else if (key == Key::HOME || key == Key::END) {
    // The line's end lies before the spaces or the break that close it; behind them the caret
    // would belong to the next line.
    mEditor.MoveTo(key == Key::HOME ? line.begin : line.end, isSelecting);
  }
  mLastMove = Clock::GetUnscaledTime();
}

// ---- Fingers

int TextInput::FindPlace(Vec2 screenPosition) const {
  // The layout is placed in the node's own space, so the point has to go there first.
  return TextCarets(GetLabel().GetLayout()).Find(GetNode().GetTransform().Inverse() * screenPosition);
}

void TextInput::OnPointerDown(const PointerEvent& event) {
  // Sets the anchor from which OnDrag selects. Without the focus WantsDrag refuses too, and the
  // caret waits for the click.
  if (IsFocused()) MoveCaret(FindPlace(event.position));
}

void TextInput::OnPointerClick(const PointerEvent& event) {
  int place = FindPlace(event.position);
  bool isDouble = place == mClickedPlace && Clock::GetUnscaledTime() - mLastClick < DOUBLE_CLICK;
  mClickedPlace = place;
  mLastClick = Clock::GetUnscaledTime();
  SetFocused(true);
  MoveCaret(place);
  // Comes after MoveCaret, which would drop the word's selection.
  if (isDouble) mEditor.SelectWord(place);
}

void TextInput::OnDrag(const PointerEvent& event) { MoveCaret(FindPlace(event.position), true); }

void TextInput::FrameUpdate() {
  // Looks only at the moment of the press, so a drag that begins inside and leaves the field keeps
  // the focus.
  if (IsFocused() && Pointer::WentDown() &&
      !GetNode().GetRectangle()->ContainsWorldPoint(Pointer::GetPosition())) {
    SetFocused(false);
  }
}

// ---- What is seen

void TextInput::LateUpdate() {
  if (!IsFocused()) return;
  KeepCaretInView();
  TellPlace();
}

void TextInput::TellPlace() {
  const auto corners = GetNode().GetRectangle()->GetWorldCorners();
  Keyboard::SetPlace({corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y});
}

// How far a text moves within its room so that the caret is seen, and no room is left empty that the text
// could fill.
static float FindScroll(float scroll, float textMin, float textMax, float caretMin, float caretMax,
                        float roomMin, float roomMax) {
  if (textMax - textMin <= roomMax - roomMin) return 0;
  // With a room from 0 to 100, a text from 0 to 150 and a caret from 120 to 122, the first clamp
  // gives -22 and the second, between -50 and 0, keeps it. The result adds to the present scroll,
  // so the places passed in must already contain that.
  float move = std::clamp(0.f, roomMin - caretMin, roomMax - caretMax);
  move = std::clamp(move, roomMax - textMax, roomMin - textMin);
  return scroll + move;
}

void TextInput::KeepCaretInView() {
  Label& label = GetLabel();
  const TextLayout& layout = label.GetLayout();
  Rect caret = TextCarets(layout).Get(mEditor.GetCaret());
  Rect room = label.GetRoom();
  float width = label.GetSize() * CARET_WIDTH;
  Rect text = TextCarets(layout).GetBounds();
  // Across, the text counts as wider by the caret, so that the caret still fits behind the last
  // character.
  label.SetScroll(
      {FindScroll(label.GetScroll().x, text.x, text.Max().x + width, caret.x, caret.x + width, room.x,
                  room.Max().x),
       FindScroll(label.GetScroll().y, text.y, text.Max().y, caret.y, caret.Max().y, room.y, room.Max().y)});
}

void TextInput::Draw(Painter& painter) {
  if (!IsFocused()) return;
  TextCarets carets(GetLabel().GetLayout());
  painter.PushClip(GetLabel().GetRoom());
  for (const Rect& place : carets.GetSelection(mEditor.GetSelectionBegin(), mEditor.GetSelectionEnd())) {
    painter.Fill(place, SELECTION);
  }
  // Seen in the first half of each period: 0.3 after the last move it shows, at 0.7 it doesn't, at
  // 1.2 it does again.
  if (std::fmod(Clock::GetUnscaledTime() - mLastMove, BLINK * 2) < BLINK) {
    Rect place = carets.Get(mEditor.GetCaret());
    place.width = GetLabel().GetSize() * CARET_WIDTH;
    painter.Fill(place, CARET);
  }
  painter.PopClip();
}
