#pragma once

#include <optional>

#include "engine/shine.h"
#include "ui/widgets/text_view.h"

// The badge on an offer: how much less it costs. When the offer also ends the adverts, the badge turns like a coin and
// says so on its other face.
class BundleDiscountView final : public View {
 public:
  static constexpr float TURN_INTERVAL = 2, PULSE_INTERVAL = 3;  // seconds

  // Without a discount there is no badge.
  void SetDiscount(std::optional<int> discount, bool isNoAdsIncluded);

  void Hear(Ears& on) override;

 private:
  void Refresh();
  void Pulse();
  void Turn();
  void ShowFace(bool isNoAds);

  Child<TextView> tvDiscount{this, "Text"};
  Child<Node> trRemoveAds{this, "RemoveAds"};
  Child<Shine> shine{this, ""};

  std::optional<int> mDiscount;
  bool mIsNoAdsIncluded = false, mIsNoAdsSeen = false;
};
