#pragma once

#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The values that records are made of besides numbers, bools and enumerations. The wire tells "nothing there"
// from "there, but empty", so texts, lists and maps can be null. They are null until they are given a value,
// `= {}` makes them null again, and clear() makes them empty. Everything else treats null as empty.

// The default of a list or map that is there from the start: FIELD(List<int>, pings, EMPTY).
inline constexpr struct Empty {
} EMPTY;

// A record that many may hold.
template <class T>
using Ref = std::shared_ptr<T>;

class Text : public std::string {
 public:
  Text() = default;
  Text(const char* text) : std::string(text ? text : ""), mIsMade(text != nullptr) {}
  Text(std::string text) : std::string(std::move(text)), mIsMade(true) {}
  Text(std::string_view text) : std::string(text), mIsMade(true) {}

  bool IsNull() const { return !mIsMade && empty(); }
  void clear() {
    std::string::clear();
    mIsMade = true;
  }

 private:
  bool mIsMade = false;
};

template <class T>
class List : public std::vector<T> {
  using Base = std::vector<T>;

 public:
  using Base::Base;
  List() : mIsMade(false) {}
  List(Empty) {}
  List(Base items) : Base(std::move(items)) {}
  List(const List& other) : Base(other), mIsMade(!other.IsNull()) {}
  List(List&&) = default;
  List& operator=(const List& other) { return *this = List(other); }
  List& operator=(List&&) = default;

  // A list that has held anything stays a list when its last item goes.
  bool IsNull() const { return !mIsMade && Base::capacity() == 0; }
  void clear() {
    Base::clear();
    mIsMade = true;
  }

 private:
  bool mIsMade = true;
};

template <class Key, class Value>
class Map : public std::map<Key, Value> {
  using Base = std::map<Key, Value>;

 public:
  using Base::Base;
  Map() : mIsMade(false) {}
  Map(Empty) {}

  bool IsNull() const { return !mIsMade && Base::empty(); }
  void clear() {
    Base::clear();
    mIsMade = true;
  }

 private:
  bool mIsMade = true;
};

// Where a part of a design sits, as an offset from its centre.
struct Pivot {
  float x = 0;
  float y = 0;
  bool operator==(const Pivot&) const = default;
};
