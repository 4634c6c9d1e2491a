/*
 * SetEnd shows the label and starts a repeated Refresh. An empty remaining time makes Refresh
 * cancel its own repetition and hide the label; another SetEnd starts it all again.
 */
#include "ui/widgets/countdown_label.h"

#include "core/tools/date_utils.h"

REGISTER(CountdownLabel, TextView);

void CountdownLabel::SetEnd(int64_t endDate, bool isSecondsShown) {
  mEndDate = endDate;
  mIsSecondsShown = isSecondsShown;
  SetVisible(true);
  InvokeRepeatingAction(1, {this, &CountdownLabel::Refresh}, true);
}

void CountdownLabel::Refresh() {
  const std::string time = DateUtils::GetRemainingTimeStringByEndDate(mEndDate, mIsSecondsShown);
  SetText(time);
  if (!time.empty()) return;
  CancelRepeatingAction({this, &CountdownLabel::Refresh});
  SetVisible(false);
}
