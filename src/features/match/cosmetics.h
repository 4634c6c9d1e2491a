#pragma once

#include <string>

#include "model/values.h"

class Node;
struct Item;

// The template that shows what a player has equipped, or the default of its kind when there is none. Kinds are
// told by how their keys begin: "bt_" for ball trails, "ge_" for goal explosions.
std::string ChooseCosmetic(const Ref<Item>& item, const std::string& kind);

// An effect that is drawn for a screen, as a part of the world: 48 of its units are one of the pitch.
Node& CreateWorldEffect(const std::string& key, Node& parent);
