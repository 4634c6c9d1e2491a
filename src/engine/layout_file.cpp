/*
 * Parses an XML text into a tree of elements and attributes that each know their file and line.
 * One reader walks the document from front to back, because its line counter only moves forward.
 * Any problem ends the reading with a LayoutError.
 */
#include "engine/layout_file.h"

#include <algorithm>
#include <cstring>
#include <pugixml.hpp>
#include <set>

#include "engine/attribute.h"

namespace {

// Reads a text in place, so that every name that the XML library hands out points to where it stands.
class Reader {
 public:
  Reader(const std::string& xml, const std::string& file) : mText(xml), mBuffer(xml) {
    static std::set<std::string> sFiles;
    // Places keep a pointer to this name. Elements of a static set never move, so it stays valid
    // after the reader is gone.
    mFile = &*sFiles.insert(file).first;
  }

  LayoutElement Read() {
    pugi::xml_parse_result result = mDocument.load_buffer_inplace(mBuffer.data(), mBuffer.size());
    if (!result) PlaceOf(mBuffer.data() + result.offset).Fail(result.description());
    return Read(mDocument.document_element());
  }

 private:
  // Asked for in the order of the text, so that its lines are counted once.
  LayoutPlace PlaceOf(const char* at) {
    size_t offset = std::max(mCounted, std::min(mText.size(), size_t(at - mBuffer.data())));
    mLine += int(std::count(mText.begin() + mCounted, mText.begin() + offset, '\n'));
    mCounted = offset;
    return {mFile, mLine};
  }

  LayoutElement Read(const pugi::xml_node& node) {
    // The element's own place is taken before those of its attributes and children, as the counter
    // requires.
    LayoutElement element{node.name(), PlaceOf(node.name()), {}, {}};
    for (const pugi::xml_attribute& attribute : node.attributes()) {
      LayoutPlace place = PlaceOf(attribute.name());
      if (element.Find(attribute.name())) place.Fail(std::string(attribute.name()) + " is set twice");
      element.attributes.push_back({attribute.name(), attribute.value(), place});
    }
    for (const pugi::xml_node& child : node.children()) {
      if (child.type() != pugi::node_element) {
        // Leading white space is skipped, so the error names the line where the text itself
        // begins.
        PlaceOf(child.value() + std::strspn(child.value(), " \t\r\n")).Fail("a text outside of an attribute");
      }
      element.children.push_back(Read(child));
    }
    return element;
  }

  const std::string& mText;
  std::string mBuffer;  // the library changes it while it reads
  const std::string* mFile;
  size_t mCounted = 0;
  int mLine = 1;
  pugi::xml_document mDocument;
};

}  // namespace

void LayoutPlace::Fail(const std::string& message) const {
  throw LayoutError(*file + ":" + std::to_string(line) + ": " + message);
}

const LayoutElement::Attribute* LayoutElement::Find(std::string_view name) const {
  auto found = std::find_if(attributes.begin(), attributes.end(),
                            [name](const Attribute& a) { return a.name == name; });
  return found == attributes.end() ? nullptr : &*found;
}

LayoutElement ParseLayout(const std::string& xml, const std::string& file) {
  return Reader(xml, file).Read();
}
