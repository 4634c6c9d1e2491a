/*
 * Checks how a skin design is read, drawn and priced. Create parses JSON that may come from other
 * players, replaces or limits values out of range and returns null for what it can't parse.
 * Describe turns the drawing getters into one line of text, so a table can compare whole designs.
 * The last test covers the setters and how a ready-made skin and single pieces exclude each other.
 */
#include "model/collection/skin_records.h"

#include <gtest/gtest.h>

#include "model/shop/product_types.h"

namespace {

// What is drawn of a design: ground and layers of each part, as key and colour.
std::string Describe(const Skin& skin) {
  // Colour 0 is the ground, and layers count from 1. The icon has no ground, so nothing stands
  // before its layers.
  std::string drawn = skin.GetBorderColor(0);
  for (int i = 1; i <= skin.GetBorderLayerCount(); i++)
    drawn += " " + skin.GetBorderKey(i) + skin.GetBorderColor(i);
  drawn += " | " + skin.GetPatternColor(0);
  for (int i = 1; i <= skin.GetPatternLayerCount(); i++)
    drawn += " " + skin.GetPatternKey(i) + skin.GetPatternColor(i);
  drawn += " |";
  // An icon with several variants is drawn by its variant key alone, so a colour set for it
  // doesn't show up.
  for (int i = 1; i <= skin.GetIconLayerCount(); i++)
    drawn += " " + (skin.GetIconVariantCount() > 1 ? skin.GetIconVariantKey()
                                                   : skin.GetIconKey(i) + skin.GetIconColor(i));
  return drawn;
}

TEST(SkinTest, DesignsAreDrawnInLayers) {
  // Colours that are missing or malformed fall back to a default for their layer. A key gets a
  // layer number just when there are several layers: "p", but "i_1" and "i_2". Counts are limited,
  // 1000 layers to 4 and -5 to 1, and so is the variant: 6 of 4 becomes 4, and 0 becomes 1. A
  // piece without a key isn't drawn.
  const struct {
    const char *design, *drawn;
  } CASES[] = {
      {"{}", "#FF0000 | #FF0000 |"},
      {R"({"pattern":{"key":"p"},"icon":{"key":"i","layerCount":2},"colors":{"pattern_1":"#123456","icon_2":"abcdef"}})",
       "#FF0000 | #FF0000 p#123456 | i_1#FF0000 i_2abcdef"},
      {R"({"border":{"key":"b","layerCount":2},"colors":{"border_0":"#FFFFFF"}})",
       "#FFFFFF b_1#00FF00 b_2#0000FF | #FF0000 |"},
      {R"({"icon":{"key":"i","variantCount":4},"iconVariant":6,"colors":{"icon_1":"#FFFFFF"}})",
       "#FF0000 | #FF0000 | i_4"},
      {R"({"icon":{"key":"i","variantCount":4},"iconVariant":0})", "#FF0000 | #FF0000 | i_1"},
      // Of somebody who doesn't use the editor.
      {R"({"border":{"key":"b","layerCount":1000},"colors":{"border_1":"red","border_2":"#12"}})",
       "#FF0000 b_1#00FF00 b_2#0000FF b_3#FFFF00 b_4#00FFFF | #FF0000 |"},
      {R"({"pattern":{"key":"p","layerCount":-5,"variantCount":-5}})", "#FF0000 | #FF0000 p#00FF00 |"},
      {R"({"border":{},"pattern":null,"icon":{"key":"","layerCount":3}})", "#FF0000 | #FF0000 |"},
  };
  for (const auto& [design, drawn] : CASES) EXPECT_EQ(Describe(*Skin::Create(design)), drawn) << design;
}

TEST(SkinTest, WhatOthersSendIsKeptWithinTheEditorsLimits) {
  const Ref<Skin> skin = Skin::Create(
      R"({"iconSize":2000000000,"patternSize":-1,"iconAngle":99999,"iconPivot":{"x":1e30,"y":-7},)"
      R"("patternPivot":{"x":0.5,"y":0,"magnitude":0.5},"avatar":")" +
      std::string(100000, 'A') + R"(","avatarColor":"<b>"})");
  // Numbers are moved to the nearest limit: sizes to 10 or 100, pivots to -1 or 1. The angle stops
  // at 180 and isn't wrapped around.
  EXPECT_EQ(skin->iconSize, 100);
  EXPECT_EQ(skin->patternSize, 10);
  EXPECT_EQ(skin->iconAngle, 180);
  EXPECT_EQ(skin->iconPivot, (Pivot{1, -1}));
  EXPECT_EQ(skin->patternPivot, (Pivot{0.5f, 0}));
  // Texts can't be moved to a limit, so an overlong avatar and a malformed colour are dropped
  // whole.
  EXPECT_TRUE(skin->avatar.empty() && skin->avatarColor.empty());
  for (const char* broken : {"", "[]", "{\"border\":", R"({"iconSize":"large"})"})
    EXPECT_FALSE(Skin::Create(broken)) << broken;
}

TEST(SkinTest, APieceMakesAReadyMadeSkinADesign) {
  PreDesignedSkin picture;
  picture.key = "skin_de";
  auto pattern = std::make_shared<SkinPiece>(), border = std::make_shared<SkinPiece>();
  pattern->key = "p", pattern->price = 300;
  border->key = "b", border->price = 100;
  Skin skin;
  // Set before the ready-made skin to show that colours outlast it, whereas the border is removed.
  skin.SetPatternColor("#123456", 1);
  skin.SetBorder(border);
  skin.SetPreDesigned(&picture);
  EXPECT_TRUE(skin.IsPreDesigned() && !skin.border);
  EXPECT_EQ(skin.GetTotalPrice(), 0);
  // Choosing a single piece ends the ready-made skin, and from then on the pieces are paid for:
  // 300, then 400 with the border set again.
  skin.SetPattern(pattern);
  EXPECT_FALSE(skin.IsPreDesigned());
  EXPECT_EQ(skin.GetPatternColor(1), "#123456");
  skin.SetBorder(border);
  EXPECT_EQ(skin.GetTotalPrice(), 400);
  // The empty piece takes away the border and its price; one colour remains, that of the ground.
  skin.SetBorder(SkinPiece::CreateEmpty());
  EXPECT_EQ(skin.GetTotalPrice(), 300);
  EXPECT_EQ(skin.GetBorderColorCount(), 1);
}

}  // namespace
