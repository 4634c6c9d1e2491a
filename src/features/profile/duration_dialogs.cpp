/*
 * Lets the user pick a duration and sends it, in seconds, as a mute or a ban. The base class runs
 * the buttons and the list, and the two subclasses build their requests in Send.
 */
#include "features/profile/duration_dialogs.h"

#include "model/friends/requests.h"
#include "net/servers.h"

REGISTER(DurationDialog, BaseDialog);
REGISTER(SetMuteDialog, DurationDialog);
REGISTER(SetBanDialog, DurationDialog);

// The selected index points straight into this table, so names and minutes must stay paired.
static constexpr struct {
  const char* displayName;
  int minutes;
} TIMES[] = {{"5 min", 5},    {"30 min", 30},   {"1 hour", 60},    {"12 hours", 720},
             {"1 day", 1440}, {"3 days", 4320}, {"1 week", 10080}, {"Permanent", 6'000'000}};

void DurationDialog::SetListeners() {
  BaseDialog::SetListeners();
  btnPositive->SetOnClickAction([this] {
    // 30 minutes become 1800 seconds; the longest entry becomes 360,000,000, which still fits a
    // 32-bit int.
    Send(TIMES[svTime->GetSelectedIndex()].minutes * 60);
    Hide();
  });
  btnNegative->SetOnClickAction({this, &DurationDialog::Hide});
}

void DurationDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  std::vector<std::string> names;
  for (const auto& time : TIMES) names.push_back(time.displayName);
  svTime->SetItems(names, 0);
}

void SetMuteDialog::Send(int seconds) {
  auto request = std::make_shared<ChangeUserMuteTypeRequest>();
  request->targetUserId = mUserId;
  request->isMuted = true;
  request->muteTime = seconds;
  SendApiRequest(request);
}

void SetBanDialog::Send(int seconds) {
  auto request = std::make_shared<BanUserFromPublicRoomRequest>();
  request->targetUserId = mUserId;
  request->isBanned = true;
  request->banTime = seconds;
  SendApiRequest(request);
}
