#include <bit>
#include <cstring>
#include <stdexcept>

#include "model/value_type.h"

static_assert(std::endian::native == std::endian::little, "numbers travel as they lie in memory");

namespace {

constexpr int DEEPEST_RECORD = 100;

[[noreturn]] void RefuseField(const RecordType& type, const Field& field) {
  throw std::logic_error(std::string(type.name) + "." + std::string(field.name) + " has no binary form");
}

// The bytes of a value that travels as it lies in memory; 0 for all others.
size_t PlainSize(Kind kind) {
  switch (kind) {
    case Kind::BOOL:
    case Kind::INT8:
    case Kind::UINT8:
      return 1;
    case Kind::INT16:
    case Kind::UINT16:
      return 2;
    case Kind::INT32:
    case Kind::UINT32:
    case Kind::FLOAT:
      return 4;
    default:
      return 0;
  }
}

bool IsList(const ValueType& type, Kind item) { return type.kind == Kind::LIST && type.item->kind == item; }

class ByteWriter {
 public:
  void WriteRecord(const Record& record) {
    const RecordType& type = record.Type();
    for (const Field& field : type.fields) {
      const char* value = reinterpret_cast<const char*>(&record) + field.offset;
      if (size_t size = PlainSize(field.type->kind)) {
        mOut.append(value, size);
      } else if (field.type->kind == Kind::REF) {
        WriteNested(value, *field.type);
      } else if (IsList(*field.type, Kind::REF)) {
        WriteSized([&] {
          ValueType::Items items = field.type->items(value);
          for (size_t i = 0; i < items.count; i++)
            WriteNested(items.first + i * field.type->size, *field.type->item);
        });
      } else if (IsList(*field.type, Kind::INT32)) {
        ValueType::Items items = field.type->items(value);
        WriteSized([&] { mOut.append(reinterpret_cast<const char*>(items.first), 4 * items.count); });
      } else {
        RefuseField(type, field);
      }
    }
  }

  std::string Take() { return std::move(mOut); }

 private:
  // The number of bytes that `write` adds, and then these.
  template <class Write>
  void WriteSized(Write write) {
    size_t start = mOut.size();
    mOut.append(4, '\0');
    write();
    uint32_t size = uint32_t(mOut.size() - start - 4);
    std::memcpy(mOut.data() + start, &size, 4);
  }

  void WriteNested(const void* ref, const ValueType& type) {
    WriteSized([&] {
      if (const Record* record = type.get(ref)) WriteRecord(*record);
    });
  }

  std::string mOut;
};

class ByteReader {
 public:
  // Bytes behind the last field are ignored: a newer server may have added some.
  static bool ReadRecord(std::string_view bytes, Record& record, int depth = 0) {
    if (depth > DEEPEST_RECORD) return false;
    const RecordType& type = record.Type();
    for (const Field& field : type.fields) {
      char* value = reinterpret_cast<char*>(&record) + field.offset;
      std::string_view part;
      if (size_t size = PlainSize(field.type->kind)) {
        if (!Take(bytes, size, part)) return false;
        std::memcpy(value, part.data(), size);
        if (field.type->kind == Kind::BOOL) *value = part[0] != 0;
        continue;
      }
      if (!TakeSized(bytes, part)) return false;
      if (field.type->kind == Kind::REF) {
        if (!ReadNested(part, value, *field.type, depth)) return false;
      } else if (IsList(*field.type, Kind::REF)) {
        field.type->clear(value, false);
        while (!part.empty()) {
          std::string_view item;
          if (!TakeSized(part, item) || !ReadNested(item, field.type->add(value), *field.type->item, depth))
            return false;
        }
      } else if (IsList(*field.type, Kind::INT32)) {
        field.type->clear(value, false);
        for (std::string_view item; !part.empty();) {
          if (!Take(part, 4, item)) return false;
          std::memcpy(field.type->add(value), item.data(), 4);
        }
      } else {
        RefuseField(type, field);
      }
    }
    return true;
  }

 private:
  static bool Take(std::string_view& bytes, size_t size, std::string_view& part) {
    if (bytes.size() < size) return false;
    part = bytes.substr(0, size);
    bytes.remove_prefix(size);
    return true;
  }

  static bool TakeSized(std::string_view& bytes, std::string_view& part) {
    uint32_t size;
    if (!Take(bytes, 4, part)) return false;
    std::memcpy(&size, part.data(), 4);
    return Take(bytes, size, part);
  }

  // No bytes are no record.
  static bool ReadNested(std::string_view bytes, void* ref, const ValueType& type, int depth) {
    return bytes.empty() || ReadRecord(bytes, *type.make(ref), depth + 1);
  }
};

}  // namespace

std::string ToBytes(const Record& record) {
  ByteWriter writer;
  writer.WriteRecord(record);
  return writer.Take();
}

Ref<Record> FromBytes(std::string_view bytes, const RecordType& type) {
  Ref<Record> record = type.make();
  return ByteReader::ReadRecord(bytes, *record) ? record : nullptr;
}
