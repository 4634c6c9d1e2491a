/*
 * Answers questions about the pitch from the nearest source that has an answer to give. The
 * getters for the map and the modes hand Choose a pair of member pointers, one for the screen in
 * front and one for match options, so a single function keeps the order for all three.
 */
#include "ui/pitch_screen.h"

#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

namespace {

// Null when no activity runs or the running one isn't a PitchScreen.
const PitchScreen* GetScreen() {
  return dynamic_cast<const PitchScreen*>(BaseController::GetCurrentActivity());
}

template <class T>
const T* Choose(const MatchOptions* match, const T* (PitchScreen::*ofScreen)() const,
                const T* (MatchOptions::*ofOptions)() const) {
  // The screen has the last word, even when its answer is null: neither lobby nor match is asked
  // then.
  if (const PitchScreen* screen = GetScreen()) return (screen->*ofScreen)();
  const BaseActivity* activity = BaseController::GetCurrentActivity();
  if (activity && activity->GetActivityType() == ActivityType::MAIN) {
    if (auto lobby = GetLobby()) return (*lobby->matchOptions.*ofOptions)();
  }
  return match ? (match->*ofOptions)() : nullptr;
}

}  // namespace

// Without the :: the name would find this method itself and recurse without end.
const GameState* PitchScreen::GetGameState() const { return ::GetGameState(); }
Team PitchScreen::GetGameStateTeam() const { return ::GetGameStateTeam(); }

const MapSize* GetMapSize() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapSize, &MatchOptions::GetMapSize);
}
const MapMode* GetMapMode() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetMapMode, &MatchOptions::GetMapMode);
}
const GameMode* GetGameMode() {
  return Choose(GetMatchOptions().get(), &PitchScreen::GetGameMode, &MatchOptions::GetGameMode);
}

const GameState* GetShownGameState() { return GetScreen() ? GetScreen()->GetGameState() : GetGameState(); }
Team GetShownGameStateTeam() { return GetScreen() ? GetScreen()->GetGameStateTeam() : GetGameStateTeam(); }
