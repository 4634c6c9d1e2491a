#pragma once

#include <functional>
#include <memory>
#include <string>

// The voice-chat service with the platform that hosts it: who is in a channel hears the others there. Everything
// happens on the main thread.
class VoiceService {
 public:
  using Done = std::function<void(const std::string& error)>;  // empty when all went well

  virtual ~VoiceService() = default;

  virtual bool IsCoreInitialized() const = 0;
  virtual void InitializeCore(Done done) = 0;
  virtual bool IsSignedIn() const = 0;
  virtual void SignInAnonymously(Done done) = 0;
  virtual void Initialize(Done done) = 0;

  // Either end of a login, also one that nobody asked for. A login is told before its call is done.
  std::function<void()> onLoggedIn, onLoggedOut;
  virtual bool IsLoggedIn() const = 0;
  virtual void LogIn(const std::string& playerId, const std::string& displayName, Done done) = 0;
  virtual void LogOut(Done done) = 0;

  virtual void JoinGroupChannel(const std::string& name, Done done) = 0;
  virtual void LeaveAllChannels(Done done) = 0;

  virtual void SetInputMuted(bool isMuted) = 0;
  virtual void SetOutputMuted(bool isMuted) = 0;

  virtual void Update() {}  // in every frame

  static std::unique_ptr<VoiceService> Create();  // our own: local_voice_service.cpp
};
