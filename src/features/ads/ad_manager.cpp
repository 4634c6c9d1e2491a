#include "features/ads/ad_manager.h"

REGISTER_MANAGER(AdManager);

void AdManager::ShowRewarded(const Action& onComplete, const Action&, AdTag) { onComplete(); }
void AdManager::ShowInterstitial(const Action& onComplete, const Action&, AdTag, bool) { onComplete(); }
