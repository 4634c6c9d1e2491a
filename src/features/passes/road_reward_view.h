#pragma once

#include "engine/image.h"
#include "ui/widgets/default_button.h"

struct RoadReward;

// A present on a road, the style "present": taken, to be claimed, or still to come. It is tapped as a whole.
class RoadRewardView final : public View {
 public:
  // The ground is a sprite; without one there is none.
  void Show(const RoadReward& reward, bool isClaimable, const std::string& ground);
  void SetOnTap(const Action& action);

  void PrepareUi() override;

 private:
  Child<Image> imgBg{this, "Bg"};
  Child<Node> trRays{this, "Rays"}, trLight{this, "Light"}, trClaimed{this, "Claimed"};
  Child<DefaultButton> btnClaim{this, "ClaimButton"};
  Tween mClaimAnimation;
};
