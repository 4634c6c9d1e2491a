#pragma once

#include "features/events/pages/daily_league_multipliers_layout.h"
#include "ui/base_dialog.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

class BaseFragment;
struct GameEvent;

// After a lost match: the player's place on the ladder of the daily league can be bought back.
class KeepStreakDialog final : public BaseDialog {
 public:
  static void Show(BaseFragment& page);  // in turn. The shop may open over it

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;

 private:
  void FillContent(const Ref<UserDailyLeagueEvent>& user);
  void KeepStreak();
  void PulseMessage();

  Child<Node> trContent{this, "Panel/Content"}, trMessage{this, "Panel/Content/Message"};
  Child<Node> trEventContainer{this, "Panel/EventContainer"};
  Child<DefaultButton> btnKeepStreak{this, "KeepStreakButton"};
  Child<PriceLayout> priceLayout{this, "KeepStreakButton/PriceLayout"};

  Ref<GameEvent> mGameEvent;
  Ref<DailyLeagueEvent> mDailyLeagueEvent;
};

// Shows again and again how the player comes down the ladder.
class KeepStreakDialogDailyLeagueContentLayout final : public BaseLayout {
 public:
  void SetData(const Ref<DailyLeagueEvent>& dailyLeagueEvent,
               const Ref<UserDailyLeagueEvent>& userDailyLeagueEvent);

  void PrepareUi() override;

 private:
  void Refresh();
  void PlayMultiplierAnim();
  void StepDown(int from);

  Child<DailyLeagueMultipliersLayout> multipliers{this, "Multipliers"};
  Child<Node> trIndicator{this, "Indicator"};
  OptionalChild<Image> imgAlertBg{this, "AlertBg"};

  Ref<DailyLeagueEvent> mDailyLeagueEvent;
  Ref<UserDailyLeagueEvent> mUserDailyLeagueEvent;
  int mLost = 0;  // the place
};
