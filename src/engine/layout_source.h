#pragma once

#include <string>

#include "engine/layout_file.h"

// The layout of a template or scene, with all that it takes from other templates and from styles put in.
// Throws LayoutError with file and line.
LayoutElement LoadLayout(const std::string& name);

// The same for an element that comes from elsewhere:
//   1. `template="Name"` and `style="name"` are replaced by what they stand for, until neither is left: what
//   the
//      element says itself is laid over it
//   2. laying over: attributes win over those of the same name, `with` adds, a child changes the one of the
//   same
//      name or comes after the others
//   3. then the same for the children
LayoutElement ExpandLayout(LayoutElement element);

std::string LayoutFileOf(const std::string& name);
