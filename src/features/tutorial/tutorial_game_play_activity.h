#pragma once

#include <memory>

#include "model/match/map_types.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/pitch_screen.h"

class PracticePitch;
enum class TutorialState : int;

// A newcomer's first minute: on a pitch of their own, with a dialog for each step of the practice. It ends with the search
// for their first match. When that comes to nothing the main screen goes on from there.
class TutorialGamePlayActivity final : public BaseActivity, public PitchScreen {
 public:
  TutorialGamePlayActivity();
  ~TutorialGamePlayActivity() override;

  const ActivityType* GetActivityType() const override { return ActivityType::TUTORIAL_GAME_PLAY; }
  const MapSize* GetMapSize() const override { return MapSize::X1; }
  const MapMode* GetMapMode() const override { return MapMode::STREETBALL; }
  const GameMode* GetGameMode() const override { return GameMode::CLASSIC; }

  void Hear(Ears& on) override;
  void OnStart() override;
  void OnFixedUpdate() override;
  bool OnBackPress() override;

 private:
  void ShowTutorialState(TutorialState state);

  std::unique_ptr<PracticePitch> mPitch;
};
