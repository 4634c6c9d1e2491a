#pragma once

#include <algorithm>
#include <ranges>

// The first thing in a list of pointers whose field has this value, or null: FindOrNull(players, id, &Player::id).
template <class Things, class Value, class Field>
std::ranges::range_value_t<Things> FindOrNull(const Things& things, const Value& value, Field field) {
  const auto found = std::ranges::find(things, value, field);
  return found == std::ranges::end(things) ? nullptr : *found;
}

// The first for which a test holds.
template <class Things, class Test>
std::ranges::range_value_t<Things> FindOrNull(const Things& things, Test test) {
  const auto found = std::ranges::find_if(things, test);
  return found == std::ranges::end(things) ? nullptr : *found;
}
