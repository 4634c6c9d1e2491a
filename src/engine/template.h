#pragma once

#include <functional>
#include <string>

class Node;

// Node trees from layout files and from living nodes. docs/layouts.md has the files' places and format. They are
// read once and kept.
class Templates {
 public:
  // A new copy of the template, last below the parent (or a root of the active scene), named like the
  // template. Its components are set up before the first of them is Created. Throws LayoutError with file and
  // line when the file is faulty; nothing is left behind then.
  static Node& Instantiate(const std::string& name, Node* parent = nullptr);
  static bool Exists(const std::string& name);

  // A copy of a living node with the present settings of its components (Component::CopyFrom), last below
  // `parent`.
  static Node& Copy(Node& original, Node* parent);

  // Makes the roots of a scene's layout in the active scene, then calls `beforeWaking`, then wakes them in
  // order. Throws like Instantiate.
  static void InstantiateScene(const std::string& name, const std::function<void()>& beforeWaking);

  // The tree that an XML text describes; `file` is what errors name. For tests and tools.
  static Node& FromText(const std::string& xml, const std::string& file, Node* parent = nullptr);
};
