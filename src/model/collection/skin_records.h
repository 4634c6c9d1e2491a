#pragma once

#include "model/record.h"

struct InventoryItem;
struct PreDesignedSkin;
enum class PriceType : int;

// A player's look in the EQUAL mode: a ready-made picture, or a border, a pattern and an icon.

// What a design is made of. The design knows it by its fields; the rest belongs to the editors' lists.
struct DesignPiece : Record {
  RECORD(DesignPiece)
  FIELD(Text, key)  // null for no piece
  int storeItemId = 0;
  float price = 0;
  PriceType priceType{};
  bool isSelected = false;
};

// What the editors offer. Designs of others that go beyond are kept within.
constexpr int MIN_DESIGN_SIZE = 10, MAX_DESIGN_SIZE = 100, MAX_DESIGN_ANGLE = 180;
void KeepPlaceable(Pivot& pivot, int& size, int& angle);
bool IsDesignColor(std::string_view text);  // "#RRGGBB"

// It has coloured layers, or variants that are pictures as they are.
struct SkinPiece : DesignPiece {
  RECORD(SkinPiece)
  FIELD(int, layerCount, 1)
  FIELD(int, variantCount, 1)

  static Ref<SkinPiece> CreateEmpty();
  Text GetKey(int number) const;  // of the picture of a layer or variant, counted from 1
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

  static constexpr int MAX_LAYERS = 4, MAX_AVATAR_LENGTH = 4;

  // Of what another player or a server sent; null when it is no design.
  static Ref<Skin> Create(const Text& property);

  bool IsPreDesigned() const { return !preDesignedKey.empty(); }

  // A piece makes it a design of one's own, a ready-made picture takes the pieces away.
  void SetBorder(const Ref<SkinPiece>& piece) { SetPiece(border, piece); }
  void SetPattern(const Ref<SkinPiece>& piece) { SetPiece(pattern, piece); }
  void SetIcon(const Ref<SkinPiece>& piece) { SetPiece(icon, piece); }
  void SetPreDesigned(const PreDesignedSkin* skin);

  int GetBorderLayerCount() const { return border ? border->layerCount : 0; }
  int GetPatternLayerCount() const { return pattern ? pattern->layerCount : 0; }
  int GetIconLayerCount() const { return icon ? icon->layerCount : 0; }
  int GetIconVariantCount() const { return icon ? icon->variantCount : 1; }
  Text GetBorderKey(int layer) const { return border ? border->GetKey(layer) : Text(); }
  Text GetPatternKey(int layer) const { return pattern ? pattern->GetKey(layer) : Text(); }
  Text GetIconKey(int layer) const { return icon ? icon->GetKey(layer) : Text(); }
  Text GetIconVariantKey() const { return GetIconKey(iconVariant); }

  // Slot 0 is the ground below the layers, which icons don't have.
  int GetBorderColorCount() const { return GetBorderLayerCount() + 1; }
  int GetPatternColorCount() const { return GetPatternLayerCount() + 1; }
  int GetIconColorCount() const { return GetIconLayerCount(); }
  Text GetBorderColor(int slot) const { return GetColor("border", slot, DEFAULT_BORDER_COLORS); }
  Text GetPatternColor(int slot) const { return GetColor("pattern", slot, DEFAULT_PATTERN_COLORS); }
  Text GetIconColor(int slot) const { return GetColor("icon", slot, DEFAULT_ICON_COLORS); }
  void SetBorderColor(const Text& color, int slot) { colors[GetSlotKey("border", slot)] = color; }
  void SetPatternColor(const Text& color, int slot) { colors[GetSlotKey("pattern", slot)] = color; }
  void SetIconColor(const Text& color, int slot) { colors[GetSlotKey("icon", slot)] = color; }

  float GetTotalPrice() const;
  Ref<InventoryItem> GetInventoryItem() const;  // null when it isn't mine
  void Fill(const Skin& other);                 // with its whole design

  // What all players see where no colour was chosen.
  using Colors = const char* const[MAX_LAYERS + 1];
  static constexpr Colors DEFAULT_BORDER_COLORS = {"#FF0000", "#00FF00", "#0000FF", "#FFFF00", "#00FFFF"};
  static constexpr Colors DEFAULT_PATTERN_COLORS = {"#FF0000", "#00FF00", "#0000FF", "#FFFF00", "#00FFFF"};
  static constexpr Colors DEFAULT_ICON_COLORS = {"#FF0000", "#FF0000", "#00FF00", "#0000FF", "#FFFF00"};

 private:
  static std::string GetSlotKey(const char* layer, int slot) { return layer + ("_" + std::to_string(slot)); }
  Text GetColor(const char* layer, int slot, Colors& defaults) const;
  void SetPiece(Ref<SkinPiece>& place, const Ref<SkinPiece>& piece);
  void KeepWithinLimits();
};

// A ready-made picture on sale.
struct PreDesignedSkin : DesignPiece {
  // Whether it shows the colours of the signed-in user's country.
  bool IsMyCountry() const;
};

// What a skin code says.
struct SkinExport : Record {
  RECORD(SkinExport)
  FIELD(int, id)  // of the owner's inventory entry
};
