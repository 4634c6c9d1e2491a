#include <cmath>
#include <cstring>
#include <limits>

#include "common/from_chars.h"
#include "model/hooks.h"
#include "model/value_type.h"

namespace {

// No honest text comes near it; a hostile one would otherwise exhaust the stack.
constexpr int DEEPEST_JSON = 100;

// Reads a text straight into a record. The first fault ends the reading: every method that can fail returns
// false then.
class JsonReader {
 public:
  explicit JsonReader(std::string_view json) : mBegin(json.data()), mAt(mBegin), mEnd(mBegin + json.size()) {}

  bool IsBlank() {
    SkipSpace();
    return mAt == mEnd;
  }

  bool IsNull() {
    SkipSpace();
    return TakeWord("null");
  }

  bool ReadAll(void* value, const ValueType& type) { return ReadValue(value, type) && ReadEnd(); }
  bool ReadAll(Record& record) { return ReadRecord(record) && ReadEnd(); }

  bool ReadEnd() { return IsBlank() || Fail("the end of the text"); }

  // What was expected, where, and in which field; never what stood there, which may be a secret.
  std::string Fault() const {
    std::string where =
        mFaultyField ? std::string(mFaultyRecord->name) + "." + std::string(mFaultyField->name) + ": " : "";
    return where + mExpected + " expected at " + std::to_string(mAt - mBegin);
  }

 private:
  bool Fail(const char* expected) {
    if (!mExpected) mExpected = expected;
    return false;
  }

  char Peek() const { return mAt < mEnd ? *mAt : '\0'; }

  void SkipSpace() {
    while (mAt < mEnd && (*mAt == ' ' || *mAt == '\n' || *mAt == '\r' || *mAt == '\t')) mAt++;
  }

  bool Take(char c) {
    SkipSpace();
    if (Peek() != c) return false;
    mAt++;
    return true;
  }

  bool TakeWord(std::string_view word) {
    if (size_t(mEnd - mAt) < word.size() || std::memcmp(mAt, word.data(), word.size()) != 0) return false;
    mAt += word.size();
    return true;
  }

  // Calls readMember(key) for each member of an object, with the cursor before the value.
  template <class ReadMember>
  bool ReadObject(ReadMember readMember) {
    if (!Take('{')) return Fail("an object");
    if (Take('}')) return true;
    if (++mDepth > DEEPEST_JSON) return Fail("less depth");
    do {
      std::string_view key;
      SkipSpace();
      if (!ReadString(key)) return false;
      if (!Take(':')) return Fail("a colon");
      if (!readMember(key)) return false;
    } while (Take(','));
    mDepth--;
    return Take('}') || Fail("a comma or the object's end");
  }

  template <class ReadItem>
  bool ReadArray(ReadItem readItem) {
    if (!Take('[')) return Fail("a list");
    if (Take(']')) return true;
    if (++mDepth > DEEPEST_JSON) return Fail("less depth");
    do {
      if (!readItem()) return false;
    } while (Take(','));
    mDepth--;
    return Take(']') || Fail("a comma or the list's end");
  }

  bool ReadRecord(Record& record) {
    const RecordType& type = record.Type();
    const Field* fields = type.fields.data();
    size_t count = type.fields.size(), next = 0;
    return ReadObject([&](std::string_view key) {
      // Most texts name the fields in their order: the search starts behind the last one found.
      size_t index = next;
      for (size_t tries = 0; tries < count; tries++, index++) {
        if (index == count) index = 0;
        if (fields[index].name != key) continue;
        next = index + 1 == count ? 0 : index + 1;
        if (ReadValue(reinterpret_cast<char*>(&record) + fields[index].offset, *fields[index].type))
          return true;
        if (!mFaultyField) mFaultyField = &fields[index], mFaultyRecord = &type;
        return false;
      }
      return SkipValue();
    });
  }

