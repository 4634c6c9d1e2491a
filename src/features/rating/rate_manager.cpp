#include "features/rating/rate_manager.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "engine/platform.h"
#include "features/account/user_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/notices/push_notification_manager.h"
#include "features/rating/rate_dialog.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/known.h"
#include "model/match/types.h"
#include "model/start/config_records.h"

REGISTER_MANAGER(RateManager);

void RateManager::Hear(Ears& on) {
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &RateManager::ShowRateDialogIfNeeded);
}

// A match that has just ended has its own screen first, and its rewards.
void RateManager::OnAControllerStart(BaseController& baseController) {
  const bool isOnMainScreen = dynamic_cast<MainFragment*>(&baseController) && GetRoomType() == RoomType::NONE;
  if (isOnMainScreen && !MatchEndDialog::instance) ShowRateDialogIfNeeded();
}

bool RateManager::IsRateDialogDue() {
  const Config& config = GetConfig();
  const User* user = GetUser();
  return Platform::IsPhone() && user && known.userMetrics &&  //
         config.rateDialogEnabled &&                          //
         config.rateDialogMinUserId < float(user->id) &&      //
         !PreferenceHelper::IsRateDone() &&                   //
         config.rateDialogMaxCancelCount > float(PreferenceHelper::GetRateDialogCancelCount()) &&
         config.rateDialogMinDays <= float(user->GetDaysSinceCreation()) &&
         config.rateDialogShowIntervalInDays <
             float(PreferenceHelper::GetDaysSinceRateDialogLastShownDate()) &&
         config.rateDialogMinMatchFinishCount <= float(known.userMetrics->totalMatch) &&
         !UserManager::IsLoginDialogDue() &&  // one question a match is enough
         !PushNotificationManager::GetInstance()->IsPermissionAsked();
}

void RateManager::ShowRateDialogIfNeeded() {
  if (IsRateDialogDue() && GetCurrentActivity()) RateDialog::Show(*GetCurrentActivity());
}
