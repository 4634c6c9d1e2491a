#pragma once

#include <map>
#include <string>

// The services that exist once. Each enters with a line in its .cpp file, so that those who create them need
// not know their classes.
class Singletons {
 public:
  using Creator = void (*)();

  static bool Add(const char* name, Creator create) { return GetAll().emplace(name, create).second; }
  static std::map<std::string, Creator>& GetAll() {
    static std::map<std::string, Creator> sCreators;
    return sCreators;
  }
};

#define REGISTER_SINGLETON(Class_)                          \
  [[maybe_unused]] static const bool sIsSingleton##Class_ = \
      Singletons::Add(#Class_, [] { Class_::InitSingleton(); })
