#pragma once

#include "features/match/controls/practice_pitch.h"
#include "features/match/match_events.h"
#include "model/match/map_types.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"
#include "ui/view.h"
#include "ui/widgets/selection_view.h"

// A small pitch for trying the controls: my hero, a ball, nobody else. The controls editor opens over it.
class InputSettingsActivity final : public BaseActivity,
                                    public PitchScreen,
                                    public InputSettingsEvents,
                                    public View::OnClickListener,
                                    public SelectionView::OnSelectionChangeListener {
 public:
  static constexpr float REBUILD_DELAY = 1;  // seconds, before the pitch goes and before the next one comes

  const ActivityType* GetActivityType() const override { return ActivityType::INPUT_SETTINGS; }
  const MapSize* GetMapSize() const override { return mMapSize; }
  const MapMode* GetMapMode() const override { return MapMode::STREETBALL; }
  const GameMode* GetGameMode() const override { return mGameMode; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnLayoutReady() override;
  void OnFixedUpdate() override;
  void OnClick(View& view) override;
  void OnSelectionChange(SelectionView& view, int index) override;

 private:
  void HandleEditMode(bool isOn);
  void ShowSteppers(bool isShown);
  void BuildPitch();
  void LeavePitch();

  Child<View> btnEditMode{this, "EditModeButton"}, btnBack{this, "BackButton"};
  Child<SelectionView> svMapSize{this, "MapSize"}, svGameMode{this, "GameMode"};
  PracticePitch mPitch;
  const MapSize* mMapSize = MapSize::X1;
  const GameMode* mGameMode = GameMode::CLASSIC;
  bool mIsGameModeSelectionEnabled = false;
};
