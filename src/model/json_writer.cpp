/*
 * Turns a Record, or a value described by a ValueType, into JSON text. JsonWriter walks the value
 * by its type: WriteValue picks the form for a kind and calls on for what lies inside, while all
 * bytes go into one Buffer. A Path on the stack remembers the records that are open, so that a
 * member, list item or map value that refers back to one of them is left out instead of followed
 * without end. Members and items leave a comma, which Close takes back. A writer makes one text,
 * and Take comes last.
 */
#include <cmath>
#include <cstring>

#include "model/value_type.h"

namespace {

// Grows in big steps and is cut to length at the end, so that writing a value is little more than copying it.
class Buffer {
 public:
  // The place for the next `size` bytes; Advance says where those that were used end.
  char* Reserve(size_t size) {
    // At the start both pointers are equal, so the first byte written makes the buffer grow.
    if (size_t(mEnd - mAt) < size) Grow(size);
    return mAt;
  }
  // The end must lie within what the last Reserve gave, with no other Reserve in between, since
  // growing may move the text.
  void Advance(char* end) { mAt = end; }

  void Add(char c) {
    *Reserve(1) = c;
    mAt++;
  }
  void Add(std::string_view text) {
    std::memcpy(Reserve(text.size()), text.data(), text.size());
    mAt += text.size();
  }
  void DropLast() { mAt--; }
  // Needs at least one byte written; for Close the opening bracket sees to that.
  char Last() const { return mAt[-1]; }

  std::string Take() {
    // Afterwards mAt and mEnd still point at the old place, so nothing more may be written.
    mText.resize(size_t(mAt - mText.data()));
    return std::move(mText);
  }

 private:
  void Grow(size_t size) {
    // The resize may move the text, so the position is kept as an offset and both pointers are
    // made anew. An empty buffer asked for 1 byte grows to 0 + 1 + 256 = 257.
    size_t used = size_t(mAt - mText.data());
    mText.resize(2 * mText.size() + size + 256);
    mAt = mText.data() + used;
    mEnd = mText.data() + mText.size();
  }

  std::string mText;
  char* mAt = mText.data();
  char* mEnd = mAt;
};

// The records from the outermost to the one being written.
struct Path {
  const Record* record;
  const Path* outer;

  // Compares addresses, not contents. A record that appears twice side by side is written twice,
  // because the path holds just those that enclose the current one.
  static bool Holds(const Path* path, const Record* record) {
    for (; path; path = path->outer) {
      if (path->record == record) return true;
    }
    return false;
  }
};

class JsonWriter {
 public:
  explicit JsonWriter(bool keepNulls) : mKeepNulls(keepNulls) {}

  void WriteRecord(const Record& record, const Path* outer) {
    // Lives in this call's frame, which outlasts the nested writes that point to it.
    Path path{&record, outer};
    mOut.Add('{');
    for (const Field& field : record.Type().fields) {
      WriteMember(field.name, reinterpret_cast<const char*>(&record) + field.offset, *field.type, &path);
    }
    Close('}');
  }

  void WriteValue(const void* value, const ValueType& type, const Path* path) {
    switch (type.kind) {
      case Kind::BOOL:
        return mOut.Add(As<bool>(value) ? "true" : "false");
      case Kind::INT8:
        return WriteNumber(As<int8_t>(value));
      case Kind::UINT8:
        return WriteNumber(As<uint8_t>(value));
      case Kind::INT16:
        return WriteNumber(As<int16_t>(value));
      case Kind::UINT16:
        return WriteNumber(As<uint16_t>(value));
      case Kind::INT32:
        return WriteNumber(As<int32_t>(value));
      case Kind::UINT32:
        return WriteNumber(As<uint32_t>(value));
      case Kind::INT64:
        return WriteNumber(As<int64_t>(value));
      case Kind::FLOAT:
        return WriteNumber(As<float>(value));
      case Kind::DOUBLE:
        return WriteNumber(As<double>(value));
      case Kind::TEXT:
        return As<Text>(value).IsNull() ? mOut.Add("null") : WriteText(As<Text>(value));
      case Kind::PIVOT: {
        mOut.Add(R"({"x":)");
        WriteNumber(As<Pivot>(value).x);
        mOut.Add(R"(,"y":)");
        WriteNumber(As<Pivot>(value).y);
        return mOut.Add('}');
      }
      // Doesn't look for loops itself: WriteMember, WriteList and WriteMap do so before they call,
      // while the name or key can still be left out too.
      case Kind::REF: {
        const Record* record = type.get(value);
        return record ? WriteRecord(*record, path) : mOut.Add("null");
      }
      // Read through the same items as a list, with a count of 0 when it is empty.
      case Kind::OPTIONAL: {
        ValueType::Items items = type.items(value);
        return items.count ? WriteValue(items.first, *type.item, path) : mOut.Add("null");
      }
      case Kind::LIST:
        return WriteList(type.items(value), type, path);
      case Kind::MAP:
        return WriteMap(value, type, path);
    }
  }

  std::string Take() { return mOut.Take(); }

 private:
  template <class T>
  static const T& As(const void* value) {
    return *static_cast<const T*>(value);
  }

