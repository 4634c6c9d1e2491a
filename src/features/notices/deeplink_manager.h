#pragma once

#include "core/controller/base_manager.h"

// Links that open the game are written into the log; no screen follows them yet. On Android the servers are told once for
// each account where the installation has come from.
class DeeplinkManager final : public BaseManager<DeeplinkManager> {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void OnDeepLinkActivated(const std::string& url);
  void ParseUrl() const;
  static void FetchInstallReferrerIfNeeded();

  std::string mUrl;  // the latest
};
