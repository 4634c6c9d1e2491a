#pragma once

#include "core/device/audio_manager.h"
#include "engine/sound.h"
#include "tests/support/screen_test.h"

// The running game at full volume.
struct SoundTest : ScreenTest {
  SoundTest() {
    Wait(0.1f);
    AudioManager::SetMusicVolume(100);
    AudioManager::SetFXVolume(100);
  }
  // What has begun since the last time; what fades out isn't named.
  static std::string TakePlaying() {
    std::string playing;
    for (const AudioType* audioType : AudioType::ALL) {
      auto* source = AudioManager::GetInstance()->GetVexoAudioSource(audioType);
      bool isHeard =
          source->audioSource->IsPlaying() && source->fade != AudioManager::VexoAudioSource::Fade::OUT;
      if (isHeard) playing += (playing.empty() ? "" : " ") + std::string(audioType->name);
    }
    AudioManager::StopAll(true);
    return playing;
  }
};
