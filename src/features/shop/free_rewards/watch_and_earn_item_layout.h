#pragma once

#include "engine/image.h"
#include "ui/base_list_item_layout.h"
#include "ui/view.h"
#include "ui/widgets/price_layout.h"

struct UserWatchAndEarn;
struct WatchAndEarnReward;

// A step of the ladder: taken, to be earned now by a tap, or still locked.
class WatchAndEarnItemLayout final : public BaseListItemLayout {
 public:
  void SetData(const Ref<WatchAndEarnReward>& reward, const UserWatchAndEarn& user, int index, bool isLast);

  void SetListeners() override;

 private:
  void Refresh();
  void RefreshMarker();

  Child<View> vContent{this, "Content"};
  Child<Image> imgCard{this, "Content/Card"};
  Child<TextView> tvNumber{this, "Step/Number"};
  Child<Node> trRim{this, "Content/Rim"}, trCollected{this, "Content/Collected"},
      trOffer{this, "Content/Offer"}, trClaim{this, "Content/Offer/ClaimButton"};
  Child<PriceLayout> plPrice{this, "Content/Offer/ClaimButton/PriceLayout"};
  Child<Node> trFill{this, "Step/Fill"}, trTick{this, "Step/Tick"}, trStar{this, "Step/Star"};
  Child<Node> trLineLeft{this, "Step/LineLeft"}, trLineLeftFill{this, "Step/LineLeft/Fill"};
  Child<Node> trLineRight{this, "Step/LineRight"}, trLineRightFill{this, "Step/LineRight/Fill"};

  Ref<WatchAndEarnReward> mReward;
  float mWatched = 0;                 // ads
  int mIndex = 0, mCurrentIndex = 0;  // of this step, and of the one to earn now
  bool mIsLast = false;
};
