#include "engine/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <limits>
#include <map>

#include "engine/assets.h"
#include "engine/clock.h"
#include "engine/log.h"
#include "engine/sound_device.h"

REGISTER(SoundSource, Component)
    .Set("clip", &SoundSource::SetClipName)
    .Set("looping", &SoundSource::SetLooping)
    .Set("volume", &SoundSource::SetVolume);

namespace {

const int RATE = SoundDevice::RATE, CHANNELS = SoundDevice::CHANNELS;
const int VOICES = 32;
const int FADE_SAMPLES = RATE / 100;  // a change of volume takes a hundredth of a second: no clicks
const int STOP_MILLISECONDS = 10;

struct Voice {
  std::atomic<float> volume{0};  // as wanted; the mixer's thread reads it
  float heard = 0;               // the mixer's own
  long turn = 0;                 // counts what it has played
};
std::array<Voice, VOICES> sVoices;

// The mixer's own volumes have 128 steps, which a slow fade makes audible.
void ApplyVolume(int, void* stream, int length, void* data) {
  Voice& voice = *static_cast<Voice*>(data);
  auto* samples = static_cast<int16_t*>(stream);
  float wanted = voice.volume, step = 1.f / FADE_SAMPLES;
  for (int i = 0; i + 1 < length / 2; i += CHANNELS) {
    voice.heard += std::clamp(wanted - voice.heard, -step, step);
    for (int channel = 0; channel < CHANNELS; channel++) samples[i + channel] *= voice.heard;
  }
}

struct Device {
  Device() {
    if (!Open()) {
      Log::Write(LogType::WARNING, std::string("the game is silent: ") + Mix_GetError());
      SDL_QuitSubSystem(SDL_INIT_AUDIO);  // or the next try meets the same driver
      SDL_setenv("SDL_AUDIODRIVER", "dummy", true);
      Open();
    }
    Mix_AllocateChannels(VOICES);
  }
  ~Device() { Mix_CloseAudio(); }
  static bool Open() { return Mix_OpenAudio(RATE, AUDIO_S16SYS, CHANNELS, 512) == 0; }
};

Mix_Chunk* AsChunk(void* data) { return static_cast<Mix_Chunk*>(data); }

// The voice that plays it; -1 when all are busy.
int StartVoice(void* data, float volume, bool isLooping) {
  int free = 0;
  while (free < VOICES && Mix_Playing(free)) free++;
  if (free == VOICES) return -1;
  Voice& voice = sVoices[free];
  voice.volume = voice.heard = volume;
  voice.turn++;
  Mix_RegisterEffect(free, ApplyVolume, nullptr, &voice);
  return Mix_PlayChannel(free, AsChunk(data), isLooping ? -1 : 0);
}

}  // namespace

void SoundDevice::Open() { static Device device; }

std::shared_ptr<SoundClip> SoundClip::Load(const std::string& name) {
  static std::map<std::string, std::weak_ptr<SoundClip>> loaded;
  if (std::shared_ptr<SoundClip> clip = loaded[name].lock()) return clip;
  SoundDevice::Open();
  std::string asset = "sounds/" + name + ".ogg";
  if (!Assets::Exists(asset)) asset = "sounds/" + name + ".wav";
  if (!Assets::Exists(asset)) {
    Log::Write(LogType::WARNING, "there is no sound " + name);
    return nullptr;
  }
  std::shared_ptr<SoundClip> clip(new SoundClip(Assets::GetPath(asset)));
  loaded[name] = clip;
  return clip;
}

SoundClip::~SoundClip() { Mix_FreeChunk(AsChunk(mData)); }

void SoundClip::Prepare() const {
  std::call_once(mIsPrepared, [this] {
    mData = Mix_LoadWAV(mPath.c_str());
    if (!mData) Log::Write(LogType::WARNING, mPath + " can't be played: " + Mix_GetError());
  });
}

void* SoundClip::GetData() const {
  Prepare();
  return mData;
}

float SoundClip::GetSeconds() const {
  auto* data = AsChunk(GetData());
  return data ? float(data->alen) / (RATE * CHANNELS * sizeof(int16_t)) : 0;
}

void SoundClip::Play(float volume, bool isLooping) const {
  if (void* data = GetData()) StartVoice(data, volume, isLooping);
}

void SoundSource::SetClip(std::shared_ptr<SoundClip> clip) {
  Stop();
  mClip = std::move(clip);
}

void SoundSource::SetVolume(float volume) {
  mVolume = std::clamp(volume, 0.f, 1.f);
  if (mVoice >= 0 && sVoices[mVoice].turn == mTurn) sVoices[mVoice].volume = mVolume;
}

void SoundSource::Start(bool isLooping) {
  Stop();
  void* data = mClip ? mClip->GetData() : nullptr;
  if (!data) return;
  mVoice = StartVoice(data, mVolume, isLooping);
  if (mVoice >= 0) mTurn = sVoices[mVoice].turn;
  mEndTime =
      isLooping ? std::numeric_limits<double>::infinity() : Clock::GetUnscaledTime() + mClip->GetSeconds();
}

void SoundSource::Stop() {
  if (mVoice >= 0 && sVoices[mVoice].turn == mTurn) Mix_FadeOutChannel(mVoice, STOP_MILLISECONDS);
  mVoice = -1;
  mEndTime = -1;
}

bool SoundSource::IsPlaying() const { return Clock::GetUnscaledTime() < mEndTime; }

void SoundSource::CopyFrom(const Component& other) {
  auto& from = static_cast<const SoundSource&>(other);
  mClip = from.mClip;
  mVolume = from.mVolume;
  mIsLooping = from.mIsLooping;
}
