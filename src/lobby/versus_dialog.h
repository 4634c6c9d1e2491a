#pragma once

#include "match/match_events.h"
#include "ui/base_dialog.h"

// The screen between a room and its match: who plays against whom.
class VersusDialog final : public BaseDialog, public VersusEvents {
 public:
  static Handle<VersusDialog> instance;

  static VersusDialog& Show(const Ref<RankedLobby>& rankedLobby);
};
