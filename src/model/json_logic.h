#pragma once

#include <string>
#include <string_view>

// Applies a rule in the JSON Logic format to data:
//
//   {"and": [{">=": [{"var": "level"}, 5]}, {"in": [{"var": "country"}, ["fr", "de"]]}]}
//
// All three are JSON texts. Throws for a text that is none, for an operator that the format doesn't have, and for a rule
// that is nested deeper than any honest one.
std::string ApplyJsonLogic(std::string_view rule, std::string_view data);
