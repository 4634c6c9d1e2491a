#include "model/request.h"

#include <stdexcept>

void ApiRequest::AddPathParameter(const std::string& key, const std::string& value) {
  if (!mPathParameters.emplace(key, value).second)
    throw std::invalid_argument("path parameter given twice: " + key);
}
