#include "core/device/audio_manager.h"

#include <gtest/gtest.h>

#include "core/device/addressable_manager.h"
#include "core/device/background_thread.h"
#include "core/device/main_thread.h"
#include "engine/loop.h"
#include "engine/platform.h"
#include "engine/sound.h"

namespace {

struct AudioManagerTest : testing::Test {
  AudioManagerTest() {
    MainThread::InitSingleton();
    BackgroundThread::InitSingleton();
    AddressableManager::InitSingleton();
    AudioManager::InitSingleton();
    AudioManager::SetMusicVolume(100);
    AudioManager::SetFXVolume(100);
  }
  ~AudioManagerTest() override {
    Loop::Shutdown();
    Platform::Reset();
  }
  static void Load() { Wait(1); }  // the assets are ready in the first frame
  static void Wait(int frames) {
    for (int i = 0; i < frames; i++) Loop::Frame(1 / 60.f);
  }
  static SoundSource& Get(const AudioType* audioType) {
    return *AudioManager::GetInstance()->GetVexoAudioSource(audioType)->audioSource;
  }
  static float VolumeOf(const AudioType* audioType) { return Get(audioType).GetVolume(); }
};

TEST_F(AudioManagerTest, EverySoundHasItsFile) {
  AudioManager::Play(AudioType::KICK);  // nothing yet
  Load();
  for (const AudioType* audioType : AudioType::ALL) {
    ASSERT_TRUE(AudioManager::GetInstance()->GetVexoAudioSource(audioType)) << audioType->fileName;
    EXPECT_FALSE(Get(audioType).IsPlaying());
    AudioManager::Play(audioType);
    EXPECT_TRUE(Get(audioType).IsPlaying()) << audioType->fileName;
  }
  Wait(5 * 60);
  for (const AudioType* audioType : AudioType::ALL) {
    EXPECT_EQ(Get(audioType).IsPlaying(), audioType->IsLoop()) << audioType->fileName;
  }
}

// Another catalogue of assets may come in the middle of a match.
TEST_F(AudioManagerTest, WhatPlaysGoesOnWhenTheSoundsAreLoadedAnew) {
  Load();
  AudioManager::Play(AudioType::STADIUM_CROWD);
  Wait(30);
  AddressableManager::GetInstance()->ReleaseAll();
  SendEvent(AddressableManager::EVENT_LOCAL_ADDRESSABLE_GET_READY);
  EXPECT_TRUE(Get(AudioType::STADIUM_CROWD).IsPlaying());
  EXPECT_FALSE(Get(AudioType::GAME_LOOP).IsPlaying());
  Wait(180);
  EXPECT_NEAR(VolumeOf(AudioType::STADIUM_CROWD), 1, 0.01f) << "it was fading in";
}

TEST_F(AudioManagerTest, MusicFadesAwayAndComesBack) {
  Load();
  AudioManager::Play(AudioType::GAME_LOOP);
  Wait(30);
  EXPECT_NEAR(VolumeOf(AudioType::GAME_LOOP), 0.15f, 0.01f);
  AudioManager::Play(AudioType::GAME_LOOP);  // goes on rising
  Wait(35);
  EXPECT_NEAR(VolumeOf(AudioType::GAME_LOOP), 0.3f, 0.005f);

  AudioManager::StopAll();
  Wait(30);
  EXPECT_NEAR(VolumeOf(AudioType::GAME_LOOP), 0.15f, 0.01f);
  AudioManager::Play(AudioType::GAME_LOOP);
  Wait(60);
  EXPECT_TRUE(Get(AudioType::GAME_LOOP).IsPlaying());
  EXPECT_NEAR(VolumeOf(AudioType::GAME_LOOP), 0.3f, 0.005f);

  AudioManager::Stop(AudioType::GAME_LOOP);
  Wait(65);
  EXPECT_FALSE(Get(AudioType::GAME_LOOP).IsPlaying());
  AudioManager::Play(AudioType::GAME_LOOP, true);
  EXPECT_TRUE(Get(AudioType::GAME_LOOP).IsPlaying());
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::GAME_LOOP), 0.3f);
  Wait(120);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::GAME_LOOP), 0.3f);
}

TEST_F(AudioManagerTest, FollowsTheTwoSettings) {
  Load();
  AudioManager::Play(AudioType::GAME_LOOP, true);
  AudioManager::Play(AudioType::STADIUM_CROWD, true);
  AudioManager::Play(AudioType::KICK);
  AudioManager::SetFXVolume(50);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::KICK), 0.25f);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::STADIUM_CROWD), 0.5f);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::LOBBY), 0);  // it isn't playing
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::GAME_LOOP), 0.3f);

  AudioManager::SetMusicVolume(0);
  AudioManager::SetFXVolume(0);
  for (const AudioType* audioType : AudioType::ALL) EXPECT_FLOAT_EQ(VolumeOf(audioType), 0);
  AudioManager::SetMusicVolume(100);
  AudioManager::SetFXVolume(100);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::GAME_LOOP), 0.3f);
  EXPECT_FLOAT_EQ(VolumeOf(AudioType::STADIUM_CROWD), 0);  // until it is played again
}

TEST_F(AudioManagerTest, PhonesPlayShortSoundsOverEachOther) {
  Platform::SetDevice(Device::ANDROID);
  Load();
  for (const AudioType* audioType : AudioType::ALL) {
    auto* source = AudioManager::GetInstance()->GetVexoAudioSource(audioType);
    EXPECT_EQ(source->nativeClipHandle != nullptr, audioType->IsNative()) << audioType->fileName;
    AudioManager::Play(audioType);
    EXPECT_EQ(source->audioSource->IsPlaying(), !audioType->IsNative()) << audioType->fileName;
  }
}

}  // namespace
