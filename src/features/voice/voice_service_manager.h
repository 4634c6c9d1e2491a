#pragma once

#include <deque>

#include "core/controller/base_manager.h"
#include "features/voice/voice_service.h"

// The game's only door to the voice service. What is asked of it becomes tasks, which run one after the other: who leaves
// right after joining leaves once that is through. A task for which it is the wrong moment does nothing, so the whole
// road may be asked for each time. No failure reaches the player.
class VoiceServiceManager final : public BaseManager<VoiceServiceManager> {
 public:
  enum class State { NONE, INITIALIZING, INITIALIZED, LOGGING_IN, LOGGED_IN, LOGGING_OUT, LOGGED_OUT };

  void Join(const std::string& channelName);  // leaves the last one
  void Close();                               // leaves and logs out
  void SetMicEnabled(bool isEnabled);
  void SetAudioEnabled(bool isEnabled);

  State GetState() const { return mState; }
  const std::string& GetJoinedChannelName() const { return mJoinedChannelName; }  // empty: none
  void SetService(std::unique_ptr<VoiceService> service);                         // begins anew with it

  void AssignObjects() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  using Done = VoiceService::Done;
  struct Task {
    std::function<void(Done done)> run;
    bool isExecuting = false, isDone = false;
  };

  void AddWaitingTask(std::function<void(Done done)> run);
  void ExecuteWaitingTasks();

  void InitAsync(const Done& done);
  void LoginAsync(const Done& done);
  void JoinChannelAsync(const std::string& channelName, const Done& done);
  void LeaveAllAsync(const Done& done);

  void OnVoiceLoggedIn();
  void OnVoiceLoggedOut();
  void TakeServiceState();  // after a failure
  void RefreshInputDeviceState();
  void RefreshOutputDeviceState();
  void Mute(const char* name, void (VoiceService::*mute)(bool), bool isMuted);

  std::unique_ptr<VoiceService> mService;
  State mState = State::NONE;
  std::string mJoinedChannelName;
  bool mIsMicEnabled = false, mIsAudioEnabled = false;
  std::deque<Ref<Task>> mWaitingTasks;
};
