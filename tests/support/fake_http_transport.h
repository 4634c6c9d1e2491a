#pragma once

#include <algorithm>
#include <vector>

#include "core/device/http_transport.h"
#include "model/api_types.h"

// Keeps the calls that a client makes, for the test to answer.
class FakeHttpTransport : public HttpTransport {
 public:
  struct Call : HttpCall {
    int64_t id;
    Done done;
    bool isAborted = false;
  };

  int64_t Start(HttpCall call, Done done) override {
    mCalls.push_back({std::move(call), int64_t(mCalls.size() + 1), std::move(done)});
    return mCalls.back().id;
  }
  void Abort(int64_t id) override { mCalls[id - 1].isAborted = true; }

  // Like the real one, it may still answer a call that was aborted at that moment.
  void Answer(size_t index, int statusCode, const std::string& body) {
    Done done = mCalls.at(index).done;
    done({HttpRequestState::FINISHED, statusCode, body, ""});
  }
  void Fail(size_t index, HttpRequestState state) {
    Done done = mCalls.at(index).done;
    done({state, 0, "", "no network"});
  }

  std::vector<Call> mCalls;
};
