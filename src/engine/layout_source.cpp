#include "engine/layout_source.h"

#include <algorithm>
#include <map>

#include "engine/assets.h"
#include "engine/attribute.h"
#include "engine/class_info.h"

namespace {

// Deeper than any screen is; a template that contains itself ends here.
const int DEEPEST = 64;

const LayoutElement& ReadFile(const std::string& file) {
  static std::map<std::string, LayoutElement> sKept;
  std::string path = Assets::GetPath(file);
  auto found = sKept.find(path);
  if (found == sKept.end()) found = sKept.emplace(path, ParseLayout(Assets::Read(file), file)).first;
  return found->second;
}

LayoutElement ReadTemplate(const std::string& name) {
  LayoutElement root = ReadFile(LayoutFileOf(name));
  if (!root.Find("name")) root.attributes.push_back({"name", name, root.place});
  return root;
}

LayoutElement ReadStyle(const std::string& name, const LayoutPlace& place) {
  for (const LayoutElement& style : ReadFile("layouts/styles.xml").children) {
    const LayoutElement::Attribute* its = style.Find("name");
    if (!its || its->value != name) continue;
    LayoutElement element = style;
    if (element.tag == "Style") element.tag = "Node";
    std::erase_if(element.attributes, [](const auto& attribute) { return attribute.name == "name"; });
    return element;
  }
  place.Fail("there is no style " + name);
}

// Whether a node of this class has all that one of the other class has.
bool Covers(const ClassInfo& type, const ClassInfo& other) {
  if (type.DerivesFrom(other)) return true;
  std::vector<const ClassInfo*> needs = type.GetNeeds();
  return std::any_of(needs.begin(), needs.end(),
                     [&other](const ClassInfo* need) { return Covers(*need, other); });
}

// An element may leave the class to what it stands for, or refine it.
std::string JoinTags(const LayoutElement& base, const LayoutElement& own) {
  if (own.tag == "Node" || own.tag == base.tag) return base.tag;
  if (base.tag == "Node") return own.tag;
  const ClassInfo *baseClass = ClassInfo::ByName(base.tag), *ownClass = ClassInfo::ByName(own.tag);
  if (baseClass && ownClass && Covers(*ownClass, *baseClass)) return own.tag;
  if (baseClass && ownClass && Covers(*baseClass, *ownClass)) return base.tag;
  own.place.Fail("this is a " + base.tag + ", not a " + own.tag);
}

LayoutElement LayOver(LayoutElement base, const LayoutElement& own) {
  base.tag = JoinTags(base, own);
  base.place = own.place;
  for (const LayoutElement::Attribute& attribute : own.attributes) {
    auto same = std::find_if(base.attributes.begin(), base.attributes.end(),
                             [&](const auto& other) { return other.name == attribute.name; });
    if (same == base.attributes.end()) {
      base.attributes.push_back(attribute);
    } else if (attribute.name == "with") {
      same->value += " " + attribute.value;
    } else {
      *same = attribute;
    }
  }
  for (const LayoutElement& child : own.children) {
    const LayoutElement::Attribute* name = child.Find("name");
    auto same = std::find_if(base.children.begin(), base.children.end(), [name](const LayoutElement& other) {
      const LayoutElement::Attribute* its = other.Find("name");
      return name && its && its->value == name->value;
    });
    if (same == base.children.end()) {
      base.children.push_back(child);
    } else {
      *same = LayOver(std::move(*same), child);
    }
  }
  return base;
}

LayoutElement Expand(LayoutElement element, int depth) {
  for (int steps = 0;; steps++) {
    const LayoutElement::Attribute* source = element.Find("template");
    if (!source) source = element.Find("style");
    if (!source) break;
    LayoutElement::Attribute taken = *source;
    if (depth + steps > DEEPEST) taken.place.Fail(taken.value + " contains itself");
    std::erase_if(element.attributes, [&](const auto& attribute) { return attribute.name == taken.name; });
    if (taken.name == "style") {
      element = LayOver(ReadStyle(taken.value, taken.place), element);
    } else {
      if (!Assets::Exists(LayoutFileOf(taken.value))) taken.place.Fail("there is no template " + taken.value);
      element = LayOver(ReadTemplate(taken.value), element);
    }
  }
  for (LayoutElement& child : element.children) child = Expand(std::move(child), depth + 1);
  return element;
}

}  // namespace

std::string LayoutFileOf(const std::string& name) { return "layouts/" + name + ".xml"; }

LayoutElement LoadLayout(const std::string& name) { return Expand(ReadTemplate(name), 0); }

LayoutElement ExpandLayout(LayoutElement element) { return Expand(std::move(element), 0); }
