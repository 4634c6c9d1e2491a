#include "engine/voice_stream.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <deque>
#include <fstream>
#include <mutex>

#include "engine/clock.h"
#include "engine/log.h"
#include "engine/sound_device.h"

struct VoiceStream::Queue {
  std::deque<int16_t> samples;
  bool isPlaying = false;
};

namespace {

constexpr size_t STEP = SoundDevice::RATE / VoiceStream::RATE;
constexpr size_t AHEAD = VoiceStream::RATE / 12, LONGEST = VoiceStream::RATE / 2;  // of a queue
static_assert(STEP * VoiceStream::RATE == SoundDevice::RATE);
const int QUIETER = 2;  // than they come, since the mixer makes everything louder

// A file that is right at any moment, since nobody says when the last sample has come.
class WavFile {
 public:
  explicit WavFile(const std::string& path) : mFile(path, std::ios::binary | std::ios::trunc) {}

  void Write(const SoundSamples& samples) {
    mLength += uint32_t(samples.size() * sizeof(int16_t));
    const uint32_t rate = VoiceStream::RATE, bytesPerSecond = rate * 2, size = 36 + mLength, formatSize = 16;
    const uint16_t format = 1, channels = 1, frame = 2, bits = 16;
    mFile.seekp(0);
    Put("RIFF", size, "WAVEfmt ", formatSize, format, channels, rate, bytesPerSecond, frame, bits, "data",
        mLength);
    mFile.seekp(0, std::ios::end);
    mFile.write(reinterpret_cast<const char*>(samples.data()),
                std::streamsize(samples.size() * sizeof(int16_t)));
    mFile.flush();
  }

 private:
  void PutOne(const char* text) { mFile << text; }
  void PutOne(auto number) { mFile.write(reinterpret_cast<const char*>(&number), sizeof(number)); }
  void Put(auto... values) { (PutOne(values), ...); }

  std::ofstream mFile;
  uint32_t mLength = 0;
};

// The mixer's thread takes from here what the game's has written.
struct Mixer {
  std::mutex lock;
  std::vector<std::shared_ptr<VoiceStream::Queue>> queues;
  std::unique_ptr<WavFile> kept;
};
Mixer& GetMixer() {
  static auto* sMixer = new Mixer;  // the device may still ask while the program ends
  return *sMixer;
}

SoundSamples TakeVoices(Mixer& mixer, size_t count) {
  std::vector<int> sum(count);
  for (const auto& queue : mixer.queues) {
    auto& samples = queue->samples;
    if (!queue->isPlaying && samples.size() < AHEAD) continue;
    const size_t there = std::min(count, samples.size());
    queue->isPlaying = there == count;
    for (size_t i = 0; i < there; i++) sum[i] += samples[i];
    samples.erase(samples.begin(), samples.begin() + long(there));
  }
  SoundSamples voices(count);
  std::ranges::transform(sum, voices.begin(),
                         [](int sample) { return int16_t(std::clamp(sample, -32768, 32767)); });
  return voices;
}

void AddVoices(void*, Uint8* stream, int length) {
  Mixer& mixer = GetMixer();
  std::lock_guard lock(mixer.lock);
  if (mixer.queues.empty()) return;
  auto* samples = reinterpret_cast<int16_t*>(stream);
  const size_t frames = size_t(length) / sizeof(int16_t) / SoundDevice::CHANNELS;
  const SoundSamples voices = TakeVoices(mixer, frames / STEP);
  for (size_t i = 0; i < voices.size() * STEP * SoundDevice::CHANNELS; i++)
    samples[i] =
        int16_t(std::clamp(samples[i] + voices[i / STEP / SoundDevice::CHANNELS] / QUIETER, -32768, 32767));
  if (mixer.kept) mixer.kept->Write(voices);
}

}  // namespace

VoiceStream::VoiceStream() : mQueue(std::make_shared<Queue>()) {
  SoundDevice::Open();
  Mix_HookMusic(AddVoices, nullptr);  // the mixer's own music is nobody's
  std::lock_guard lock(GetMixer().lock);
  GetMixer().queues.push_back(mQueue);
}

VoiceStream::~VoiceStream() {
  std::lock_guard lock(GetMixer().lock);
  std::erase(GetMixer().queues, mQueue);
}

void VoiceStream::Write(const SoundSamples& samples) {
  std::lock_guard lock(GetMixer().lock);
  auto& queue = mQueue->samples;
  queue.insert(queue.end(), samples.begin(), samples.end());
  if (queue.size() > LONGEST) queue.erase(queue.begin(), queue.end() - long(AHEAD));
}

void VoiceStream::KeepIn(const std::string& wavFile) {
  std::lock_guard lock(GetMixer().lock);
  GetMixer().kept = wavFile.empty() ? nullptr : std::make_unique<WavFile>(wavFile);
}

// ---- The microphone

namespace {

class MachineMicrophone final : public Microphone {
 public:
  explicit MachineMicrophone(SDL_AudioDeviceID device) : mDevice(device) { SDL_PauseAudioDevice(device, 0); }
  ~MachineMicrophone() override { SDL_CloseAudioDevice(mDevice); }

  SoundSamples Read() override {
    SoundSamples samples(SDL_GetQueuedAudioSize(mDevice) / sizeof(int16_t));
    samples.resize(SDL_DequeueAudio(mDevice, samples.data(), Uint32(samples.size() * sizeof(int16_t))) /
                   sizeof(int16_t));
    return samples;
  }

 private:
  const SDL_AudioDeviceID mDevice;
};

class FileMicrophone final : public Microphone {
 public:
  explicit FileMicrophone(const SoundSamples& sound) : mSound(sound) {}

  SoundSamples Read() override {
    const auto now = size_t((Clock::GetRealTime() - mStart) * VoiceStream::RATE);
    SoundSamples samples;
    for (; mRead < now; mRead++) samples.push_back(mSound[mRead % mSound.size()]);
    return samples;
  }

 private:
  const SoundSamples mSound;
  const double mStart = Clock::GetRealTime();
  size_t mRead = 0;
};

SoundSamples sSound;  // in place of the machine's microphone, unless it is empty

}  // namespace

void Microphone::TakeFrom(const std::string& soundFile) {
  sSound.clear();
  if (soundFile.empty()) return;
  SoundDevice::Open();
  Mix_Chunk* chunk = Mix_LoadWAV(soundFile.c_str());
  if (!chunk) return Log::Write(LogType::WARNING, soundFile + " can't be played: " + Mix_GetError());
  const auto* samples = reinterpret_cast<const int16_t*>(chunk->abuf);
  for (size_t i = 0; i + 1 < chunk->alen / sizeof(int16_t); i += STEP * SoundDevice::CHANNELS)
    sSound.push_back(int16_t((samples[i] + samples[i + 1]) / 2));
  Mix_FreeChunk(chunk);
}

std::unique_ptr<Microphone> Microphone::Open() {
  if (!sSound.empty()) return std::make_unique<FileMicrophone>(sSound);
  SoundDevice::Open();
  SDL_AudioSpec wanted{};
  wanted.freq = VoiceStream::RATE;
  wanted.format = AUDIO_S16SYS;
  wanted.channels = 1;
  wanted.samples = 512;
  if (const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, true, &wanted, nullptr, 0))
    return std::make_unique<MachineMicrophone>(device);
  Log::Write(LogType::WARNING, std::string("there is no microphone: ") + SDL_GetError());
  return nullptr;
}
