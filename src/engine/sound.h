#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/component.h"

// A sound, shared by all who ask for it. Where there is no sound card all of this works as well, only that nothing is
// heard.
//
// What is heard often has several takes, of which another one than the last is played: the asset NAME_2 beside NAME, and
// so on. Music and other long sounds are unpacked while they play, and go on where they stopped.
class SoundClip {
 public:
  // The asset sounds/NAME.ogg or sounds/NAME.wav. Null, with a line in the log, when there is none.
  static std::shared_ptr<SoundClip> Load(const std::string& name);
  ~SoundClip();

  // Unpacks it, unless that is done. Whoever needs a clip that isn't prepared does it himself; this may be called on any
  // thread. One that can't be read is silent, and logged.
  void Prepare() const;
  // For short effects that may sound over each other: takes any free voice, and can't be stopped. Those that many ask
  // for at once begin once.
  void Play(float volume = 1) const;

 private:
  friend class SoundSource;
  struct Take;
  explicit SoundClip(std::vector<std::string> paths);
  const Take* ChooseTake() const;  // null when there is nothing to hear

  const std::vector<std::string> mPaths;
  mutable std::once_flag mIsPrepared;
  mutable std::vector<std::unique_ptr<Take>> mTakes;  // those that can be read
  mutable size_t mLastTake = 0;
  mutable double mLastStart = -1;  // by the unscaled clock
};

// Plays one clip at a time. Whether it still plays is told by the game's unscaled clock, so that it is the
// same in a test and on every machine.
class SoundSource final : public Component {
 public:
  void SetClip(std::shared_ptr<SoundClip> clip);  // stops the one before
  void SetClipName(const std::string& name) { SetClip(SoundClip::Load(name)); }
  const std::shared_ptr<SoundClip>& GetClip() const { return mClip; }

  bool IsLooping() const { return mIsLooping; }
  void SetLooping(bool isLooping) { mIsLooping = isLooping; }  // from the next Play on
  float GetVolume() const { return mVolume; }
  void SetVolume(float volume);  // 0 to 1, heard at once
  bool IsMuted() const { return mIsMuted; }
  void SetMuted(bool isMuted);  // it plays on unheard

  void Play() { Start(mIsLooping); }  // anew, also when it plays already
  void PlayOnce() { Start(false); }
  void Stop();
  bool IsPlaying() const;

  void Destroyed() override { Stop(); }
  void CopyFrom(const Component& other) override;

 private:
  void Start(bool isLooping);

  std::shared_ptr<SoundClip> mClip;
  float mVolume = 1;
  bool mIsLooping = false, mIsMuted = false;
  int mVoice = -1;
  long mTurn = 0;        // which of the voice's turns is this source's
  double mEndTime = -1;  // by the unscaled clock
};
