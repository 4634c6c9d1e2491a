#pragma once

#include <chrono>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "api/api_cache_manager.h"
#include "core/controller/listener_list.h"
#include "core/device/http_transport.h"
#include "model/request.h"
#include "model/response.h"

class ApiListener {
 public:
  virtual void OnApiRequestSend(ApiMethodType methodType, const Ref<ApiRequest>& request) {}
  virtual void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                                    bool isSuccess) {}
};

// The REST client. Controllers don't call it to send: their SendApiRequest goes through the application,
// which is its one listener (see app/base_app.h).
//
// The road of a request:
//   1. Send puts it on the list of those under way. Its listeners hear OnApiRequestSend.
//   2. A fresh answer in the cache ends the road, if the request asks for that.
//   3. Its record becomes JSON, is enciphered and goes out as a POST, with the headers of that moment.
//   4. The answer is deciphered and read into the request's class, on the transport's thread.
//   5. Without an answer steps 1 to 3 are done again, once in a request's life; then a failure is made up.
//   6. On the main thread the request leaves the list, and the listeners hear OnApiResponseReceive.
// Whoever cancels a request takes it off the list: each step looks there first, so nothing more is heard of
// it.
class ApiManager {
 public:
  static ApiManager* GetInstance();
  explicit ApiManager(std::unique_ptr<HttpTransport> transport);
  // For tests. What was under way ends with the last one.
  void SetTransport(std::unique_ptr<HttpTransport> transport) {
    CancelAll();
    mTransport = std::move(transport);
  }

  // Sent with every request. From any thread.
  void AddDefaultHeader(const std::string& key, const std::string& value);
  void RemoveDefaultHeader(const std::string& key);
  void SetAuthorizationToken(const Text& token);  // null when the user signs out
  Text GetAuthorizationToken();
  void SetLanguageISOCode(const Text& isoCode);

  void AddListener(ApiListener& listener) { mListeners.Add(listener); }
  void RemoveListener(ApiListener& listener) { mListeners.Remove(listener); }

  void Send(const Ref<ApiRequest>& request);
  // For the last word of a game that ends: returns when the server has answered, whatever that is, or patience is over.
  void SendFarewell(const ApiRequest& request, std::chrono::milliseconds patience);
  void Cancel(const Ref<ApiRequest>& request);
  void Cancel(ApiMethodType apiMethodType);
  void CancelAll();
  bool IsWaiting();                                  // for any answer
  std::vector<Ref<ApiRequest>> GetActiveRequests();  // those without an answer, the oldest first

 private:
  struct ActiveRequest {
    int64_t id;
    Ref<ApiRequest> request;
    int64_t call = 0;  // the transport's number, while it has the request
  };

  void SendInternal(const ActiveRequest& active);
  HttpCall PrepareCall(const ApiRequest& request, const std::string& url);
  void StartCall(const ActiveRequest& active, const std::string& url);
  void HandleAnswer(const ActiveRequest& active, const HttpAnswer& answer);
  void HandleReceivedResponse(const ActiveRequest& active, const HttpAnswer& answer);
  void HandleCachedResponse(const ActiveRequest& active, const Ref<ApiResponse>& response);
  void HandleConnectionError(const ActiveRequest& active, const HttpAnswer* answer);
  void HandleParseError(const ActiveRequest& active, int statusCode, const std::string& text);
  void Report(const ActiveRequest& active, const Ref<ApiResponse>& response);

  std::map<std::string, std::string> GetHeaders(const ApiRequest& request);
  std::list<ActiveRequest>::iterator Find(int64_t id);  // under the lock
  bool IsActive(int64_t id);
  template <class F>
  void CancelWhere(F&& isMeant);

  ListenerList<ApiListener> mListeners;  // on the main thread only
  ApiCacheManager mApiCacheManager;
  std::mutex mLock;
  std::map<std::string, std::string> mHeaders;  // these three under the lock
  std::list<ActiveRequest> mActiveRequests;
  int64_t mLastId = 0;
  std::unique_ptr<HttpTransport> mTransport;  // last, so that its thread ends before what it uses
};

// Where a request goes, with its parameters; empty while the API's address is unknown.
std::string GetUrl(const ApiRequest& request);
