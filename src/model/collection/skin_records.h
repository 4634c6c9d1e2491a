#pragma once

#include "model/record.h"

enum class PriceType : int;

// A player's look in the EQUAL mode: a ready-made picture, or a border, a pattern and an icon.

// The design knows a piece by these three fields; the rest belongs to the skin editor's lists.
struct SkinPiece : Record {
  RECORD(SkinPiece)
  FIELD(Text, key)  // null for no piece
  FIELD(int, layerCount, 1)
  FIELD(int, variantCount, 1)
  int storeItemId = 0;
  float price = 0;
  PriceType priceType{};
  bool isSelected = false;
};

using ColorBySlot = Map<std::string, Text>;

struct Skin : Record {
  RECORD(Skin)
  FIELD(Text, preDesignedKey)  // of a ready-made picture, which has no pieces
  FIELD(Ref<SkinPiece>, border)
  FIELD(Ref<SkinPiece>, pattern)
  FIELD(Ref<SkinPiece>, icon)
  FIELD(ColorBySlot, colors, EMPTY)  // "border_0": "#RRGGBB"
  FIELD(int, iconVariant, 1)         // counted from 1
  FIELD(Text, avatar)                // a short text on top
  FIELD(Text, avatarColor)
  FIELD(int, iconAngle)  // degrees anticlockwise
  FIELD(int, patternAngle)
  FIELD(int, iconSize, 50)  // 50 is the picture's own size
  FIELD(int, patternSize, 50)
  FIELD(Pivot, iconPivot)  // in widths of the skin
  FIELD(Pivot, patternPivot)
  int inventoryItemId = -1;  // -1 for a design that nobody owns yet
};

// A ready-made picture on sale.
struct PreDesignedSkin {
  Text key;
  int storeItemId = 0;
  float price = 0;
  PriceType priceType{};
  bool isSelected = false;

  // Whether it shows the colours of the signed-in user's country.
  bool IsMyCountry() const;
};

// What a skin code says.
struct SkinExport : Record {
  RECORD(SkinExport)
  FIELD(int, id)  // of the owner's inventory entry
};
