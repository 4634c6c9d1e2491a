#pragma once

#include <map>
#include <memory>

#include "core/controller/base_manager.h"
#include "core/device/audio_type.h"

class SoundClip;
class SoundSource;

// Plays the sounds of the game:
//
//   AudioManager::Play(AudioType::REWARD_CLAIM);
//
// A sound that plays already isn't begun again; phones play the native ones as often as asked for. Nothing is
// heard before the assets are ready, and a sound without a file stays silent.
class AudioManager final : public BaseManager<AudioManager> {
 public:
  // What loops fades in from where it is, unless it is forced to its full volume at once.
  static void Play(const AudioType* audioType, bool isForceToPlayImmediately = false);
  // What loops fades out unless told otherwise. Native sounds play to their end.
  static void Stop(const AudioType* audioType, bool isImmediately = false);
  static void StopAll(bool isImmediately = false);
  // What is heard from now on behind the screen in front, in place of all that plays. Each screen says it when it
  // starts; the others keep what plays. Where there is a pitch, also in the settings of the controls, a replay or
  // the tutorial, it is STADIUM_CROWD; in a lobby LOBBY, and GAME_LOOP when its page has closed with the lobby.
  static void PlayBackground(const AudioType* audioType, bool isForceToPlayImmediately = false);
  // Hears of every Play, whatever the volume: for tests.
  static inline void (*sOnPlay)(const AudioType* audioType) = [](const AudioType*) {};

  // In percent; both are 0 until the player's settings are known. Background effects that went silent stay so
  // until they are played again.
  static void SetMusicVolume(float volume);
  static void SetFXVolume(float volume);
  // Under what has a sound of its own: the music plays on unheard.
  static void SetMusicMuted(bool isMuted);

  struct VexoAudioSource {
    enum class Fade { NONE, IN, OUT };

    SoundSource* audioSource = nullptr;           // on the manager's node
    std::shared_ptr<SoundClip> nativeClipHandle;  // null unless it is played the phone's way
    Fade fade = Fade::NONE;
  };
  // Null when it couldn't be loaded.
  VexoAudioSource* GetVexoAudioSource(const AudioType* audioType);

  void OnUpdate() override;
  void Hear(Ears& on) override;

 private:
  static VexoAudioSource* Find(const AudioType* audioType);
  void LoadAllAudioSources();
  float GetSetting(const AudioType& audioType) const {
    return audioType.IsMusic() ? mMusicVolumeSettings : mFXVolumeSettings;
  }
  float GetVolume(const AudioType& audioType) const { return GetSetting(audioType) * audioType.volume; }
  void ApplyVolumes(bool isMusic);

  std::map<const AudioType*, VexoAudioSource> mVexoAudioSources;
  float mMusicVolumeSettings = 0, mFXVolumeSettings = 0;  // 0 to 1
};
