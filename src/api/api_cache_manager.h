#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

#include "model/response.h"

enum class ApiCacheType : int {
  NONE = 0,
  BRING_IMMEDIATELY = 1,  // no call while there is a fresh answer
  BRING_IF_ERROR = 2      // only when the server can't be reached
};

enum class ApiCacheDuration : int {  // seconds
  S_30 = 30,
  M_1 = 60,
  M_5 = 300,
  M_10 = 600,
  M_30 = 1800,
  H_1 = 3600,
  H_3 = 10800,
  H_6 = 21600,
  H_12 = 43200,
  D_1 = 86400,
  D_3 = 259200,
  D_7 = 604800,
  D_14 = 1209600,
  D_30 = 2592000
};

struct CachedResponse : Record {
  RECORD(CachedResponse)
  FIELD(Text, responseJson)
  FIELD(int64_t, expireTime)  // ms, see DateUtils::GetUtcNowMs
  FIELD(Text, request)        // its operation and body: two requests may share a key
  FIELD(int, user)            // how many users had signed out before

  bool IsExpired() const;
};

// Successful answers to requests that ask for it with SetCacheType, in memory and on the device. An entry is
// good for the same request of the same user. From any thread.
class ApiCacheManager {
 public:
  Ref<ApiResponse> Get(const ApiRequest& request);                   // null when there is no fresh one
  void Set(const ApiRequest& request, const ApiResponse* response);  // null removes the entry
  void Clear();                                                      // when the user signs out

 private:
  Ref<CachedResponse> Find(const std::string& key);

  std::mutex mLock;
  std::unordered_map<std::string, Ref<CachedResponse>> mRequestResponseMap;
};
