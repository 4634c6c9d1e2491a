/*
 * Searches the hierarchy by name or tag; the first match wins.
 */
#include "core/controller/view_utils.h"

Node* ViewUtils::FindTransformByNameInParentRecursively(const Node& node, std::string_view name) {
  // Each step up searches that ancestor's whole subtree, so a match below a nearer ancestor wins.
  for (const Node* top = &node; top; top = top->GetParent()) {
    if (Node* found = top->FindBelow(name)) return found;
  }
  return nullptr;
}

Node* ViewUtils::FindTransformByTagInChildrenRecursively(Node& node, std::string_view tag) {
  if (node.GetTag() == tag) return &node;
  for (Node* child : node.GetChildren()) {
    if (Node* found = FindTransformByTagInChildrenRecursively(*child, tag)) return found;
  }
  return nullptr;
}
