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

}  // namespace

void VoiceServiceManager::AssignObjects() { SetService(VoiceService::Create()); }

void VoiceServiceManager::SetService(std::unique_ptr<VoiceService> service) {
  mService = std::move(service);
  mState = State::NONE;
  mJoinedChannelName.clear();
  mWaitingTasks.clear();
  mService->onLoggedIn = [this] { HandleLoggedIn(); };
  mService->onLoggedOut = [this] { HandleLoggedOut(); };
}

// ---- What is asked

void VoiceServiceManager::Join(const std::string& channelName) {
  if (!GetConfig().isVoiceChatEnabled) return Close();
  AddWaitingTask("Initialize", [this](const Done& done) { Initialize(done); });
  AddWaitingTask("LogIn", [this](const Done& done) { LogIn(done); });
  AddWaitingTask("JoinChannel", [=, this](const Done& done) { JoinChannel(channelName, done); });
}

void VoiceServiceManager::Close() {
  AddWaitingTask("LeaveAll", [this](const Done& done) { LeaveAll(done); });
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

void VoiceServiceManager::AddWaitingTask(const char* name, std::function<void(Done done)> run) {
  mWaitingTasks.push_back(std::make_shared<Task>(Task{name, std::move(run)}));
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
  task->run([task](const std::string& error) {
    if (!error.empty()) L::E("VoiceServiceManager.", task->name, " error: ", error);
    task->isDone = true;
  });
}

// ---- The tasks

void VoiceServiceManager::Initialize(const Done& done) {
  if (mState != State::NONE) return done("");
  L::E("VoiceServiceManager.Initialize Started");
  mState = State::INITIALIZING;
  std::deque<Step> steps;
  if (!mService->IsCoreInitialized())
    steps.emplace_back([this](Done next) { mService->InitializeCore(next); });
  steps.emplace_back(
      [this](Done next) { mService->IsSignedIn() ? next("") : mService->SignInAnonymously(next); });
  steps.emplace_back([this](Done next) { mService->Initialize(next); });
  RunInTurn(std::move(steps), [this, done](const std::string& error) {
    mState = error.empty() ? State::INITIALIZED : State::NONE;
    done(error);
  });
}

// Its end is heard by the service's event.
void VoiceServiceManager::LogIn(const Done& done) {
  const User* user = GetUser();
  if (!user || (mState != State::INITIALIZED && mState != State::LOGGED_OUT)) return done("");
  L::E("VoiceServiceManager.LogIn Started");
  mState = State::LOGGING_IN;
  mService->LogIn(std::to_string(user->id), user->username, [this, done](const std::string& error) {
    if (!error.empty()) TakeServiceState();
    done(error);
  });
}

void VoiceServiceManager::JoinChannel(const std::string& channelName, const Done& done) {
  if (mState != State::LOGGED_IN || channelName == mJoinedChannelName) return done("");
  L::E("VoiceServiceManager.JoinChannel Started: ", channelName);
  const std::deque<Step> steps = {
      [this](Done next) { mService->LeaveAllChannels(next); },
      [=, this](Done next) { mService->JoinGroupChannel(channelName, next); },
  };
  RunInTurn(steps, [=, this](const std::string& error) {
    mJoinedChannelName = error.empty() ? channelName : "";
    done(error);
  });
}

void VoiceServiceManager::LeaveAll(const Done& done) {
  if (mState != State::LOGGING_IN && mState != State::LOGGED_IN) return done("");
  L::E("VoiceServiceManager.LeaveAll Started");
  mState = State::LOGGING_OUT;
  const std::deque<Step> steps = {
      [this](Done next) { mService->LeaveAllChannels(next); },
      [this](Done next) {
        mJoinedChannelName.clear();
        mService->LogOut(next);
      },
  };
  RunInTurn(steps, [this, done](const std::string& error) {
    if (!error.empty()) TakeServiceState();
    done(error);
  });
}

// ---- The service's state

void VoiceServiceManager::HandleLoggedIn() {
  mState = State::LOGGED_IN;
  RefreshInputDeviceState();
  RefreshOutputDeviceState();
}

// Also when it has gone by itself: its channels are lost then.
void VoiceServiceManager::HandleLoggedOut() {
  mState = State::LOGGED_OUT;
  mJoinedChannelName.clear();
}

void VoiceServiceManager::TakeServiceState() {
  mState = mService->IsLoggedIn() ? State::LOGGED_IN : State::LOGGED_OUT;
  if (mState == State::LOGGED_OUT) mJoinedChannelName.clear();
}

void VoiceServiceManager::RefreshInputDeviceState() {
  if (mState == State::LOGGED_IN) mService->SetInputMuted(!mIsMicEnabled);
}

void VoiceServiceManager::RefreshOutputDeviceState() {
  if (mState == State::LOGGED_IN) mService->SetOutputMuted(!mIsAudioEnabled);
}
