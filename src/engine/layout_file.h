#pragma once

#include <string>
#include <string_view>
#include <vector>

// Where something stands in a layout file, for errors.
struct LayoutPlace {
  const std::string* file = nullptr;  // kept for good
  int line = 0;

  // Throws a LayoutError that starts with "file:line: ".
  [[noreturn]] void Fail(const std::string& message) const;
};

// An element of a layout file, as it was written: what its texts mean is the template's business.
struct LayoutElement {
  struct Attribute {
    std::string name, value;
    LayoutPlace place;
  };

  std::string tag;
  LayoutPlace place;
  std::vector<Attribute> attributes;
  std::vector<LayoutElement> children;

  const Attribute* Find(std::string_view name) const;
};

// Reads an XML text; `file` is what errors name.
LayoutElement ParseLayout(const std::string& xml, const std::string& file);
