#pragma once

#include <functional>
#include <memory>
#include <string>

// The store's own question for a rating. What the player answers stays between them and the store.
class ReviewService {
 public:
  virtual ~ReviewService() = default;
  // From any thread, when the question is over; an error when it couldn't be asked.
  virtual void AskForReview(std::function<void(const std::string& error)> done) = 0;

  static std::unique_ptr<ReviewService>
      sInstance;  // here one that this machine plays: local_review_service.cpp
};
