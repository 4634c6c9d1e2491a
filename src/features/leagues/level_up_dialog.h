#pragma once

#include "core/controller/event.h"
#include "ui/announcement_dialog.h"
#include "ui/widgets/default_button.h"

class BaseActivity;
struct RankedMatchEndData;

// A match has brought a new level, and shows the presents that come with it: their own dialogs follow. The chat is told.
class LevelUpDialog final : public AnnouncementDialog {
 public:
  static inline const Event<> EVENT_SHOWN;

  LevelUpDialog();

  static void Show(BaseActivity& activity, const Ref<RankedMatchEndData>& rankedMatchEndData);

  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 protected:
  void Reveal() override;
  bool IsLeavingByItself() const override;
  void Close() override;

 private:
  void ShowRewards();

  Child<Node> trRewards{this, "Rewards"};
  Child<TextView> tvLevel{this, "Level/Text"};
  Child<DefaultButton> btnClaim{this, "ClaimButton"};

  Ref<RankedMatchEndData> mRankedMatchEndData;
};
