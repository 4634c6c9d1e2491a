#include "app/samples.h"

#include <map>

namespace {

// One short function a template.
const std::map<std::string, void (*)(Node&)> SAMPLES = {};

}  // namespace

void FillWithSamples(const std::string& name, Node& screen) {
  auto found = SAMPLES.find(name);
  if (found != SAMPLES.end()) found->second(screen);
}
