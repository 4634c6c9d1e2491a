#include "engine/template.h"

#include "engine/attribute.h"
#include "engine/node.h"

Node& Templates::Instantiate(const std::string& name, Node* parent) { throw LayoutError("no layouts yet: " + name); }
bool Templates::Exists(const std::string& name) { return false; }
Node& Templates::Copy(Node& original, Node* parent) { throw LayoutError("no copies yet"); }
void Templates::InstantiateScene(const std::string& name) { throw LayoutError("no layouts yet: " + name); }
Node& Templates::FromText(const std::string& xml, const std::string& file, Node* parent) {
  throw LayoutError("no layouts yet: " + file);
}
