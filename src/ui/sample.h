#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/node.h"

// What `./play --template NAME` shows. A screen's samples stand beside its class, in a file samples.cpp, and enter by
// being declared:
//
//   const Sample SAMPLES[] = {
//       {"Toast", [](Node& screen) { ... }},                   // fills the template of that name, opened alone
//       {"VersusDialogAll", [] { VersusDialog::Show(...); }},  // opens its screen by itself
//   };
//
// A template without a sample is shown as it is.
class Sample {
 public:
  Sample(const std::string& name, const std::function<void(Node& screen)>& fill);
  Sample(const std::string& name, const std::function<void()>& open);

  // Onto the running activity. Throws when there is neither a sample nor a template of that name.
  static void Show(const std::string& name);
  static std::vector<std::string> GetNames();
};

// What the functions that fill screens need.
template <class T>
T& GetPart(Node& node, const char* path) {
  Node* found = node.FindBelow(path);
  T* component = found ? found->GetComponent<T>() : nullptr;
  if (!component) throw std::runtime_error(node.GetPath() + " has no " + path);
  return *component;
}
