#pragma once

#include "features/rewards/reveal/reward_light.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/widgets/default_button.h"

struct AudioType;

// One thing that was won, in its light, until the player claims it. It is in the inventory already: the claim only lets the
// next dialog come.
class ItemRewardDialog : public BaseDialog {
 public:
  void SetListeners() override;

 protected:
  Child<RewardLight> light{this, "Back"};

  // The thing springs up.
  void Present(Node& thing, const AudioType* sound, float scale = 1);

 private:
  Child<DefaultButton> btnClaim{this, "ClaimButton"};
};

// What the dialogs of all things share: they wait for their turn, and have their thing before they prepare.
template <class Dialog, class Thing>
class ThingRewardDialog : public ItemRewardDialog {
 public:
  static void Show(BaseActivity& activity, const Thing& thing, int dialogQueueGroup) {
    auto fill = [thing](Dialog& dialog) {
      dialog.SetCancelable(false);
      dialog.mThing = thing;
    };
    DialogQueueManager::GetInstance()->AddDialog<Dialog>(activity, fill, {}, dialogQueueGroup);
  }

 protected:
  Thing mThing;
};
