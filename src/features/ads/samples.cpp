/*
 * Lists a sample that opens a rewarded advert card.
 */
#include "features/ads/local_ads.h"
#include "ui/sample.h"

namespace {

const Sample SAMPLES[] = {{"LocalAdCard", [] { LocalAdCard::Show(true, {}, [](bool) {}); }}};

}  // namespace
