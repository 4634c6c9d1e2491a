#pragma once

#include <functional>
#include <memory>
#include <string>

// The service that manages the player's consent to the use of data: the law of the place decides whether
// there is anything to ask. It may answer on any thread; an empty error is none. Here nothing needs to be
// asked.
class ConsentService {
 public:
  using Done = std::function<void(const std::string& error)>;

  virtual ~ConsentService() = default;
  virtual void UpdateInfo(Done done) { done(""); }
  // Ends when the form has been dismissed, or wasn't needed.
  virtual void LoadAndShowFormIfRequired(Done done) { done(""); }

  static inline std::unique_ptr<ConsentService> sInstance = std::make_unique<ConsentService>();
};

// The system's own question whether the player may be tracked from app to app. Here nobody asks it.
class TrackingService {
 public:
  enum class Answer { NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED };

  virtual ~TrackingService() = default;
  virtual void RequestAuthorization(std::function<void(Answer answer)> done) { done(Answer::AUTHORIZED); }

  static inline std::unique_ptr<TrackingService> sInstance = std::make_unique<TrackingService>();
};
