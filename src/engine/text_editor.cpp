/*
 * Holds a decoded text with a caret and an anchor, the selection being what lies between the two
 * in either order. SetText, Insert and Erase all go through EraseSelection, which leaves both ends
 * at one place.
 */
#include "engine/text_editor.h"

#include <algorithm>

#include "engine/characters.h"

std::string TextEditor::GetText() const { return ToUtf8(mText); }

void TextEditor::SetText(std::string_view text) {
  mText.clear();
  mCaret = mAnchor = 0;
  Insert(text);
}

void TextEditor::SetLimit(int units) {
  mLimit = units;
  // Setting the text again sends it through Insert, which cuts it to the new limit.
  if (units > 0 && CountUtf16(GetText()) > size_t(units)) SetText(GetText());
}

std::string TextEditor::GetSelected() const {
  return ToUtf8(std::u32string_view(mText).substr(size_t(GetSelectionBegin()),
                                                  size_t(GetSelectionEnd() - GetSelectionBegin())));
}

int TextEditor::FindPlace(int from, int direction) const {
  std::vector<int> places = FindCharacters(mText);
  if (direction < 0) {
    auto found = std::lower_bound(places.begin(), places.end(), from);
    return found == places.begin() ? 0 : *std::prev(found);
  }
  auto found = std::upper_bound(places.begin(), places.end(), from);
  return found == places.end() ? int(mText.size()) : *found;
}

void TextEditor::MoveTo(int place, bool isSelecting) {
  place = std::clamp(place, 0, int(mText.size()));
  // Rounds up to the next bound: with bounds 0, 2 and 3, place 1 becomes 2 and place 2 stays.
  mCaret = place == 0 ? 0 : FindPlace(place - 1, 1);  // not into a character
  if (!isSelecting) mAnchor = mCaret;
}

void TextEditor::Step(int direction, bool isSelecting) {
  if (HasSelection() && !isSelecting) {
    MoveTo(direction < 0 ? GetSelectionBegin() : GetSelectionEnd());
  } else {
    MoveTo(FindPlace(mCaret, direction), isSelecting);
  }
}

void TextEditor::SelectAll() {
  mAnchor = 0;
  mCaret = int(mText.size());
}

void TextEditor::SelectWord(int place) {
  auto isSpace = [this](int i) { return mText[size_t(i)] == ' ' || mText[size_t(i)] == '\n'; };
  int begin = std::clamp(place, 0, int(mText.size())), end = begin;
  while (begin > 0 && !isSpace(begin - 1)) begin--;
  while (end < int(mText.size()) && !isSpace(end)) end++;
  mAnchor = begin;
  mCaret = end;
}

void TextEditor::EraseSelection() {
  int begin = GetSelectionBegin();
  mText.erase(size_t(begin), size_t(GetSelectionEnd() - begin));
  mCaret = mAnchor = begin;
}

void TextEditor::Insert(std::string_view text) {
  EraseSelection();
  // The selection is gone by now, so its units are free again: with a limit of 10 and 8 units of
  // which 3 were selected, 5 may come in.
  std::u32string added =
      ToUtf32(mLimit > 0 ? CutToUtf16(text, size_t(mLimit) - CountUtf16(GetText())) : text);
  for (char32_t& c : added) {
    if (c == '\r' || c == '\t' || (c == '\n' && !mIsMultiline)) c = ' ';
  }
  std::erase_if(added, [](char32_t c) { return c < ' ' && c != '\n'; });
  mText.insert(size_t(mCaret), added);
  MoveTo(mCaret + int(added.size()));
}

void TextEditor::Erase(int direction) {
  // Selecting the neighbour first leaves one way to erase. At the text's edge the selection stays
  // empty and nothing goes.
  if (!HasSelection()) MoveTo(FindPlace(mCaret, direction), true);
  EraseSelection();
}
