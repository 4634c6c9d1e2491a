#include "features/ads/ad_manager.h"

#include "core/tools/string_key.h"
#include "ui/toast.h"

REGISTER_MANAGER(AdManager);

void AdManager::ShowRewarded(const Action& onComplete, const Action&, AdTag) { onComplete(); }
void AdManager::ShowRewarded(const Action& onComplete, AdTag adTag) {
  ShowRewarded(
      onComplete, [] { Toast::Show(GetString(StringKey::AD_MANAGER_NO_ADS_MESSAGE)); }, adTag);
}
void AdManager::ShowInterstitial(const Action& onComplete, const Action&, AdTag, bool) { onComplete(); }
