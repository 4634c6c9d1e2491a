#pragma once

#include "ui/widgets/text_view.h"

// Counts down to a Unix time, each second, and hides when it has come.
class CountdownLabel final : public TextView {
 public:
  void SetEnd(int64_t endDate, bool isSecondsShown = false);  // 0: there is none

 private:
  void Refresh();

  int64_t mEndDate = 0;
  bool mIsSecondsShown = false;
};
