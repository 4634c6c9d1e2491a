#include "model/record.h"

Ref<Record> CloneRecord(const Record& record) { return FromJson(ToJson(record), record.Type()); }

bool EqualsJson(const Record& record, const Record& other) {
  return ToJson(record, true) == ToJson(other, true);
}
