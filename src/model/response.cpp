#include "model/response.h"

#include "model/hooks.h"
#include "model/record_table.h"

RECORD_TABLE(BaseResponse)

namespace {

ApiErrorType ErrorTypeOf(int statusCode) {
  switch (statusCode) {
    case 0:
      return ApiErrorType::NO_CONNECTION;
    case 400:
      return ApiErrorType::BAD_REQUEST;
    case 401:
    case 403:
      return ApiErrorType::AUTH_FAILURE;
    case 405:
      return ApiErrorType::NOT_ALLOWED;
    case 406:
      return ApiErrorType::NO_CONTENT;
    case 408:
      return ApiErrorType::TIMEOUT;
    case 500:
      return ApiErrorType::SERVER;
    case 502:
      return ApiErrorType::BAD_GATEWAY;
    default:  // 200 too
      return ApiErrorType::UNKNOWN;
  }
}

}  // namespace

void ApiResponse::SetStatusCode(int statusCode) {
  mStatusCode = statusCode;
  mApiErrorType = ErrorTypeOf(statusCode);
}

// A request without an address was never sent.
bool ApiResponse::IsOutcomeKnown() const {
  const bool isAnswered = mStatusCode != 0 && mStatusCode != 408 && mStatusCode < 500;
  return isAnswered || mIsUndone || mApiErrorType == ApiErrorType::WRONG_URL;
}

void ApiResponse::SetHttpRequestState(HttpRequestState state) {
  switch (state) {
    case HttpRequestState::ERROR:
    case HttpRequestState::CONNECTION_TIMED_OUT:
      mApiErrorType = ApiErrorType::NO_CONNECTION;
      break;
    case HttpRequestState::TIMED_OUT:
      mApiErrorType = ApiErrorType::TIMEOUT;
      break;
    default:
      mApiErrorType = ApiErrorType::UNKNOWN;
  }
}

Text BaseResponse::GetErrorMessage() const {
  switch (GetApiErrorType()) {
    case ApiErrorType::NO_CONNECTION:
      return GetText("API_ERROR_MESSAGE_NO_CONNECTION");
    case ApiErrorType::AUTH_FAILURE:
      return GetText("API_ERROR_MESSAGE_AUTH_FAILURE");
    case ApiErrorType::TIMEOUT:
      return GetText("API_ERROR_MESSAGE_TIMEOUT");
    case ApiErrorType::BAD_GATEWAY:
      return GetText("API_ERROR_MESSAGE_BAD_GATEWAY");
    case ApiErrorType::WRONG_URL:
      return GetText("API_ERROR_MESSAGE_WRONG_URL");
    case ApiErrorType::SERVER:
    case ApiErrorType::BAD_REQUEST:
    case ApiErrorType::NOT_ALLOWED:
      if (!message.empty()) return message;
      break;
    default:
      break;
  }
  return GetText("API_ERROR_MESSAGE_UNKNOWN");
}
