#pragma once

#include "core/controller/base_controller.h"
#include "engine/image.h"
#include "engine/rectangle.h"

// Tells over a screen how far the start of a match has come, in up to three lines that get ticked. The template
// "MatchStarting" brings its parts.
class MatchStartingLayout : public BaseController {
 public:
  void Show();
  void Hide();
  bool IsLayoutVisible() const { return mIsVisible; }

  void PrepareUi() override;

 protected:
  // The first are done, the one after them is under way.
  struct Lines {
    int doneCount;
    std::vector<const char*> texts;  // keys
  };
  void SetLines(const Lines& lines);
  // The versus screen covers it in a moment.
  void HideSoon() { InvokeDelayedAction(1, {this, &MatchStartingLayout::Hide}); }

 private:
  virtual const Event<>& GetShowEvent() const = 0;
  virtual const Event<>& GetHideEvent() const = 0;

  Child<Rectangle> rtProgressPanel{this, "Panel"};
  Child<Image> imgDimBg{this, "DimBg"};

  bool mIsVisible = true;  // as in its template
};
