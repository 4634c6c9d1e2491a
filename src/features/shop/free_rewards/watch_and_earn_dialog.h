#pragma once

#include "engine/image.h"
#include "features/shop/free_rewards/watch_and_earn_item_layout.h"
#include "ui/base_adapter.h"
#include "ui/base_dialog.h"
#include "ui/recycler_view.h"
#include "ui/widgets/text_view.h"

class BaseActivity;

// The ladder, step by step, and when it begins anew.
class WatchAndEarnDialog final : public BaseDialog {
 public:
  static void Show(BaseActivity& activity);  // when the dialogs before it have closed

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  struct Adapter final : ListAdapter<WatchAndEarnItemLayout, Ref<WatchAndEarnReward>> {
    using ListAdapter::ListAdapter;
    void BindView(Cell& cell, int dataIndex) override;
  };

  void TakeLadder();
  void CountAd();
  void RefreshRestartTime();

  Child<RecyclerView> rvSteps{this, "List"};
  Child<TextView> tvRestartTime{this, "RestartTime/Text"};
  Child<Node> trRestartTime{this, "RestartTime"};

  std::vector<Ref<WatchAndEarnReward>> mRewards;
  Adapter mAdapter{mRewards, 495};
};
