#include "engine/template.h"

#include <map>

#include "engine/assets.h"
#include "engine/attribute.h"
#include "engine/blueprint.h"
#include "engine/layout_file.h"
#include "engine/node.h"

namespace {

std::string FileOf(const std::string& name) { return "layouts/" + name + ".xml"; }

const Blueprint& Load(const std::string& name) {
  static std::map<std::string, Blueprint> sKept;
  std::string file = FileOf(name), path = Assets::GetPath(file);
  auto found = sKept.find(path);
  if (found != sKept.end()) return found->second;
  return sKept.emplace(path, Blueprint(ParseLayout(Assets::Read(file), file))).first->second;
}

}  // namespace

Node& Templates::Instantiate(const std::string& name, Node* parent) {
  const Blueprint& blueprint = Load(name);
  Node& node = blueprint.Build(parent);
  node.SetName(name);
  blueprint.Wake(node);
  return node;
}

bool Templates::Exists(const std::string& name) { return Assets::Exists(FileOf(name)); }

Node& Templates::Copy(Node& original, Node* parent) { throw LayoutError("no copies yet"); }

void Templates::InstantiateScene(const std::string& name) { throw LayoutError("no scenes yet: " + name); }

Node& Templates::FromText(const std::string& xml, const std::string& file, Node* parent) {
  Blueprint blueprint(ParseLayout(xml, file));
  Node& node = blueprint.Build(parent);
  blueprint.Wake(node);
  return node;
}
