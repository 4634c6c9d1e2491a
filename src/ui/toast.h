#pragma once

#include "engine/canvas.h"
#include "engine/label.h"
#include "ui/view.h"

// A short message that rises over everything, stays for three seconds and fades. A newer one takes its place.
class Toast final : public View {
 public:
  static constexpr float DURATION = 3;  // seconds

  static void Show(const std::string& message);
  static Toast* GetCurrent() { return sToast.Get(); }

  void SetMessage(const std::string& message);
  void StartShowAnimation();

  void PrepareUi() override;

 private:
  static inline Handle<Toast> sToast;

  Child<Node> rtContent{this, "Content"};
  Child<GroupFader> cgContent{this, "Content"};
  Child<Label> tvMessage{this, "Content/Message"};
};
