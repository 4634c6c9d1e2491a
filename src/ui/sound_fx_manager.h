#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

// Chooses the background sound of the screen in front, and plays the short sounds of rooms, matches and the
// shop. It only listens: nobody calls it.
class SoundFxManager final : public BaseManager<SoundFxManager>,
                             public LifecycleListener,
                             public PartyListener,
                             public LobbyListener,
                             public GameListener {
 public:
  void Hear(Ears& on) override;
  void OnAwake() override;

  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerResume(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;

  void OnPartyMeJoined(const Ref<Party>& party) override;
  void OnPartyMeLeft() override;
  void OnPartyPlayerJoined(const Ref<Player>& player) override;
  void OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) override;
  void OnLobbyPlayerJoined(const Ref<Player>& player) override;
  void OnLobbyPlayerLeft(const Ref<Player>& player) override;

  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) override;
  void OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) override;
  void OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                          Team relatedTeam) override;
};
