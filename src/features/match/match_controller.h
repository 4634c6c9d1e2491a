#pragma once

#include <optional>

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "match_sim/match_run.h"

// One match: its run and, all below its node, what shows it: the field, the ball, who is on the pitch, and last
// what drives the ticks. The match ends for the eye when this is destroyed.
class MatchController final : public BaseController, public GameListener {
 public:
  static Handle<MatchController> instance;

  void AssignObjects() override;
  void OnStart() override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  void OnGamePlayerSettedAsSubstitute(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerSettedAsFielded(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerTeamChanged(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerPenalized(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerPenalizationFinished(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
  void OnGameMapSizeChanged(const MapSize* mapSize) override;

 private:
  void CreateInitialControllers();
  void AddPlayer(const Ref<MatchPlayer>& matchPlayer);
  void RemovePlayer(const MatchPlayer& matchPlayer);
  void Refresh(const Ref<MatchPlayer>& matchPlayer);
  static void ShowNews(const char* key, const MatchPlayer& matchPlayer);

  std::optional<MatchRun> mRun;  // until there is one everything is left to the first creation
};
