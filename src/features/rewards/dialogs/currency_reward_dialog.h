#pragma once

#include "engine/canvas.h"
#include "features/rewards/resources_layout.h"
#include "model/rewards/rewards.h"
#include "ui/base_dialog.h"
#include "ui/widgets/addressable_image_view.h"

class BaseActivity;

// Gems, coins or cash that were won: they are shown, fly into their counter, which counts up, and the dialog goes. The
// reward is the player's when it has closed.
class CurrencyRewardDialog final : public BaseDialog {
 public:
  static inline const Event<> EVENT_SHOWN;
  static inline const Event<> EVENT_HIDE;

  static void Show(BaseActivity& activity, const CurrencyReward& currencyReward, Action hideCallback,
                   int dialogQueueGroup);

  void SetListeners() override;
  void PrepareUi() override;
  void OnDestroyed() override;

 private:
  void ShowAmount();

  Child<Node> trContent{this, "Content"};
  Child<GroupFader> cgContent{this, "Content"};
  Child<TextView> tvTitle{this, "Title"};    // of what was bought
  Child<TextView> tvAmount{this, "Amount"};  // of what was won
  Child<AddressableImageView> ivPicture{this, "Picture"};
  Child<ResourcesLayout> resourcesLayout{this, "ResourcesLayout"};
  Child<View> btnSkip{this, "Skip"};

  CurrencyReward mCurrencyReward;
};