  static bool IsNull(const void* value, const ValueType& type) {
    switch (type.kind) {
      case Kind::TEXT:
        return As<Text>(value).IsNull();
      case Kind::REF:
        return !type.get(value);
      case Kind::OPTIONAL:
      case Kind::LIST:
      case Kind::MAP:
        return type.items(value).isNull;
      default:
        return false;
    }
  }

  static bool IsLoop(const void* value, const ValueType& type, const Path* path) {
    return type.kind == Kind::REF && Path::Holds(path, type.get(value));
  }

  void WriteMember(std::string_view name, const void* value, const ValueType& type, const Path* path) {
    // Relies on the order of Kind: a kind for which IsNull or IsLoop can be true must not stand
    // before TEXT. Loops are left out even when nulls are kept.
    if (type.kind >= Kind::TEXT && ((!mKeepNulls && IsNull(value, type)) || IsLoop(value, type, path)))
      return;
    // The 3 are two quotes and the colon. The name is copied as it is, so it must hold nothing
    // that needs an escape.
    char* at = mOut.Reserve(name.size() + 3);
    *at++ = '"';
    std::memcpy(at, name.data(), name.size());
    at += name.size();
    *at++ = '"';
    *at++ = ':';
    mOut.Advance(at);
    WriteValue(value, type, path);
    mOut.Add(',');
  }

  // Every member and item leaves a comma behind it.
  void Close(char bracket) {
    // So {"a":1, becomes {"a":1}, while an empty object or list ends in its opening bracket and
    // loses nothing.
    if (mOut.Last() == ',') mOut.DropLast();
    mOut.Add(bracket);
  }

  void WriteList(ValueType::Items items, const ValueType& type, const Path* path) {
    if (items.isNull) return mOut.Add("null");
    mOut.Add('[');
    for (size_t i = 0; i < items.count; i++) {
      const std::byte* item = items.first + i * type.size;
      // A null item is still written as null, whatever mKeepNulls says. A skipped loop moves the
      // later items up one place.
      if (IsLoop(item, *type.item, path)) continue;
      WriteValue(item, *type.item, path);
      mOut.Add(',');
    }
    Close(']');
  }

  void WriteMap(const void* map, const ValueType& type, const Path* path) {
    if (type.items(map).isNull) return mOut.Add("null");
    // The callback captures nothing, so what it needs travels through this struct.
    struct Context {
      JsonWriter* writer;
      const ValueType* item;
      const Path* path;
    } context{this, type.item, path};
    mOut.Add('{');
    type.visit(
        map,
        [](void* data, std::string_view key, const void* value) {
          auto& [writer, item, path] = *static_cast<Context*>(data);
          if ((!writer->mKeepNulls && IsNull(value, *item)) || IsLoop(value, *item, path)) return;
          writer->WriteText(key);
          writer->mOut.Add(':');
          writer->WriteValue(value, *item, path);
          writer->mOut.Add(',');
        },
        &context);
    Close('}');
  }

  // Floats in the shortest form that reads back as the same number.
  template <class T>
  void WriteNumber(T number) {
    if constexpr (std::is_floating_point_v<T>) {
      if (!std::isfinite(number)) return mOut.Add("null");  // JSON has no word for it
    }
    // The longest double takes 24 characters, as in -2.2250738585072014e-308, so 32 always
    // suffice. The number keeps its own type: 0.1f gives 0.1, but widened to double it would give
    // 0.10000000149011612.
    char* at = mOut.Reserve(32);
    mOut.Advance(std::to_chars(at, at + 32, number).ptr);
  }

  void WriteText(std::string_view text) {
    char* at = mOut.Reserve(6 * text.size() + 2);
    *at++ = '"';
    for (char c : text) {
      // Without the cast, bytes of UTF-8 from 0x80 up would be negative where char is signed, and
      // be escaped.
      if (uint8_t(c) >= 0x20 && c != '"' && c != '\\') {
        *at++ = c;
      } else {
        at = WriteEscape(at, c);
      }
    }
    *at++ = '"';
    mOut.Advance(at);
  }

  static char* WriteEscape(char* at, char c) {
    static constexpr std::string_view PLAIN = "\"\\\b\f\n\r\t", LETTERS = "\"\\bfnrt",
                                      DIGITS = "0123456789abcdef";
    *at++ = '\\';
    size_t index = PLAIN.find(c);
    if (index != std::string_view::npos) {
      *at++ = LETTERS[index];
      return at;
    }
    for (char digit : {'u', '0', '0', DIGITS[uint8_t(c) >> 4], DIGITS[c & 15]}) *at++ = digit;
    return at;
  }

  Buffer mOut;
  bool mKeepNulls;
};

}  // namespace

std::string ToJson(const Record& record, bool keepNulls) {
  JsonWriter writer(keepNulls);
  writer.WriteRecord(record, nullptr);
  return writer.Take();
}

std::string WriteJson(const void* value, const ValueType& type, bool keepNulls) {
  JsonWriter writer(keepNulls);
  // No record is open yet, hence no path. A null value gives the text null even without keepNulls.
  writer.WriteValue(value, type, nullptr);
  return writer.Take();
}
