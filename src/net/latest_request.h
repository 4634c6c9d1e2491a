#pragma once

#include <utility>

#include "model/request.h"
#include "net/servers.h"

// One answer at a time: what is asked next takes the place of what was asked before, of which nothing more is heard.
class LatestRequest {
 public:
  void Send(const Ref<ApiRequest>& request) {
    Cancel();
    mRequest = request;
    SendApiRequest(request);
  }
  void Cancel() {
    if (const Ref<ApiRequest> old = std::exchange(mRequest, nullptr)) CancelApiRequest(old);
  }
  const ApiRequest* get() const { return mRequest.get(); }  // so that `on(mRequest, ...)` hears its answer

 private:
  Ref<ApiRequest> mRequest;
};
