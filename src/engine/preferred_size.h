#pragma once

// A component that knows how much room its content wants, in canvas units: texts and layout groups. A
// SizeFitter on the same node asks it. Widths are settled before heights, so a text answers for the width
// that it then has.
class PreferredSize {
 public:
  virtual float GetPreferredWidth() const = 0;  // with no line broken for want of room
  virtual float GetPreferredHeight(float width) const = 0;
  // Whether it can do with less width, when a row has not enough for all.
  virtual bool IsGivingWay() const { return false; }

 protected:
  ~PreferredSize() = default;
};
