#pragma once

#include "model/enumeration.h"
#include "model/named_enum.h"

// Why a call failed.
#define API_ERROR_TYPES(V, T) \
  V(T, NO_CONNECTION, 0)      \
  V(T, AUTH_FAILURE, 1)       \
  V(T, TIMEOUT, 2)            \
  V(T, SERVER, 3)             \
  V(T, PARSE, 4)              \
  V(T, UNKNOWN, 5)            \
  V(T, BAD_REQUEST, 6)        \
  V(T, BAD_GATEWAY, 7)        \
  V(T, NOT_ALLOWED, 8)        \
  V(T, NO_CONTENT, 9)         \
  V(T, WRONG_URL, 10)
NAMED_ENUM(ApiErrorType, API_ERROR_TYPES)

enum class HttpMethodType : int { GET = 0, POST = 1, PUT = 2, DELETE = 3 };

// Where a request's fields travel: in the address, or as the body, whichever form that is called.
enum class ParameterType : int { QUERY_STRING = 0, RAW = 1, FORM_DATA = 2, X_WWW_FORM_URL_ENCODED = 3 };

#define CONTENT_TYPES(V, T)                                                     \
  V(T, TEXT_PLAIN, "text/plain")                                                \
  V(T, APPLICATION_JSON, "application/json")                                    \
  V(T, APPLICATION_X_WWW_FORM_URL_ENCODED, "application/x-www-form-urlencoded") \
  V(T, MULTIPART_FORM_DATA, "multipart/form-data")

struct ContentType {
  ENUMERATION(ContentType, CONTENT_TYPES)
  const char* mValue;

  std::string GetValue() const { return mValue; }
};
ENUMERATION_ROWS(ContentType, CONTENT_TYPES)

// How an HTTP call ended. FINISHED means that an answer came, whatever its status.
enum class HttpRequestState : int { FINISHED, ERROR, ABORTED, CONNECTION_TIMED_OUT, TIMED_OUT };
