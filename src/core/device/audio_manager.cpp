/*
 * Keeps a sound source for each audio type whose clip could be loaded, and steers its volume. Once
 * the assets are ready the table is filled; until then Play and Stop find nothing and are silent.
 * For types that fade they only set a direction, unless forced, and OnUpdate moves the volume step
 * by step. The level aimed at is the player's setting times the type's own volume.
 */
#include "core/device/audio_manager.h"

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/device/background_thread.h"
#include "engine/platform.h"
#include "engine/sound.h"

REGISTER_MANAGER(AudioManager);

using Fade = AudioManager::VexoAudioSource::Fade;

// ---- Loading
void AudioManager::Hear(Ears& on) {
  on(AddressableManager::EVENT_LOCAL_ADDRESSABLE_GET_READY, &AudioManager::LoadAllAudioSources);
}

// At the start, and whenever a catalogue of assets has come, perhaps over a match: what loops plays on.
void AudioManager::LoadAllAudioSources() {
  L::E("AudioManager.LoadAllAudioSources");
  for (const AudioType* audioType : AudioType::ALL) {
    auto clip = GetAsset<SoundClip>(audioType->fileName);
    VexoAudioSource& source = mVexoAudioSources[audioType];
    if (!clip || (source.audioSource && source.audioSource->GetClip() == clip)) continue;
    // Not at once: the first screen needs the machine for itself.
    BackgroundThread::InvokeDelayed(1, [clip] { clip->Prepare(); });
    if (!source.audioSource) {
      source.audioSource = &GetNode().AddComponent<SoundSource>();
      source.audioSource->SetLooping(audioType->IsLoop());
      if (audioType->IsFade()) source.audioSource->SetVolume(0);
    }
    // Read before the clip is exchanged, so that a loop which was playing can be started again
    // with the new one.
    const bool isGoingOn = audioType->IsLoop() && source.audioSource->IsPlaying();
    source.audioSource->SetClip(clip);
    if (isGoingOn) source.audioSource->Play();
    if (audioType->IsNative() && Platform::IsPhone()) source.nativeClipHandle = clip;
  }
  // The lookup above makes an entry even where no clip was found. Removing those lets the other
  // methods use audioSource without a check.
  std::erase_if(mVexoAudioSources, [](const auto& entry) { return !entry.second.audioSource; });
}

AudioManager::VexoAudioSource* AudioManager::Find(const AudioType* audioType) {
  return GetInstance() ? GetInstance()->GetVexoAudioSource(audioType) : nullptr;
}

AudioManager::VexoAudioSource* AudioManager::GetVexoAudioSource(const AudioType* audioType) {
  auto found = mVexoAudioSources.find(audioType);
  return found == mVexoAudioSources.end() ? nullptr : &found->second;
}

// ---- Playing
void AudioManager::Play(const AudioType* audioType, bool isForceToPlayImmediately) {
  sOnPlay(audioType);
  VexoAudioSource* source = Find(audioType);
  if (!source) return;
  float volume = GetInstance()->GetVolume(*audioType);
  // The native way takes its volume once, at the start, and leaves audioSource idle, so neither a
  // fade nor Stop reaches it.
  if (source->nativeClipHandle) {
    if (volume > 0) source->nativeClipHandle->Play(volume);
    return;
  }
  if (audioType->IsFade() && !isForceToPlayImmediately) {
    source->fade = Fade::IN;
  } else {
    source->fade = Fade::NONE;
    source->audioSource->SetVolume(volume);
  }
  if (!source->audioSource->IsPlaying()) source->audioSource->Play();
}

void AudioManager::Stop(const AudioType* audioType, bool isImmediately) {
  VexoAudioSource* source = Find(audioType);
  if (!source) return;
  if (isImmediately || !audioType->IsFade()) {
    source->fade = Fade::NONE;
    source->audioSource->Stop();
  } else if (source->fade != Fade::OUT) {
    // At volume 0 nothing is left to fade: a fade in that hasn't begun is cancelled, and the
    // source isn't stopped.
    source->fade = source->audioSource->GetVolume() > 0 ? Fade::OUT : Fade::NONE;
  }
}

void AudioManager::StopAll(bool isImmediately) {
  L::E("AudioManager.StopAll");
  for (const AudioType* audioType : AudioType::ALL) Stop(audioType, isImmediately);
}

void AudioManager::PlayBackground(const AudioType* audioType, bool isForceToPlayImmediately) {
  // A fading type that plays already is only marked to fade out here, and Play turns it back
  // before the next update, so it goes on without a break.
  StopAll();
  Play(audioType, isForceToPlayImmediately);
}

void AudioManager::OnUpdate() {
  BaseManager::OnUpdate();
  for (auto& [audioType, source] : mVexoAudioSources) {
    if (source.fade == Fade::NONE) continue;
    float volume = source.audioSource->GetVolume();
    if (source.fade == Fade::IN) {
      if (volume >= GetVolume(*audioType))
        source.fade = Fade::NONE;
      else
        source.audioSource->SetVolume(volume + audioType->fadeSpeed);
    } else if (volume > audioType->fadeSpeed) {
      // With a speed of 0.1, a volume of 0.25 falls to 0.15 and 0.05 in two updates, and the third
      // stops the source.
      source.audioSource->SetVolume(volume - audioType->fadeSpeed);
    } else {
      source.fade = Fade::NONE;
      source.audioSource->Stop();
    }
  }
}

// ---- What the player has set
void AudioManager::SetMusicVolume(float volume) {
  AudioManager* manager = GetInstance();
  if (!manager) return;
  manager->mMusicVolumeSettings = volume / 100;
  manager->ApplyVolumes(true);
}

void AudioManager::SetFXVolume(float volume) {
  AudioManager* manager = GetInstance();
  if (!manager) return;
  manager->mFXVolumeSettings = volume / 100;
  manager->ApplyVolumes(false);
}

void AudioManager::SetMusicMuted(bool isMuted) {
  if (!GetInstance()) return;
  for (auto& [audioType, source] : GetInstance()->mVexoAudioSources)
    if (audioType->IsMusic()) source.audioSource->SetMuted(isMuted);
}

void AudioManager::ApplyVolumes(bool isMusic) {
  for (auto& [audioType, source] : mVexoAudioSources) {
    if (audioType->IsMusic() != isMusic) continue;
    // A fading effect at 0 stays there, or a change of the setting could make it heard unasked.
    // Music is raised from 0, as it may have been started while the setting was still 0.
    if (!isMusic && audioType->IsFade() && source.audioSource->GetVolume() <= 0) continue;
    source.audioSource->SetVolume(GetVolume(*audioType));
  }
}
