#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Sound as it is being made, like somebody's voice: one channel of 16 bits.
using SoundSamples = std::vector<int16_t>;

// Plays what is written, once there is a little to go on with. What comes too fast is left out, so that it is never
// heard much later than it came.
class VoiceStream {
 public:
  static constexpr int RATE = 22050;  // samples a second

  VoiceStream();
  ~VoiceStream();
  void Write(const SoundSamples& samples);

  // For trying things: from now on all streams are kept in this file, too, as it sounds here.
  static void KeepIn(const std::string& wavFile);

  struct Queue;

 private:
  std::shared_ptr<Queue> mQueue;
};

class Microphone {
 public:
  // The machine's own. Null, with a line in the log, when there is none.
  static std::unique_ptr<Microphone> Open();
  virtual ~Microphone() = default;
  virtual SoundSamples Read() = 0;  // what was heard since the last call, at the rate of a VoiceStream

  // For trying things: this sound, over and over, in place of the machine's microphone.
  static void TakeFrom(const std::string& soundFile);
};
