/*
 * Builds node trees from layout files, XML text and living nodes. Instantiate takes a kept
 * blueprint, while scenes and XML texts make theirs anew on each call. Building and waking are two
 * steps, so a tree is whole before it wakes. Copy needs no blueprint and reads the living nodes
 * instead.
 */
#include "engine/template.h"

#include <map>
#include <vector>

#include "engine/assets.h"
#include "engine/blueprint.h"
#include "engine/layout_source.h"
#include "engine/node.h"
#include "engine/rectangle.h"

namespace {

// The key is the path, so a name that comes to lead to another file gets a blueprint of its own.
// References into a std::map stay valid as others are added.
const Blueprint& Load(const std::string& name) {
  static std::map<std::string, Blueprint> sKept;
  std::string path = Assets::GetPath(LayoutFileOf(name));
  auto found = sKept.find(path);
  return found != sKept.end() ? found->second
                              : sKept.emplace(path, Blueprint(LoadLayout(name))).first->second;
}

Node& Make(const Blueprint& blueprint, Node* parent) {
  Node& node = blueprint.Build(parent);
  blueprint.Wake(node);
  return node;
}

void CopyInto(Node& copy, const Node& original) {
  copy.SetTag(original.GetTag());
  copy.SetScale(original.GetScale());
  copy.SetRotation(original.GetRotation());
  copy.SetLocalPosition(original.GetLocalPosition());
  for (const auto& component : original.GetComponents()) {
    if (component->IsGone()) continue;
    Component& twin = copy.AddComponent(component->GetClass());
    twin.CopyFrom(*component);
    twin.SetEnabled(component->IsEnabled());
  }
  for (const Node* child : original.GetChildren()) {
    if (child->IsGone()) continue;
    Node& twin = Node::Create(child->GetName(), &copy);
    CopyInto(twin, *child);
    twin.SetActive(child->IsActive());
  }
}

}  // namespace

Node& Templates::Instantiate(const std::string& name, Node* parent) { return Make(Load(name), parent); }

bool Templates::Exists(const std::string& name) { return Assets::Exists(LayoutFileOf(name)); }

Node& Templates::Copy(Node& original, Node* parent) {
  // The copy is attached before CopyInto walks the original, so below the original the walk would
  // meet its own output.
  if (parent && parent->IsBelow(original)) throw std::logic_error("a copy can't go into its original");
  Node& copy = Node::Create(original.GetName(), parent);
  copy.SetActive(false);
  CopyInto(copy, original);
  copy.SetActive(original.IsActive());
  return copy;
}

void Templates::InstantiateScene(const std::string& name, const std::function<void()>& beforeWaking) {
  LayoutElement scene = LoadLayout(name);
  if (scene.tag != "Scene") scene.place.Fail("a scene begins with <Scene>");
  std::vector<Blueprint> blueprints(scene.children.begin(), scene.children.end());
  std::vector<Node*> roots;
  // The blueprints are all made by now; if a Build fails, the roots before it are destroyed and
  // the error goes on.
  try {
    for (const Blueprint& blueprint : blueprints) roots.push_back(&blueprint.Build(nullptr));
  } catch (...) {
    for (Node* root : roots) root->Destroy();
    throw;
  }
  beforeWaking();
  for (size_t i = 0; i < roots.size(); i++) blueprints[i].Wake(*roots[i]);
}

Node& Templates::FromText(const std::string& xml, const std::string& file, Node* parent) {
  return Make(Blueprint(ExpandLayout(ParseLayout(xml, file))), parent);
}
