#pragma once

#include <string_view>

#include "engine/node.h"

// Searches in the hierarchy: a node first, then what is below it, child by child to its whole depth. A name
// may be a path ("Timeline/Slider"); a node is never found by its own name, but by an empty one.
class ViewUtils {
 public:
  // ---- Nodes; null when there is none. Below a node, Node::FindBelow finds them by name
  // Below the node, then below its parent, its grandparent and so on.
  static Node* FindTransformByNameInParentRecursively(const Node& node, std::string_view name);
  static Node* FindTransformByTagInChildrenRecursively(Node& node, std::string_view tag);

  // ---- Components of nodes found like that, or the Node itself; null when node or component is missing
  template <class T>
  static T* Find(const Node& node, std::string_view name) {
    return ComponentOf<T>(node.FindBelow(name));
  }
  template <class T>
  static T* FindWithTag(Node& node, std::string_view tag) {
    return ComponentOf<T>(FindTransformByTagInChildrenRecursively(node, tag));
  }
  template <class T>
  static T* FindInParent(Node& node, std::string_view name = "") {
    if (name.empty()) return FindComponentInParentRecursively<T>(node);
    return ComponentOf<T>(FindTransformByNameInParentRecursively(node, name));
  }

  // ---- Components by their class alone
  template <class T>
  static T* FindComponentInChildrenRecursively(const Node& node) {
    if (T* component = node.GetComponent<T>()) return component;
    for (Node* child : node.GetChildren()) {
      if (T* component = FindComponentInChildrenRecursively<T>(*child)) return component;
    }
    return nullptr;
  }
  // The node's own, then the first below its parent, its grandparent and so on.
  template <class T>
  static T* FindComponentInParentRecursively(const Node& node) {
    if (T* component = node.GetComponent<T>()) return component;
    for (Node* above = node.GetParent(); above; above = above->GetParent()) {
      if (T* component = FindComponentInChildrenRecursively<T>(*above)) return component;
    }
    return nullptr;
  }

 private:
  template <class T>
  static T* ComponentOf(Node* node) {
    if constexpr (std::is_same_v<T, Node>) {
      return node;
    } else {
      return node ? node->GetComponent<T>() : nullptr;
    }
  }
};
