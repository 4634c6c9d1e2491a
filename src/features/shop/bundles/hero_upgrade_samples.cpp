#include "core/tools/date_utils.h"
#include "features/samples/sample_collection.h"
#include "features/samples/sample_world.h"
#include "features/shop/bundles/bundle_selectable_hero_upgrade_content_layout.h"
#include "model/shop/bundle_records.h"
#include "ui/sample.h"

namespace {

// A hero's next level, with all that an offer may have: a discount, an end.
void ShowHeroUpgrade(Node& screen) {
  FillWorldWithSamples();
  FillSampleCollection();
  auto bundle = std::make_shared<Bundle>();
  bundle->stringKey = "HERO_UPGRADE";
  bundle->startedTime = DateUtils::GetEpochTimeSec();
  bundle->duration = 100'000;
  std::string prices;
  for (int rarity = 1; rarity <= 5; rarity++) {
    for (int level = 2; level <= 6; level++)
      prices += (prices.empty() ? "" : ",") + (R"({"rarity": )" + std::to_string(rarity)) + R"(, "level": )" +
                std::to_string(level) + R"(, "priceType": 2, "price": 1600, "discount": 20})";
  }
  bundle->properties = "[" + prices + "]";
  screen.GetComponent<BundleSelectableHeroUpgradeContentLayout>()->SetBundle(bundle);
}

const Sample HERO_UPGRADES[] = {{"BundleHeroUpgradeContent", ShowHeroUpgrade}};

}  // namespace
