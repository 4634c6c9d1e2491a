#pragma once

#include <optional>
#include <string>

#include "engine/graphic.h"
#include "engine/preferred_size.h"
#include "engine/text_layout.h"
#include "engine/text_mesh.h"

// A text in its rectangle, on a canvas or in the world; its sizes are units of where it stands. Any script,
// several in one text, emoji, and the tags of markup.h.
class Label final : public Graphic, public PreferredSize {
 public:
  Label() { SetTouchable(false); }  // what it stands on is touched, until links make it worth a touch

  const std::string& GetText() const { return mText; }
  void SetText(const std::string& text);
  void SetMarkup(bool hasMarkup);  // off: tags are shown, not obeyed

  void SetFont(const std::string& name);  // "heading", "body", or a file in assets/fonts
  float GetSize() const { return mSize; }
  void SetSize(float size);
  // How small it may become to fit its rectangle: on one line first, then wrapped if it may wrap. 0: it keeps
  // its size.
  void SetLeastSize(float size) { mLeastSize = size; }

  void SetPadding(const Rect& padding) {
    mPadding = padding;
  }  // left, bottom, right, top: stays free of text
  Rect GetRoom() const;  // the rest of the rectangle
  void SetAlign(TextAlign align) { mBox.align = align; }
  void SetVerticalAlign(VerticalAlign align) { mBox.verticalAlign = align; }
  void SetWrapped(bool isWrapped) { mBox.isWrapped = isWrapped; }
  void SetOverflow(TextOverflow overflow) { mBox.overflow = overflow; }
  void SetLineSpacing(float factor) { mBox.lineSpacing = factor; }
  Vec2 GetScroll() const { return mScroll; }
  void SetScroll(Vec2 scroll) { mScroll = scroll; }  // moves the text within its rectangle

  // How the letters are coloured beside GetColor.
  TextPaint& GetPaint() { return mPaint; }
  void SetGradient(const Color& bottom) { mPaint.gradient = bottom; }
  void SetOutline(const Color& color) { mPaint.outline = color; }
  void SetOutlineWidth(float share) { mPaint.outlineWidth = share; }
  void SetOutlineDrop(float share) { mPaint.outlineDrop = share; }

  float GetPreferredWidth() const override;
  float GetPreferredHeight(float width) const override;
  bool IsGivingWay() const override { return mLeastSize > 0 || mBox.overflow != TextOverflow::VISIBLE; }
  std::optional<TextLink> FindLink(Vec2 screenPosition) const;
  const TextLayout& GetLayout() const;  // as it stands in the rectangle now

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  const TextLayout& GetShape() const;  // maybe not yet in place

  std::string mText, mFont = "body";
  float mSize = 44, mLeastSize = 0;
  bool mHasMarkup = true;
  TextBox mBox;  // as set; the place and the least scale follow from the rectangle and the sizes
  Rect mPadding;
  Vec2 mScroll;
  TextPaint mPaint;

  // Made when it is asked for, and kept until a setting changes.
  mutable TextLayout mLayout;
  mutable std::optional<TextBox> mArranged;
  mutable bool mIsShaped = false;
  mutable TextMesh mMesh;
};
