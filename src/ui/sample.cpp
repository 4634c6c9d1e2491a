/*
 * Keeps functions that open screens in a map by name; a sample that only fills a template is
 * wrapped into one that opens it first.
 */
#include "ui/sample.h"

#include <map>

#include "core/controller/base_controller.h"
#include "ui/base_activity.h"

namespace {

// Made at its first use, so that samples declared as globals in other source files can enter in
// whatever order those are initialised.
std::map<std::string, std::function<void()>>& GetAll() {
  static std::map<std::string, std::function<void()>> sAll;
  return sAll;
}

Node& OpenTemplate(const std::string& name) {
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  Node* screen = BaseController::CreatePrefab(name, activity.GetScreensParent(), true);
  if (!screen) throw std::runtime_error("there is no template " + name);
  return *screen;
}

}  // namespace

// emplace leaves an entry alone that is there already: of two samples with one name, the first to
// enter stays.
Sample::Sample(const std::string& name, const std::function<void()>& open) { GetAll().emplace(name, open); }

Sample::Sample(const std::string& name, const std::function<void(Node&)>& fill)
    : Sample(name, [=] { fill(OpenTemplate(name)); }) {}

void Sample::Show(const std::string& name) {
  auto sample = GetAll().find(name);
  if (sample == GetAll().end()) {
    OpenTemplate(name);
  } else {
    sample->second();
  }
}

std::vector<std::string> Sample::GetNames() {
  std::vector<std::string> names;
  for (const auto& [name, open] : GetAll()) names.push_back(name);
  return names;
}
