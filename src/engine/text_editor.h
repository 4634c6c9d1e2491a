#pragma once

#include <string>
#include <string_view>

// A text being written: the caret, what is selected, and the keys' meaning. It knows nothing of the screen.
// Places are indices into the decoded text, always between characters as a player sees them.
class TextEditor {
 public:
  std::string GetText() const;
  const std::u32string& GetDecoded() const { return mText; }
  void SetText(std::string_view text);  // the caret goes to its end

  // How long the text may be, in UTF-16 units; 0: as long as one likes. What is typed or pasted beyond it is
  // left out, without splitting a character.
  void SetLimit(int units);
  void SetMultiline(bool isMultiline) { mIsMultiline = isMultiline; }  // otherwise line breaks become spaces

  int GetCaret() const { return mCaret; }
  int GetSelectionBegin() const { return mCaret < mAnchor ? mCaret : mAnchor; }
  int GetSelectionEnd() const { return mCaret < mAnchor ? mAnchor : mCaret; }
  bool HasSelection() const { return mCaret != mAnchor; }
  std::string GetSelected() const;
  void MoveTo(int place, bool isSelecting = false);  // selecting: the other end of the selection stays
  void Step(int direction, bool isSelecting);        // -1: to the character before; 1: behind the next
  void SelectAll();
  void SelectWord(int place);

  void Insert(std::string_view text);  // in place of the selection
  void Erase(int direction);  // the selection, else the character before (-1) or behind (1) the caret

 private:
  int FindPlace(int from, int direction) const;
  void EraseSelection();

  std::u32string mText;
  int mCaret = 0, mAnchor = 0;
  int mLimit = 0;
  bool mIsMultiline = false;
};
