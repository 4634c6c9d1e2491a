#include "engine/sound_stream.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>

std::unique_ptr<SoundStream> SoundStream::Open(const std::string& path, int rate) {
  auto file = std::make_unique<OggVorbis_File>();
  if (ov_fopen(path.c_str(), file.get()) != 0) return nullptr;
  const vorbis_info& info = *ov_info(file.get(), -1);
  const double seconds = ov_time_total(file.get(), -1);
  if (info.rate == rate && info.channels <= 2 && seconds > 0) {
    return std::unique_ptr<SoundStream>(new SoundStream(std::move(file), info.channels, float(seconds)));
  }
  ov_clear(file.get());
  return nullptr;
}

SoundStream::SoundStream(std::unique_ptr<OggVorbis_File> file, int channels, float seconds)
    : mFile(std::move(file)), mChannels(channels), mSeconds(seconds) {}

SoundStream::~SoundStream() { ov_clear(mFile.get()); }

void SoundStream::Read(int16_t* samples, int count) {
  const bool isBigEndian = std::endian::native == std::endian::big;
  const int size = sizeof(int16_t);
  bool isAtStart = false;
  while (count > 0) {
    const int wanted = count * mChannels / 2;
    const long bytes =
        ov_read(mFile.get(), reinterpret_cast<char*>(samples), wanted * size, isBigEndian, size, 1, nullptr);
    if (bytes == OV_HOLE) continue;
    if (bytes <= 0) {
      // Its end, or a broken file, in which there is nothing from the start on.
      if (isAtStart || ov_pcm_seek(mFile.get(), 0) != 0) break;
      isAtStart = true;
      continue;
    }
    isAtStart = false;
    int got = int(bytes) / size;
    if (mChannels == 1) {
      for (int i = got - 1; i >= 0; i--) samples[2 * i] = samples[2 * i + 1] = samples[i];
      got *= 2;
    }
    samples += got;
    count -= got;
  }
  std::fill_n(samples, count, int16_t(0));
}
