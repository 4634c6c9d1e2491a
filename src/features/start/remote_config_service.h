#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "model/values.h"

// The service that hands out values by key, each player the ones of their group. There is none here yet: its
// stand-in is always in order and has no values. It may answer on any thread.
class RemoteConfigService {
 public:
  enum class FetchStatus { SUCCESS, FAILURE, PENDING };

  virtual ~RemoteConfigService() = default;
  virtual void CheckDependencies(std::function<void(bool isAvailable)> done) { done(true); }
  // Always from the service, never from what the device has kept. Without a status the fetch itself failed.
  virtual void Fetch(std::function<void(std::optional<FetchStatus> status)> done) {
    done(FetchStatus::SUCCESS);
  }
  // From then on the values are the fetched ones.
  virtual void Activate(std::function<void(bool isSuccess)> done) { done(true); }
  virtual Text GetString(const std::string& key) { return {}; }  // null: there is none

  static inline std::unique_ptr<RemoteConfigService> sInstance = std::make_unique<RemoteConfigService>();
};
