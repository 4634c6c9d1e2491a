// Looks at what the build has baked into build/assets.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "model/collection/item_types.h"
#include "model/leagues/types.h"
#include "model/shop/product_types.h"

namespace {

struct Place {
  std::string name;
  int page, x, y, width, height, left, bottom, right, top;
  auto Spot() const { return std::tuple(page, x, y, width, height); }
};

struct Atlas {
  std::vector<std::pair<int, int>> pages;
  std::vector<Place> places;
  std::set<std::string> names;

  explicit Atlas(const std::string& name) {
    std::ifstream file("build/assets/atlases/" + name + ".txt");
    for (std::string line, kind; std::getline(file, line);) {
      std::istringstream in(line);
      in >> kind;
      if (kind == "page") {
        std::string picture;
        in >> picture >> pages.emplace_back().first >> pages.back().second;
        EXPECT_TRUE(std::filesystem::exists("build/assets/atlases/" + picture));
      } else {
        Place p;
        in >> p.name >> p.page >> p.x >> p.y >> p.width >> p.height >> p.left >> p.bottom >> p.right >> p.top;
        EXPECT_TRUE(in) << line;
        names.insert(p.name);
        places.push_back(p);
      }
    }
    EXPECT_FALSE(places.empty()) << name;
  }
};

constexpr const char* ATLASES[] = {"AaUIAtlas",   "AaPackAtlas", "AaFlagAtlas", "AaTrophyBadgeAtlas",
                                   "AaGameAtlas", "AaBoxAtlas",  "AaFanAtlas",  "AaEventAtlas"};

void ExpectDrawn(const Atlas& atlas, const std::string& name) {
  EXPECT_TRUE(atlas.names.contains(name)) << name;
}

}  // namespace

// A filter reads the pixels next to a sprite: two of its own must lie there on every side.
TEST(Art, SpritesLieApartWithinTheirPages) {
  for (const char* name : ATLASES) {
    Atlas atlas(name);
    for (auto [width, height] : atlas.pages) EXPECT_LE(std::max(width, height), 2048) << name;
    for (size_t i = 0; i < atlas.places.size(); ++i) {
      const Place& a = atlas.places[i];
      ASSERT_LT(a.page, int(atlas.pages.size())) << a.name;
      auto [width, height] = atlas.pages[a.page];
      EXPECT_TRUE(a.x >= 2 && a.y >= 2 && a.x + a.width + 2 <= width && a.y + a.height + 2 <= height)
          << a.name;
      EXPECT_TRUE(a.left + a.right <= a.width && a.top + a.bottom <= a.height) << a.name;
      for (size_t j = 0; j < i; ++j) {
        const Place& b = atlas.places[j];
        if (a.page != b.page || a.Spot() == b.Spot()) continue;  // one drawing may have several names
        EXPECT_TRUE(a.x + a.width + 4 <= b.x || b.x + b.width + 4 <= a.x || a.y + a.height + 4 <= b.y ||
                    b.y + b.height + 4 <= a.y)
            << a.name << " and " << b.name;
      }
    }
  }
}

TEST(Art, EveryPictureThatTheCodeNamesIsDrawn) {
  Atlas ui("AaUIAtlas"), packs("AaPackAtlas"), boxes("AaBoxAtlas"), badges("AaTrophyBadgeAtlas");
  for (const ProductType* type : ProductType::ALL) {
    if (type->smallIconName[0]) ExpectDrawn(ui, type->GetSmallIconName());
  }
  for (const PackType* type : PackType::ALL) {
    if (!type->spriteName[0]) continue;
    ExpectDrawn(packs, type->spriteName);
    EXPECT_TRUE(
        std::filesystem::exists(std::string("build/assets/sprites/attractor_") + type->spriteName + ".png"));
  }
  for (const BoxType* type : BoxType::ALL) {
    if (type == BoxType::NONE) continue;
    ExpectDrawn(boxes, type->GetSpriteName(true));
    ExpectDrawn(boxes, type->GetSpriteName(false));
  }
  for (const TrophyBadgeType* type : TrophyBadgeType::ALL) {
    if (type != TrophyBadgeType::NONE) ExpectDrawn(badges, type->icon);
  }
  for (const LeagueType* type : LeagueType::ALL) {
    if (type == LeagueType::NO_LEAGUE) continue;
    EXPECT_TRUE(std::filesystem::exists("build/assets/sprites/" + type->GetIcon(true) + ".png"));
    ExpectDrawn(ui, type->GetIcon(false));
    if (type->subLeagueIcon[0]) ExpectDrawn(ui, type->subLeagueIcon);
  }
}
