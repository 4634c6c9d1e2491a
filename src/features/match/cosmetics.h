#pragma once

#include <string>

#include "model/values.h"

class AddressableImageView;
class Node;
struct Item;
struct Player;
enum class Team : int;

// The template that shows what a player has equipped, or the default of its kind when there is none. Kinds are
// told by how their keys begin: "bt_" for ball trails, "ge_" for goal explosions.
std::string ChooseCosmetic(const Ref<Item>& item, const std::string& kind);

// An effect that is drawn for a screen, as a part of the world: 48 of its units are one of the pitch.
Node& CreateWorldEffect(const std::string& key, Node& parent);

// Of a goal: the scorer's own banner, or that of the team. The scorer may be unknown.
void ShowScoreBanner(AddressableImageView& view, const Player* scorer, Team team);
