#pragma once

#include <functional>
#include <memory>

// The phone's leave to listen. A desk needs none.
class MicrophonePermission {
 public:
  enum class Answer { GRANTED, DENIED, DENIED_FOR_GOOD };

  virtual ~MicrophonePermission() = default;
  virtual bool IsGranted() const = 0;
  // A player who has refused for good isn't asked again.
  virtual void Request(std::function<void(Answer answer)> done) = 0;
  virtual void OpenAppSettings() = 0;  // the system's page of this app; throws where there is none

  static std::unique_ptr<MicrophonePermission> sInstance;  // here one that this machine plays
};
