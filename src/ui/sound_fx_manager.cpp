/*
 * Turns events into sounds. Hear subscribes to purchases and to the start of a download, while the
 * overridden listener methods cover party, lobby and match. The manager remembers nothing between
 * events; the one switch is the static sAreArrivalsSilent, which mutes joining and leaving in a
 * match but not in a party or a lobby.
 */
#include "ui/sound_fx_manager.h"

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/device/audio_manager.h"
#include "model/match/types.h"
#include "model/rewards/responses.h"
#include "model/shop/requests.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(SoundFxManager);

void SoundFxManager::Hear(Ears& on) {
  on([](const BuyRequest&, const BuyResponse& response) {
    // A response may also say that nothing was bought, and then there is no sound.
    if (response.isPurchased) AudioManager::Play(AudioType::PURCHASE);
  });
  // The catalogue has come, and with it the sounds. Another one may come at any time, when a server fails.
  on(AddressableManager::EVENT_DOWNLOAD_STARTED, [] {
    // The check for the splash screen keeps a later download from starting the loop anew.
    if (IsCurrentActivity(ActivityType::SPLASH)) AudioManager::Play(AudioType::GAME_LOOP, true);
  });
}

// ---- Rooms
void SoundFxManager::OnPartyPlayerJoined(const Ref<Player>& player) {
  AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnPartyPlayerLeft(const Ref<Party>& party, const Ref<Player>& player) {
  AudioManager::Play(AudioType::LEFT_ROOM);
}

void SoundFxManager::OnLobbyPlayerJoined(const Ref<Player>& player) {
  AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnLobbyPlayerLeft(const Ref<Player>& player) {
  AudioManager::Play(AudioType::LEFT_ROOM);
}

// ---- Matches
void SoundFxManager::OnGameMeJoined(const Ref<Match>& match) {
  if (!sAreArrivalsSilent) AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnGamePlayerJoined(const Ref<MatchPlayer>& matchPlayer) {
  if (!sAreArrivalsSilent) AudioManager::Play(AudioType::JOIN_ROOM);
}

void SoundFxManager::OnGamePlayerLeft(const Ref<MatchPlayer>& matchPlayer, bool isKicked) {
  if (!sAreArrivalsSilent) AudioManager::Play(AudioType::LEFT_ROOM);
}

// SANTRA sounds as the start of the match only when it follows WAITING_TO_START or COUNTDOWN;
// after a GOAL, for example, it has its usual sound. The new state must not be null, as its
// methods are called.
void SoundFxManager::OnGameStateChanged(const GameState* previousGameState, const GameState* newGameState,
                                        Team relatedTeam) {
  if (newGameState == GameState::SANTRA) {
    bool isFirst =
        previousGameState == GameState::WAITING_TO_START || previousGameState == GameState::COUNTDOWN;
    AudioManager::Play(isFirst ? AudioType::MATCH_START : AudioType::SANTRA);
  } else if (newGameState->IsTouchOrOutOrCorner()) {
    AudioManager::Play(AudioType::SANTRA);
  } else if (newGameState == GameState::GOAL || newGameState->IsEndOfMatch()) {
    // Otherwise the reaction to a miss could go on underneath the sound of the score.
    AudioManager::Stop(AudioType::MISSED_GOAL_REACTION);
    AudioManager::Play(AudioType::SCORE);
    // The end of a match has two sounds, SCORE and MATCH_END.
    if (newGameState->IsEndOfMatch()) AudioManager::Play(AudioType::MATCH_END);
  }
}
