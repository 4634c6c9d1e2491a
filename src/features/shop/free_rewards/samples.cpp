#include "features/samples/sample_rewards.h"
#include "features/samples/sample_shop.h"
#include "features/shop/free_rewards/gift_code_dialog.h"
#include "features/shop/free_rewards/social_media_dialog.h"
#include "features/shop/free_rewards/watch_and_earn_dialog.h"
#include "model/account/settings_records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

void ShowLadder() {
  FillSampleCatalogue();
  FillSamplePresents();
  WatchAndEarnDialog::Show(*BaseController::GetCurrentActivity());
}

// Two of the channels have paid already.
void ShowChannels() {
  FillSampleCatalogue();
  known.config->socialJoinRewardCount = 10;
  known.config->isGiftCodeEnabled = true;
  known.config->discordUrl = "https://discord.example/vexokick";
  GetUserPrefs()->collectedSocialMediaRewards = {SocialMediaType::TWITCH, SocialMediaType::TIKTOK};
  SocialMediaDialog::Show(*BaseController::GetCurrentActivity());
}

const Sample SAMPLES[] = {
    {"WatchAndEarnDialog", ShowLadder},
    {"SocialMediaDialog", ShowChannels},
    {"GiftCodeDialog",
     [] {
       FillSampleCatalogue();
       GiftCodeDialog::Show(*BaseController::GetCurrentActivity());
     }},
};

}  // namespace
