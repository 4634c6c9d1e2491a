#include "features/voice/voice_service_manager.h"

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER_MANAGER(VoiceServiceManager);

namespace {

using Step = std::function<void(VoiceService::Done done)>;

// One after the other, up to the first that fails.
void RunInTurn(std::deque<Step> steps, const VoiceService::Done& done) {
  if (steps.empty()) return done("");
  const Step step = std::move(steps.front());
  steps.pop_front();
  step([steps = std::move(steps), done](const std::string& error) {
    error.empty() ? RunInTurn(steps, done) : done(error);
  });
}

// The log has the begin and the end of each task that finds something to do.
VoiceService::Done Logged(const char* task, const VoiceService::Done& done) {
  L::E("VoiceServiceManager.", task, " Started");
  return [=](const std::string& error) {
    L::E("VoiceServiceManager.", task, error.empty() ? " Finished" : " error: " + error);
    done(error);
  };
}

}  // namespace

void VoiceServiceManager::AssignObjects() { SetService(VoiceService::Create()); }

void VoiceServiceManager::SetService(std::unique_ptr<VoiceService> service) {
  mService = std::move(service);
  mState = State::NONE;
  mJoinedChannelName.clear();
  mWaitingTasks.clear();
  mService->onLoggedIn = [this] { OnVoiceLoggedIn(); };
  mService->onLoggedOut = [this] { OnVoiceLoggedOut(); };
}

void VoiceServiceManager::OnDestroyed() {
  BaseManager::OnDestroyed();
  if (mService) mService->LogOut([](const std::string&) {});  // or it would still hear of those who speak
}

// ---- What is asked

void VoiceServiceManager::Join(const std::string& channelName) {
  if (!GetConfig().isVoiceChatEnabled) return Close();
  AddWaitingTask([this](const Done& done) { InitAsync(done); });
  AddWaitingTask([this](const Done& done) { LoginAsync(done); });
  AddWaitingTask([=, this](const Done& done) { JoinChannelAsync(channelName, done); });
}

void VoiceServiceManager::Close() {
  AddWaitingTask([this](const Done& done) { LeaveAllAsync(done); });
}

void VoiceServiceManager::SetMicEnabled(bool isEnabled) {
  mIsMicEnabled = isEnabled;
  RefreshInputDeviceState();
}

void VoiceServiceManager::SetAudioEnabled(bool isEnabled) {
  mIsAudioEnabled = isEnabled;
  RefreshOutputDeviceState();
}

// ---- The queue

void VoiceServiceManager::AddWaitingTask(std::function<void(Done done)> run) {
  mWaitingTasks.push_back(std::make_shared<Task>(Task{std::move(run)}));
}

void VoiceServiceManager::OnUpdate() {
  BaseManager::OnUpdate();
  mService->Update();
  ExecuteWaitingTasks();
}

void VoiceServiceManager::ExecuteWaitingTasks() {
  if (mWaitingTasks.empty()) return;
  const Ref<Task> task = mWaitingTasks.front();
  if (task->isDone) return mWaitingTasks.pop_front();
  if (std::exchange(task->isExecuting, true)) return;
  task->run([task](const std::string&) { task->isDone = true; });
}

// ---- The tasks

void VoiceServiceManager::InitAsync(const Done& done) {
  if (mState != State::NONE) return done("");
  mState = State::INITIALIZING;
  std::deque<Step> steps;
  if (!mService->IsCoreInitialized())
    steps.emplace_back([this](Done next) { mService->InitializeCore(next); });
  steps.emplace_back(
      [this](Done next) { mService->IsSignedIn() ? next("") : mService->SignInAnonymously(next); });
  steps.emplace_back([this](Done next) { mService->Initialize(next); });
  RunInTurn(std::move(steps), [this, done = Logged("InitAsync", done)](const std::string& error) {
    mState = error.empty() ? State::INITIALIZED : State::NONE;
    done(error);
  });
}

// Its end is heard by the service's event.
void VoiceServiceManager::LoginAsync(const Done& done) {
  const User* user = GetUser();
  if (!user || (mState != State::INITIALIZED && mState != State::LOGGED_OUT)) return done("");
  mState = State::LOGGING_IN;
  mService->LogIn(std::to_string(user->id), user->username,
                  [this, done = Logged("LoginAsync", done)](const std::string& error) {
                    if (!error.empty()) TakeServiceState();
                    done(error);
                  });
}

void VoiceServiceManager::JoinChannelAsync(const std::string& channelName, const Done& done) {
  if (mState != State::LOGGED_IN) return done("");
  const Done end = Logged("JoinChannelAsync", done);
  if (channelName == mJoinedChannelName) {
    L::E("VoiceServiceManager.JoinChannelAsync: already in ", channelName);
    return end("");
  }
  const std::deque<Step> steps = {
      [this](Done next) { mService->LeaveAllChannels(next); },
      [=, this](Done next) { mService->JoinGroupChannel(channelName, next); },
  };
  RunInTurn(steps, [=, this](const std::string& error) {
    mJoinedChannelName = error.empty() ? channelName : "";
    end(error);
  });
}

void VoiceServiceManager::LeaveAllAsync(const Done& done) {
  if (mState != State::LOGGING_IN && mState != State::LOGGED_IN) return done("");
  mState = State::LOGGING_OUT;
  const std::deque<Step> steps = {
      [this](Done next) { mService->LeaveAllChannels(next); },
      [this](Done next) {
        mJoinedChannelName.clear();
        mService->LogOut(next);
      },
  };
  RunInTurn(steps, [this, done = Logged("LeaveAllAsync", done)](const std::string& error) {
    if (!error.empty()) TakeServiceState();
    done(error);
  });
}

// ---- The service's state

void VoiceServiceManager::OnVoiceLoggedIn() {
  mState = State::LOGGED_IN;
  RefreshInputDeviceState();
  RefreshOutputDeviceState();
}

// Also when it has gone by itself: its channels are lost then.
void VoiceServiceManager::OnVoiceLoggedOut() {
  mState = State::LOGGED_OUT;
  mJoinedChannelName.clear();
}

void VoiceServiceManager::TakeServiceState() {
  mState = mService->IsLoggedIn() ? State::LOGGED_IN : State::LOGGED_OUT;
  mJoinedChannelName.clear();  // whether it has been left isn't known
}

void VoiceServiceManager::RefreshInputDeviceState() {
  Mute("RefreshInputDeviceState", &VoiceService::SetInputMuted, !mIsMicEnabled);
}

void VoiceServiceManager::RefreshOutputDeviceState() {
  Mute("RefreshOutputDeviceState", &VoiceService::SetOutputMuted, !mIsAudioEnabled);
}

void VoiceServiceManager::Mute(const char* name, void (VoiceService::*mute)(bool), bool isMuted) {
  if (mState != State::LOGGED_IN) return;
  L::E("VoiceServiceManager.", name, " Started");
  ((*mService).*mute)(isMuted);
  L::E("VoiceServiceManager.", name, " Finished");
}
