#include "ui/pitch_screen.h"

#include "model/known.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

namespace {

template <class T>
const T* Choose(const MatchOptions* match, const T* (PitchScreen::*ofScreen)() const,
                const T* (MatchOptions::*ofOptions)() const) {
  BaseActivity* activity = BaseController::GetCurrentActivity();
  if (auto* screen = dynamic_cast<PitchScreen*>(activity)) return (screen->*ofScreen)();
  if (activity && activity->GetActivityType() == ActivityType::MAIN) {
    if (auto lobby = GetLobby()) return (*lobby->matchOptions.*ofOptions)();
  }
  return match ? (match->*ofOptions)() : nullptr;
}

}  // namespace

const MapSize* GetMapSize() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapSize, &MatchOptions::GetMapSize);
}
const MapMode* GetMapMode() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapMode, &MatchOptions::GetMapMode);
}
const GameMode* GetGameMode() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetGameMode, &MatchOptions::GetGameMode);
}
