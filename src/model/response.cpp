#include "model/response.h"

#include "model/api_types.h"
#include "model/hooks.h"
#include "model/record_table.h"

RECORD_TABLE(BaseResponse)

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
