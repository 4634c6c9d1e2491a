#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/class_info.h"
#include "engine/layout_file.h"
#include "engine/math.h"

class Node;

// A node as a layout describes it, with its classes and attributes looked up: ready to be built any number of
// times.
class Blueprint {
 public:
  // Throws LayoutError, with file and line, for classes and attributes that don't exist.
  explicit Blueprint(const LayoutElement& element);

  // Makes the node and all below it, last below the parent, and sets up their components. The node is left
  // inactive, so that nobody wakes before everything is there; Wake gives it the activity that the layout
  // asks for. Throws LayoutError for values that don't fit; nothing is left behind then.
  Node& Build(Node* parent) const;
  void Wake(Node& node) const;

 private:
  struct Setting {
    int order;  // the attribute's place in its class
    const ClassInfo::Attribute* attribute;
    std::string value;
    LayoutPlace place;
  };
  struct Part {  // a component
    const ClassInfo* type;
    std::vector<Setting> settings;
  };

  void EnsurePart(const ClassInfo& type);
  bool ReadNodeAttribute(const LayoutElement::Attribute& attribute);
  void AddSetting(const LayoutElement::Attribute& attribute, size_t ownParts);
  bool AddSetting(Part& part, std::string_view name, const LayoutElement::Attribute& attribute);
  void Fill(Node& node) const;

  std::string mName, mTag;
  bool mIsActive = true;
  std::optional<float> mX, mY;
  float mZ = 0, mRotation = 0;
  Vec2 mScale{1, 1};
  std::vector<Part> mParts;  // whatever a part needs comes before it
  std::vector<Blueprint> mChildren;
};
