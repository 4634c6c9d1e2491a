#pragma once

enum class RarityType : int;

// How a rarity is written: the key of its name, and the colour of texts, as hex, which depends on their ground. The
// pictures of a rarity are told apart by GetRarityColorName.
struct RarityPalette {
  static const RarityPalette NAME, CARD, COLLECTION, CARD_COUNT, BAND;

  // Null where the text stays as it is.
  const char* Get(RarityType rarity) const;

  const char *common, *rare, *exclusive, *legendary;
  const char* other = nullptr;
};
