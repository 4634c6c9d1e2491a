#pragma once

#include "ui/widgets/main_button.h"

// The live events on the main screen: locked until their level. One badge at most tells of something to fetch, else of
// something to join.
class MainFragmentEventsLayout final : public MainButton {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Open();
  void RefreshBadge();

  Child<View> vClaimRewards{this, "ClaimRewards"}, vEventStarted{this, "EventStarted"};
};
