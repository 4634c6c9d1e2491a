#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct OggVorbis_File;

// A sound, unpacked as it is read; a long one while it is heard, since a minute of music would fill ten megabytes. It goes
// round for ever, and keeps its place when nobody reads on.
class SoundStream {
 public:
  // Null when the file holds something else than sound of that rate, in one or two channels.
  static std::unique_ptr<SoundStream> Open(const std::string& path, int rate);
  ~SoundStream();

  float GetSeconds() const { return mSeconds; }
  void Read(int16_t* samples, int count);  // of two channels, in turn. On any one thread

 private:
  SoundStream(std::unique_ptr<OggVorbis_File> file, int channels, float seconds);

  const std::unique_ptr<OggVorbis_File> mFile;
  const int mChannels;
  const float mSeconds;
};
