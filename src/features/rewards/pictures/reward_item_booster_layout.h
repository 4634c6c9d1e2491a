#pragma once

#include "engine/image.h"
#include "engine/particles.h"
#include "ui/widgets/countdown_label.h"

struct Offer;
enum class OfferType : int;

// A booster that doubles for a while: how long it lasts, or what is left of it while one of its kind is at work.
class RewardItemBoosterLayout final : public BaseController {
 public:
  void SetData(const Ref<Offer>& offer);
  void Hear(Ears& on) override;

 private:
  void Refresh();
  void HandleAdded(OfferType type);
  void HandleRemoved(OfferType type);

  Child<Image> imgIcon{this, "Icon"};
  Child<TextView> tvDuration{this, "Duration"};
  Child<CountdownLabel> lblTime{this, "Time"};
  Child<Particles> ptFx2{this, "Fx2"};

  Ref<Offer> mOffer;
};
