/*
 * Turns a layout element into a tree of parts and settings, then makes nodes from it as often as
 * asked. The constructor looks up classes and attributes and reads the node's own values. Values
 * for components stay text until Fill hands them to the setters, so a misfit there shows only when
 * building. Build leaves the top node inactive, and its caller has to call Wake once everything is
 * ready.
 */
#include "engine/blueprint.h"

#include <algorithm>
#include <sstream>

#include "engine/node.h"
#include "engine/rectangle.h"

namespace {

const ClassInfo& ClassByName(const std::string& name, const LayoutPlace& place) {
  const ClassInfo* type = ClassInfo::ByName(name);
  if (!type) place.Fail("there is no component " + name);
  if (type->IsAbstract()) place.Fail("a " + name + " can't stand by itself");
  return *type;
}

// Adds the place to what a misfit value throws.
template <class F>
auto WithPlace(const LayoutPlace& place, const std::string& attribute, F&& read) {
  // Only a LayoutError gets the place added; other exceptions pass through unchanged.
  try {
    return read();
  } catch (const LayoutError& error) {
    place.Fail(attribute + ": " + error.what());
  }
}

}  // namespace

Blueprint::Blueprint(const LayoutElement& element) : mName(element.tag) {
  if (element.tag != "Node") EnsurePart(ClassByName(element.tag, element.place));
  // Components from `with` come behind this count, so their attributes need the class in front, as
  // in "Class.name"; AddSetting makes an exception for Rectangle.
  size_t ownParts = mParts.size();
  if (auto* with = element.Find("with")) {
    std::istringstream names(with->value);
    for (std::string name; names >> name;) EnsurePart(ClassByName(name, with->place));
  }
  for (const LayoutElement::Attribute& attribute : element.attributes) AddSetting(attribute, ownParts);
  for (Part& part : mParts) {
    // Setters run in the order in which the class lists its attributes, whatever order the layout
    // has them in.
    std::sort(part.settings.begin(), part.settings.end(),
              [](const Setting& a, const Setting& b) { return a.order < b.order; });
  }
  for (const LayoutElement& child : element.children) mChildren.emplace_back(child);
}

void Blueprint::EnsurePart(const ClassInfo& type) {
  for (const Part& part : mParts) {
    // A derived component will do where its base is asked for, so no second one is added.
    if (part.type->DerivesFrom(type)) return;
  }
  // Needs go in first, so that they exist when this component is added. Classes must not need each
  // other in a circle, or this would never end.
  for (const ClassInfo* needed : type.GetNeeds()) EnsurePart(*needed);
  mParts.push_back({&type, {}});
}

bool Blueprint::ReadNodeAttribute(const LayoutElement::Attribute& attribute) {
  const std::string &name = attribute.name, &value = attribute.value;
  auto read = [&value](auto& target) {
    // Reads into a fresh value, so the target keeps its old one when the text doesn't fit.
    std::remove_reference_t<decltype(target)> read{};
    ReadAttribute(value, read);
    target = read;
    return true;
  };
  auto readNumber = [&value](std::optional<float>& target) {
    ReadAttribute(value, target.emplace());
    return true;
  };
  if (name == "with") return true;
  if (name == "name") return read(mName);
  if (name == "tag") return read(mTag);
  if (name == "active") return read(mIsActive);
  if (name == "scale") return read(mScale);
  if (name == "rotation") return read(mRotation);
  if (name == "x") return readNumber(mX);
  if (name == "y") return readNumber(mY);
  if (name != "pos") return false;
  Vec3 position;
  read(position);
  // x and y win over pos in either order: x="5" before pos="1 2" gives 5 and 2, and an x that
  // comes later overwrites what pos gave.
  mX = mX.value_or(position.x), mY = mY.value_or(position.y), mZ = position.z;
  return true;
}

// An attribute belongs to the component that its dotted name gives; otherwise to the tag's class, else to
// what that one needs, else to the node itself or its rectangle.
void Blueprint::AddSetting(const LayoutElement::Attribute& attribute, size_t ownParts) {
  std::string_view name = attribute.name;
  size_t dot = name.find('.');
  if (dot != name.npos) {
    const ClassInfo* type = ClassInfo::ByName(name.substr(0, dot));
    for (Part& part : mParts) {
      if (type && part.type->DerivesFrom(*type) && AddSetting(part, name.substr(dot + 1), attribute)) return;
    }
  } else {
    // Counts down because the tag's class stands last, behind what it needs.
    for (size_t i = ownParts; i-- > 0;) {
      if (AddSetting(mParts[i], name, attribute)) return;
    }
    if (WithPlace(attribute.place, attribute.name, [&] { return ReadNodeAttribute(attribute); })) return;
    Part rectangle{&ClassInfo::Of<Rectangle>(), {}};
    // On a plain node, which has nothing else to switch off, `enabled` means `active`.
    if (name != "enabled" && AddSetting(rectangle, name, attribute)) {
      auto same = std::find_if(mParts.begin(), mParts.end(),
                               [&](const Part& part) { return part.type == rectangle.type; });
      // A new rectangle can go to the end, since a part that needs one has already brought it.
      if (same == mParts.end()) same = mParts.insert(same, {rectangle.type, {}});
      same->settings.push_back(rectangle.settings[0]);
      return;
    }
  }
  attribute.place.Fail(mName + " has no attribute " + attribute.name);
}

bool Blueprint::AddSetting(Part& part, std::string_view name, const LayoutElement::Attribute& attribute) {
  std::vector<const ClassInfo::Attribute*> known = part.type->GetAttributes();
  for (size_t i = 0; i < known.size(); i++) {
    if (known[i]->name == name) {
      part.settings.push_back({int(i), known[i], attribute.value, attribute.place});
      return true;
    }
  }
  return false;
}

Node& Blueprint::Build(Node* parent) const {
  Node& node = Node::Create(mName, parent);
  // Children are given their activity in Fill, but stay asleep below this inactive node until
  // Wake.
  node.SetActive(false);
  try {
    Fill(node);
  } catch (...) {
    node.Destroy();
    throw;
  }
  return node;
}

void Blueprint::Wake(Node& node) const { node.SetActive(mIsActive); }

void Blueprint::Fill(Node& node) const {
  node.SetTag(mTag);
  node.SetScale(mScale);
  node.SetRotation(mRotation);
  for (const Part& part : mParts) {
    Component& component = node.AddComponent(*part.type);
    for (const Setting& setting : part.settings) {
      WithPlace(setting.place, setting.attribute->name,
                [&] { setting.attribute->set(component, setting.value); });
    }
  }
  // What stands in a rectangle is one, so that the anchors of its own children have something to hang on.
  if (node.GetParent() && node.GetParent()->GetRectangle()) node.EnsureComponent<Rectangle>();
  Rectangle* rectangle = node.GetRectangle();
  // Read before the position is reset below, so that what the settings gave survives where the
  // layout has no x or y: {10, 20} with x="5" becomes {5, 20}.
  Vec2 position = rectangle ? rectangle->GetAnchoredPosition() : Vec2{};
  position = {mX.value_or(position.x), mY.value_or(position.y)};
  node.SetLocalPosition({0, 0, mZ});
  if (rectangle) {
    rectangle->SetAnchoredPosition(position);
  } else {
    node.SetLocalPosition({position, mZ});
  }
  // Children come last, since each one's Fill asks whether this node has a rectangle.
  for (const Blueprint& child : mChildren) {
    Node& made = Node::Create(child.mName, &node);
    child.Fill(made);
    child.Wake(made);
  }
}