  bool ReadValue(void* value, const ValueType& type) {
    SkipSpace();
    if (Peek() == 'n') {
      if (!TakeWord("null")) return Fail("a value");
      // Numbers and bools can't be null and keep their default.
      if (type.kind == Kind::TEXT) *static_cast<Text*>(value) = {};
      if (type.clear) type.clear(value, true);
      return true;
    }
    switch (type.kind) {
      case Kind::BOOL:
        return ReadBool(*static_cast<bool*>(value));
      case Kind::INT8:
        return ReadInt<int8_t>(value);
      case Kind::UINT8:
        return ReadInt<uint8_t>(value);
      case Kind::INT16:
        return ReadInt<int16_t>(value);
      case Kind::UINT16:
        return ReadInt<uint16_t>(value);
      case Kind::INT32:
        return ReadInt<int32_t>(value);
      case Kind::UINT32:
        return ReadInt<uint32_t>(value);
      case Kind::INT64:
        return ReadInt<int64_t>(value);
      case Kind::FLOAT:
        return ReadFloat<float>(value);
      case Kind::DOUBLE:
        return ReadFloat<double>(value);
      case Kind::TEXT:
        return ReadText(*static_cast<Text*>(value));
      case Kind::PIVOT: {
        Pivot& pivot = *static_cast<Pivot*>(value);
        return ReadObject([&](std::string_view key) {
          if (key != "x" && key != "y") return SkipValue();
          SkipSpace();
          return ReadFloat<float>(key == "x" ? &pivot.x : &pivot.y);
        });
      }
      case Kind::REF:
        return ReadRecord(*type.make(value));
      case Kind::OPTIONAL:
        return ReadValue(type.add(value), *type.item);
      case Kind::LIST: {
        type.clear(value, false);
        return ReadArray([&] {
          // A null among the records of a list is left out: code that walks a list relies on each being
          // there, also in what other players send.
          SkipSpace();
          if (type.item->kind == Kind::REF && TakeWord("null")) return true;
          return ReadValue(type.add(value), *type.item);
        });
      }
      case Kind::MAP: {
        type.clear(value, false);
        return ReadObject([&](std::string_view key) {
          void* item = type.addKey(value, key);
          return item ? ReadValue(item, *type.item) : Fail("another key");
        });
      }
    }
    return false;
  }

  // Values that no field asks for must still be JSON.
  bool SkipValue() {
    SkipSpace();
    std::string_view text;
    switch (Peek()) {
      case '{':
        return ReadObject([&](std::string_view) { return SkipValue(); });
      case '[':
        return ReadArray([&] { return SkipValue(); });
      case '"':
        return ReadString(text);
      case 't':
        return TakeWord("true") || Fail("a value");
      case 'f':
        return TakeWord("false") || Fail("a value");
      case 'n':
        return TakeWord("null") || Fail("a value");
      default:
        return ReadNumber(text);
    }
  }

  bool ReadBool(bool& value) {
    if (TakeWord("true")) return value = true;
    if (TakeWord("false")) return value = false, true;
    return Fail("true or false");
  }

  // A number's text, in JSON's own spelling: no plus, no leading zeros, digits on both sides of a point.
  bool ReadNumber(std::string_view& text) {
    const char* start = mAt;
    if (Peek() == '-') mAt++;
    bool isNumber = Peek() == '0' ? bool(++mAt) : SkipDigits();
    if (isNumber && Peek() == '.') mAt++, isNumber = SkipDigits();
    if (isNumber && (Peek() == 'e' || Peek() == 'E')) {
      mAt++;
      if (Peek() == '+' || Peek() == '-') mAt++;
      isNumber = SkipDigits();
    }
    text = {start, size_t(mAt - start)};
    return isNumber || Fail("a number");
  }

  bool SkipDigits() {
    const char* start = mAt;
    while (mAt < mEnd && *mAt >= '0' && *mAt <= '9') mAt++;
    return mAt > start;
  }

  template <class T>
  bool ReadInt(void* value) {
    std::string_view text;
    if (!ReadNumber(text)) return false;
    const char* end = text.data() + text.size();
    T number;
    auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end) {
      // 5.0 and 1e3 are whole numbers too.
      double wide = std::numeric_limits<double>::infinity();
      FromChars(text.data(), end, wide);
      double limit = std::ldexp(1.0, std::numeric_limits<T>::digits);
      if (!(wide < limit && wide >= (std::is_signed_v<T> ? -limit : 0))) return Fail("a smaller number");
      number = T(wide);
      if (double(number) != wide) return Fail("a whole number");
    }
    *static_cast<T*>(value) = number;
    return true;
  }

