#pragma once

#include <functional>
#include <memory>
#include <string>

// What the system and the store of a phone tell of how the player came to the game.
class LinkService {
 public:
  virtual ~LinkService() = default;
  // The link that has opened the game, and each one that reaches it later.
  virtual void Start(std::function<void(const std::string& url)> onLink) = 0;
  virtual void FetchInstallReferrer(
      std::function<void(const std::string& referrer, const std::string& error)> done) = 0;

  static std::unique_ptr<LinkService> sInstance;  // here one that this machine plays: servers/README.md
};
