#pragma once

#include "ui/base_dialog.h"

// How the match has ended, over the pitch and then over the main screen.
class MatchEndDialog final : public BaseDialog {
 public:
  static inline const int EVENT_CLOSING = GetNewEventId();  // Ref<RankedMatchEndData>, which may be null
  static inline const int EVENT_CLOSED = GetNewEventId();   // the same
  static Handle<MatchEndDialog> instance;

  static void Show(const Ref<ScoresData>& scoresData, const Ref<RankedMatchEndData>& rankedMatchEndData);
  static void Show(const Ref<ScoresData>& scoresData, const Ref<LobbyMatchEndData>& lobbyMatchEndData);
};
