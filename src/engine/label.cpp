/*
 * Turns a text and its settings into drawn letters in three steps: shaping, arranging in the
 * rectangle, and drawing a mesh. Each result is kept. Setters that affect the shape clear a flag,
 * while the others only change values that GetLayout compares with the last arrangement. The
 * preferred sizes need the shape alone, so they can be asked for before the rectangle has its
 * final size.
 */
#include "engine/label.h"

#include "engine/font.h"
#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(Label, Graphic)
    .Set("text", &Label::SetText)
    .Set("markup", &Label::SetMarkup)
    .Set("font", &Label::SetFont)
    .Set("font-size", &Label::SetSize)
    .Set("least-size", &Label::SetLeastSize)
    .Set("padding", &Label::SetPadding)
    .Set("align", &Label::SetAlign)
    .Set("vertical-align", &Label::SetVerticalAlign)
    .Set("wrapped", &Label::SetWrapped)
    .Set("overflow", &Label::SetOverflow)
    .Set("line-spacing", &Label::SetLineSpacing)
    .Set("gradient", &Label::SetGradient)
    .Set("outline", &Label::SetOutline)
    .Set("outline-width", &Label::SetOutlineWidth)
    .Set("outline-drop", &Label::SetOutlineDrop);

namespace {

// "12,480", "18.4K", "3/5", "x2"
bool IsNumber(const std::string& text) {
  // The second test turns down texts without a digit, such as "K", "-" or an empty one.
  return text.find_first_not_of("0123456789.,:/+-%#xKMB ") == std::string::npos &&
         text.find_first_of("0123456789") != std::string::npos;
}

}  // namespace

void Label::SetText(const std::string& text) {
  // Setting the same text in every frame costs no new shaping.
  if (text == mText) return;
  mText = text;
  mIsShaped = false;
}

void Label::SetMarkup(bool hasMarkup) {
  mHasMarkup = hasMarkup;
  mIsShaped = false;
}

void Label::SetFont(const std::string& name) {
  mFont = name;
  mIsShaped = false;
}

void Label::SetSize(float size) {
  mSize = size;
  mIsShaped = false;
}

const TextLayout& Label::GetShape() const {
  if (!mIsShaped) {
    mLayout.Shape(mText, Font::Get(mFont), mSize, mHasMarkup);
    mIsShaped = true;
    // A new shape has to be arranged even if the box is the same as before.
    mArranged.reset();
  }
  return mLayout;
}

Rect Label::GetRoom() const {
  Rect rect = GetNode().GetRectangle()->GetRect();
  // The padding's width and height hold the right and top margins, not extents.
  return {rect.x + mPadding.x, rect.y + mPadding.y, rect.width - mPadding.x - mPadding.width,
          rect.height - mPadding.y - mPadding.height};
}

const TextLayout& Label::GetLayout() const {
  // Comes first, since it may reset mArranged, which is compared below.
  GetShape();
  // A copy, so that mBox keeps what was set and the adjustments below start afresh in each call.
  TextBox box = mBox;
  box.place = GetRoom();
  box.place.x += mScroll.x;
  box.place.y += mScroll.y;
  if (mLeastSize > 0) {
    // What doesn't fit at the least size either is cut, not left to run over its neighbours. But a number without its end
    // is another number: it goes on shrinking.
    const bool isNumber = IsNumber(mText);
    // A scale relative to mSize: size 44 and least size 22 give 0.5, or 0.25 for a number. A least
    // size above mSize counts as 1, so the text is never enlarged.
    box.leastScale = std::min(1.f, mLeastSize / mSize * (isNumber ? 0.5f : 1));
    if (box.overflow == TextOverflow::VISIBLE && !isNumber) box.overflow = TextOverflow::ELLIPSIS;
  }
  if (mArranged != box) {
    mLayout.Arrange(box);
    mArranged = box;
    // The mesh was made from the former arrangement.
    mMesh.Forget();
  }
  return mLayout;
}

float Label::GetPreferredWidth() const { return GetShape().Measure().x + mPadding.x + mPadding.width; }

float Label::GetPreferredHeight(float width) const {
  float room = width - mPadding.x - mPadding.width;
  // Without wrapping no width limits a line, so the height doesn't depend on the given width.
  float maxWidth = mBox.isWrapped ? room : std::numeric_limits<float>::infinity();
  return GetShape().Measure(maxWidth, mBox.lineSpacing).y + mPadding.y + mPadding.height;
}

std::optional<TextLink> Label::FindLink(Vec2 screenPosition) const {
  // The layout is in the node's own space, so the position is brought there first.
  int link = GetLayout().FindLink(GetNode().GetTransform().Inverse() * screenPosition);
  if (link < 0) return {};
  return mLayout.GetLink(link);
}

void Label::Draw(Painter& painter) {
  const TextLayout& layout = GetLayout();
  mPaint.color = GetColor();
  bool isClipped = mBox.overflow == TextOverflow::HIDDEN;
  // Clips to the room, not to the scrolled place: text that is scrolled out disappears at the
  // padding.
  if (isClipped) painter.PushClip(GetRoom());
  mMesh.Draw(painter, layout, mPaint);
  if (isClipped) painter.PopClip();
}

void Label::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const Label&>(other);
  mText = from.mText;
  mFont = from.mFont;
  mSize = from.mSize;
  mLeastSize = from.mLeastSize;
  mHasMarkup = from.mHasMarkup;
  mBox = from.mBox;
  mPadding = from.mPadding;
  mScroll = from.mScroll;
  mPaint = from.mPaint;
  // The kept results aren't copied. Clearing the flag makes this label shape and arrange its own
  // at the next use.
  mIsShaped = false;
}
