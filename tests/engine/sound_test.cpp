#include "engine/sound.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/assets.h"
#include "engine/clock.h"
#include "engine/log.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/sound_stream.h"
#include "tests/support/temporary_folder.h"

namespace {

// A second of a tone, 8 bits at 8 kHz.
void WriteTone(const std::filesystem::path& path) {
  std::ofstream file(path, std::ios::binary);
  auto number = [&](uint32_t value, int size) { file.write(reinterpret_cast<char*>(&value), size); };
  file << "RIFF", number(36 + 8000, 4), file << "WAVEfmt ";
  number(16, 4), number(1, 2), number(1, 2), number(8000, 4), number(8000, 4), number(1, 2), number(8, 2);
  file << "data", number(8000, 4);
  for (int i = 0; i < 8000; i++) file.put(i / 10 % 2 ? 'x' : '\x88');
}

struct SoundTest : testing::Test {
  SoundTest() {
    std::filesystem::create_directories(folder / "sounds");
    WriteTone(folder / "sounds/tone.wav");
    std::ofstream(folder / "sounds/broken.ogg") << "no music";
    before = Assets::GetFolder();
    Assets::SetFolder(folder);
  }
  ~SoundTest() override {
    Loop::Shutdown();
    Assets::SetFolder(before);
  }
  static void Wait(int quarters) {
    for (int i = 0; i < quarters; i++) Loop::Frame(0.25f);
  }
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.GetPath();
  std::string before;
  SoundSource& source = Node::Create("sounds").AddComponent<SoundSource>();
};

TEST_F(SoundTest, PlaysUntilItsEndOrUntilItIsStopped) {
  source.SetClipName("tone");
  ASSERT_TRUE(source.GetClip());
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  Clock::SetScale(0);  // a paused game is still heard
  Wait(3);
  EXPECT_TRUE(source.IsPlaying());
  Wait(2);
  EXPECT_FALSE(source.IsPlaying());

  source.SetLooping(true);
  source.Play();
  Wait(40);
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
  source.PlayOnce();
  Wait(5);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, GoesOnWithoutASoundOrAVoice) {
  Log::SetPrinted(false);
  for (const char* name : {"missing", "broken", "../sounds/tone", ""}) {
    source.SetClipName(name);
    EXPECT_EQ(source.GetClip() != nullptr, name == std::string("broken")) << name;
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
  }
  Log::SetPrinted(true);
  std::shared_ptr<SoundClip> tone = SoundClip::Load("tone");
  EXPECT_EQ(tone, SoundClip::Load("tone"));
  for (int i = 0; i < 40; i++) {  // more than there are voices
    auto& another = Node::Create("another").AddComponent<SoundSource>();
    another.SetClip(tone);
    another.Play();
  }
  tone->Play();
  source.SetClip(tone);
  source.Play();
  source.SetVolume(0.5f);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundTest, ShortSoundsEndWhereTheirFileDoes) {
  Assets::SetFolder(before);
  int count = 0;
  for (const auto& file : std::filesystem::directory_iterator(before + "/sounds")) {
    const std::string name = file.path().stem();
    if (Assets::Exists("sounds/" + name + "_2.ogg")) continue;  // any of its takes would be heard
    source.SetClipName(name);
    Mix_HaltChannel(-1);
    source.Play();
    const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> whole(Mix_LoadWAV(file.path().c_str()),
                                                                 Mix_FreeChunk);
    ASSERT_TRUE(whole) << name;
    if (whole->alen >= 6 * 44100 * 4) continue;  // unpacked while it plays
    const Mix_Chunk& heard = *Mix_GetChunk(0);
    ASSERT_EQ(heard.alen, whole->alen) << name;
    int difference = 0;  // unpackers round differently
    for (size_t i = 0; i < heard.alen; i += sizeof(int16_t)) {
      const auto sampleOf = [i](const Mix_Chunk& chunk) {
        return *reinterpret_cast<int16_t*>(chunk.abuf + i);
      };
      difference = std::max(difference, std::abs(sampleOf(heard) - sampleOf(*whole)));
    }
    EXPECT_LE(difference, 1) << name;
    count++;
  }
  EXPECT_GT(count, 20);
}

TEST_F(SoundTest, MusicGoesRoundAndKeepsItsPlace) {
  const int rate = 44100;
  std::unique_ptr<SoundStream> music = SoundStream::Open(before + "/sounds/game_loop.ogg", rate);
  ASSERT_TRUE(music);
  const int length = int(std::round(music->GetSeconds() * rate)) * 2;
  std::vector<int16_t> first(length), second(length);
  music->Read(first.data(), length);
  for (int read = 0; read < length; read += 1000) {
    music->Read(second.data() + read, std::min(1000, length - read));
  }
  EXPECT_EQ(first, second);
  EXPECT_GT(*std::max_element(first.begin(), first.end()), 3000);
  EXPECT_FALSE(SoundStream::Open(folder / "sounds/broken.ogg", rate));
}

}  // namespace
