#pragma once

struct Offer;
enum class ItemType : int;

// Whether the player has any of the offer's things, which are of that type.
bool IsAnyOwned(const Offer& offer, ItemType type);
