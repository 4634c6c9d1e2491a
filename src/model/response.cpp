#include "model/response.h"

#include "model/record_table.h"

RECORD_TABLE(BaseResponse)
