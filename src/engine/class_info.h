#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/attribute.h"

class Component;

// What the engine knows of a component class at run time: its name (also the name of its template, its node
// and its log lines), its base, how to make one, what a layout may set on it, and which frame callbacks it
// overrides.
//
// A class enters the table with one line in its .cpp file:
//
//   REGISTER(Image, Graphic).Set("sprite", &Image::SetSpriteName).Set("fill", &Image::SetFillAmount);
//
// Set takes a setter with one parameter or a public field. Needs<Rectangle>() puts a Rectangle on the same
// node first.
class ClassInfo {
 public:
  // What a layout can set on a component.
  struct Attribute {
    std::string name;
    std::function<void(Component&, std::string_view)> set;   // throws LayoutError when the text doesn't fit
    std::function<void(Component&, const Component&)> copy;  // of a field; null for what a setter takes
  };

  const std::string& GetName() const { return mName; }
  const ClassInfo* GetBase() const;
  bool DerivesFrom(const ClassInfo& other) const;
  std::vector<const ClassInfo*> GetNeeds() const;  // its own and its bases'
  std::unique_ptr<Component> Create() const;       // throws for an abstract class
  bool IsAbstract() const { return !mCreate; }
  // Its bases' attributes first, then its own, in the order of registration. Layouts apply them in this
  // order, whatever the order in the file.
  std::vector<const Attribute*> GetAttributes() const;

  // Which callbacks the class or one of its bases overrides, so that a frame visits only those who listen.
  struct Overrides {
    bool fixedStep = false, frameUpdate = false, lateUpdate = false, application = false;
  };
  const Overrides& GetOverrides() const { return mOverrides; }

  static const ClassInfo* ByName(std::string_view name);
  template <class T>
  static ClassInfo& Of();

 private:
  template <class, class>
  friend class Registration;
  static ClassInfo& Get(std::type_index type);
  static void AddName(ClassInfo& info);

  std::string mName;
  std::type_index mBase = typeid(void);
  std::vector<std::type_index> mNeeds;
  std::function<std::unique_ptr<Component>()> mCreate;
  std::vector<Attribute> mAttributes;
  Overrides mOverrides;
};

// The class on which a method was last overridden, read off the method's type.
template <class M>
struct ClassOfMethod;
template <class C, class R, class... A>
struct ClassOfMethod<R (C::*)(A...)> {
  using Type = C;
};
template <auto METHOD>
constexpr bool IS_OVERRIDDEN = !std::is_same_v<typename ClassOfMethod<decltype(METHOD)>::Type, Component>;

template <class T>
ClassInfo& ClassInfo::Of() {
  static ClassInfo& info = [&]() -> ClassInfo& {
    ClassInfo& made = Get(typeid(T));
    if constexpr (!std::is_same_v<T, Component>) {
      if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
        made.mCreate = [] { return std::unique_ptr<Component>(new T()); };
      }
      made.mOverrides = {
          .fixedStep = IS_OVERRIDDEN<&T::FixedStep>,
          .frameUpdate = IS_OVERRIDDEN<&T::FrameUpdate>,
          .lateUpdate = IS_OVERRIDDEN<&T::LateUpdate>,
          .application = IS_OVERRIDDEN<&T::FocusChanged> || IS_OVERRIDDEN<&T::PauseChanged> ||
                         IS_OVERRIDDEN<&T::Quitting>,
      };
    }
    return made;
  }();
  return info;
}

template <class T, class Base>
class Registration {
 public:
  explicit Registration(const char* name) : mInfo(ClassInfo::Of<T>()) {
    mInfo.mName = name;
    if constexpr (!std::is_void_v<Base>) {  // void: Component itself
      static_assert(std::is_base_of_v<Base, T>);
      mInfo.mBase = typeid(Base);
      ClassInfo::Of<Base>();
    }
    ClassInfo::AddName(mInfo);
  }

  template <class C, class R, class V>
  Registration& Set(const char* attribute, R (C::*setter)(V)) {
    return Set(
        attribute, [setter](T& object, const std::remove_cvref_t<V>& value) { (object.*setter)(value); },
        static_cast<std::remove_cvref_t<V>*>(nullptr));
  }
  template <class C, class V>
    requires(!std::is_function_v<V>)
  Registration& Set(const char* attribute, V C::* field) {
    Set(attribute, [field](T& object, const V& value) { object.*field = value; }, static_cast<V*>(nullptr));
    mInfo.mAttributes.back().copy = [field](Component& object, const Component& other) {
      static_cast<T&>(object).*field = static_cast<const T&>(other).*field;
    };
    return *this;
  }
  template <class Needed>
  Registration& Needs() {
    ClassInfo::Of<Needed>();
    mInfo.mNeeds.push_back(typeid(Needed));
    return *this;
  }

 private:
  template <class F, class V>
  Registration& Set(const char* attribute, F apply, V*) {
    mInfo.mAttributes.push_back({attribute,
                                 [apply](Component& object, std::string_view text) {
                                   V value{};
                                   ReadAttribute(text, value);
                                   apply(static_cast<T&>(object), value);
                                 },
                                 nullptr});
    return *this;
  }

  ClassInfo& mInfo;
};

#define REGISTER_JOIN2(a, b) a##b
#define REGISTER_JOIN(a, b) REGISTER_JOIN2(a, b)
#define REGISTER(Class_, Base_) \
  static const auto REGISTER_JOIN(sRegistration, __COUNTER__) = Registration<Class_, Base_>(#Class_)
