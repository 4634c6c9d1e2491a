#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

// Plays the short sounds of rooms, matches and the shop, by what it hears of them. What is heard behind a screen
// is the screen's own: AudioManager::PlayBackground.
class SoundFxManager final : public BaseManager<SoundFxManager>,
                             public PartyListener,
                             public LobbyListener,
                             public GameListener {
 public:
  // A screen has its own sound for everybody who joins or leaves the match.
  static inline bool sAreArrivalsSilent = false;

  void Hear(Ears& on) override;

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