  template <class T>
  bool ReadFloat(void* value) {
    std::string_view text;
    if (!ReadNumber(text)) return false;
    T& number = *static_cast<T*>(value);
    auto [stop, error] = FromChars(text.data(), text.data() + text.size(), number);
    if (error == std::errc()) return true;
    if (!IsNearZero(text)) return Fail("a smaller number");
    number = 0;
    return true;
  }

  // Of a number that is out of range: whether it is too near to zero rather than too far from it.
  static bool IsNearZero(std::string_view text) {
    size_t exponent = text.find_first_of("eE");
    if (exponent != text.npos) return text[exponent + 1] == '-';
    return text.starts_with("0.") || text.starts_with("-0.");
  }

  bool ReadText(Text& value) {
    std::string_view text;
    if (!ReadString(text)) return false;
    value.clear();
    value.append(text);
    return true;
  }

  // The text between two quotes. Without escapes, as most are, it is a piece of the input, else it lies in
  // mUnescaped until the next one is read.
  bool ReadString(std::string_view& text) {
    if (Peek() != '"') return Fail("a text");
    const char* start = ++mAt;
    while (mAt < mEnd && *mAt != '"' && *mAt != '\\' && uint8_t(*mAt) >= 0x20) mAt++;
    text = {start, size_t(mAt - start)};
    if (Peek() == '"') return mAt++, true;
    mUnescaped = text;
    while (mAt < mEnd && uint8_t(*mAt) >= 0x20) {
      char c = *mAt++;
      if (c == '"') return text = mUnescaped, true;
      if (c != '\\') {
        mUnescaped += c;
      } else if (!ReadEscape()) {
        return false;
      }
    }
    return Fail("the text's end");
  }

  bool ReadEscape() {
    static constexpr std::string_view LETTERS = "\"\\/bfnrt", PLAIN = "\"\\/\b\f\n\r\t";
    char letter = Peek();
    size_t index = LETTERS.find(letter);
    if (index != std::string_view::npos) {
      mAt++;
      mUnescaped += PLAIN[index];
      return true;
    }
    uint32_t code;
    if (!ReadUnit(code)) return Fail("an escape");
    if (code >= 0xD800 && code < 0xDC00) {
      const char* next = mAt;
      uint32_t low;
      if (TakeWord("\\") && ReadUnit(low) && low >= 0xDC00 && low < 0xE000) {
        code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
      } else {
        mAt = next;
      }
    }
    if (code >= 0xD800 && code < 0xE000) code = 0xFFFD;  // half a pair is no character
    AddUtf8(code);
    return true;
  }

  // What follows the backslash of \uXXXX.
  bool ReadUnit(uint32_t& code) {
    if (mEnd - mAt < 5 || *mAt != 'u') return false;
    auto [stop, error] = std::from_chars(mAt + 1, mAt + 5, code, 16);
    if (error != std::errc() || stop != mAt + 5) return false;
    mAt += 5;
    return true;
  }

  void AddUtf8(uint32_t code) {
    if (code < 0x80) {
      mUnescaped += char(code);
      return;
    }
    int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    mUnescaped += char((0xFF80 >> more & 0xFF) | code >> (6 * more));
    while (more-- > 0) mUnescaped += char(0x80 | (code >> (6 * more) & 0x3F));
  }

  const char* mBegin;
  const char* mAt;
  const char* mEnd;
  int mDepth = 0;
  std::string mUnescaped;
  const char* mExpected = nullptr;
  const RecordType* mFaultyRecord = nullptr;
  const Field* mFaultyField = nullptr;
};

bool Report(const JsonReader& reader) {
  ModelHooks::sLogError("ObjectExtension.FromJson error: " + reader.Fault());
  return false;
}

}  // namespace

Ref<Record> FromJson(std::string_view json, const RecordType& type) {
  JsonReader reader(json);
  if (reader.IsBlank()) return nullptr;
  if (reader.IsNull()) return reader.ReadEnd() || Report(reader), nullptr;
  Ref<Record> record = type.make();
  return reader.ReadAll(*record) || Report(reader) ? record : nullptr;
}

bool ReadJson(std::string_view json, void* value, const ValueType& type) {
  JsonReader reader(json);
  return !reader.IsBlank() && (reader.ReadAll(value, type) || Report(reader));
}
