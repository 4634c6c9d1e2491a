#pragma once

#include "model/record_table.h"
#include "model/request.h"

// REQUEST_TABLE(CLUB_REQUESTS, GetClubRequest, ...) is RECORD_TABLE for requests, and names their list: see
// request_catalogue.h. The file includes the headers of their answers.
#define REQUEST_TABLE_OF(Request_) \
  RECORD_TABLE_OF(Request_)        \
  const RecordType& Request_::GetResponseClassType() const { return Response::sType; }
#define REQUEST_TYPE_OF(Request_) &Request_::sType,

#define REQUEST_TABLE(NAME, ...)                                                                \
  FOR_EACH(REQUEST_TABLE_OF, __VA_ARGS__)                                                       \
  static constexpr const RecordType* NAME##_TYPES[] = {FOR_EACH(REQUEST_TYPE_OF, __VA_ARGS__)}; \
  constinit const std::span<const RecordType* const> NAME{NAME##_TYPES};
