#include "features/rooms/browser/room_entry.h"

#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "ui/alert_dialog.h"
#include "ui/toast.h"

void RoomEntry::ShowUnknownModeAlert() {
  AlertDialog::Show(GetString(StringKey::ROOMS_FRAGMENT_UNKNOWN_MODE_ALERT_TITLE),
                    GetString(StringKey::ROOMS_FRAGMENT_UNKNOWN_MODE_ALERT_MESSAGE))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_UPDATE),
                         [] { SystemUtils::OpenURL(ProjectSettings::GetStoreUrl()); });
}

void RoomEntry::AfterAd(bool isAdEnabled, AdTag adTag, const Action& action) {
  if (!isAdEnabled) return action();
  AdManager::GetInstance()->ShowInterstitial(
      action, [] { Toast::Show(GetString(StringKey::AD_MANAGER_NO_ADS_MESSAGE)); }, adTag, false);
}
