#pragma once

#include "model/record_table.h"
#include "model/request.h"

// RECORD_TABLE for requests. The file includes the headers of their answers.
#define REQUEST_TABLE_OF(Request_) \
  RECORD_TABLE_OF(Request_)        \
  const RecordType& Request_::GetResponseClassType() const { return Response::sType; }

#define REQUEST_TABLE(...) FOR_EACH(REQUEST_TABLE_OF, __VA_ARGS__)
