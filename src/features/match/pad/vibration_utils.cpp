#include "features/match/pad/vibration_utils.h"

#include "engine/platform.h"
#include "model/account/settings_records.h"
#include "model/known.h"

namespace {

void Play(Haptic haptic) {
  if (GetAppSettings()->vibration) Platform::Play(haptic);
}

}  // namespace

void VibrationUtils::Kick() { Play(Haptic::LIGHT); }
void VibrationUtils::PowerKick() { Play(Haptic::HEAVY); }
void VibrationUtils::HitGoalPostSlow() { Play(Haptic::LIGHT); }
void VibrationUtils::HitGoalPostMedium() { Play(Haptic::MEDIUM); }
void VibrationUtils::HitGoalPostFast() { Play(Haptic::HEAVY); }
void VibrationUtils::Goal() { Play(Haptic::SUCCESS); }
void VibrationUtils::MatchFinished() { Play(Haptic::FAILURE); }

void VibrationUtils::Preload() {
  for (Haptic haptic : {Haptic::LIGHT, Haptic::MEDIUM, Haptic::HEAVY, Haptic::SUCCESS, Haptic::FAILURE}) {
    Play(haptic);
  }
}
