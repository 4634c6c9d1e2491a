#pragma once

#include <span>

// Everything that exists once, in the order of creation. The order is behaviour: at its creation a manager
// joins the managers before it, and so hears of things before those that come later.
extern const std::span<const char* const> SINGLETONS;

// Those whose feature isn't part of this program are passed over.
void CreateSingletons();
