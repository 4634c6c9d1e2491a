// bake FOLDER OUTPUT: turns the SVGs that FOLDER/sprites.txt lists into atlases and single pictures.
//
// OUTPUT/atlases/NAME.txt has lines "page FILE.png WIDTH HEIGHT" and, with PAGE counted from 0 in that order,
// "sprite NAME PAGE X Y W H LEFT BOTTOM RIGHT TOP": pixels from the page's top left, then the nine-slice
// borders.
#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <stdexcept>

#include "packer.h"
#include "parallel.h"
#include "picture.h"

namespace {

constexpr int PAGE_SIZE = 2048;
// Repeated pixels around a sprite, so that filtering never reads its neighbour: one is left at a quarter of the size.
constexpr int EDGE = 4;

// A drawing, which several sprites may share.
struct Drawing {
  int mWidth, mHeight;
  Picture mPicture;
  Packer::Place mPlace{};
};

struct Sprite {
  std::string mAtlas;
  std::string mName;
  std::string mFile;
  int mWidth, mHeight;
  int mBorder[4];  // left, bottom, right, top
};

std::vector<Sprite> ReadList(const std::string& file) {
  std::ifstream in(file);
  std::vector<Sprite> sprites;
  for (Sprite s; in >> s.mAtlas >> s.mName >> s.mFile >> s.mWidth >> s.mHeight >> s.mBorder[0] >>
                 s.mBorder[1] >> s.mBorder[2] >> s.mBorder[3];)
    sprites.push_back(s);
  if (!in.eof() || sprites.empty()) throw std::runtime_error("can't read " + file);
  return sprites;
}

void Paste(Picture& page, const Drawing& drawing) {
  for (int y = -EDGE; y < drawing.mHeight + EDGE; ++y) {
    for (int x = -EDGE; x < drawing.mWidth + EDGE; ++x) {
      const uint8_t* from =
          drawing.mPicture.At(std::clamp(x, 0, drawing.mWidth - 1), std::clamp(y, 0, drawing.mHeight - 1));
      std::memcpy(page.At(drawing.mPlace.mX + x, drawing.mPlace.mY + y), from, 4);
    }
  }
}

// Places the drawings of an atlas on pages and returns these.
std::vector<Picture> Place(std::vector<Drawing*> drawings) {
  std::stable_sort(drawings.begin(), drawings.end(),
                   [](Drawing* a, Drawing* b) { return a->mHeight > b->mHeight; });
  Packer packer(PAGE_SIZE);
  std::vector<std::pair<int, int>> sizes;
  for (Drawing* d : drawings) {
    d->mPlace = packer.Add(d->mWidth + 2 * EDGE, d->mHeight + 2 * EDGE);
    d->mPlace.mX += EDGE;
    d->mPlace.mY += EDGE;
    sizes.resize(std::max(sizes.size(), size_t(d->mPlace.mPage) + 1));
    auto& [width, height] = sizes[d->mPlace.mPage];
    width = std::max(width, d->mPlace.mX + d->mWidth + EDGE);
    height = std::max(height, d->mPlace.mY + d->mHeight + EDGE);
  }
  std::vector<Picture> pages;
  for (auto [width, height] : sizes) pages.emplace_back(width, height);
  for (Drawing* d : drawings) Paste(pages[d->mPlace.mPage], *d);
  return pages;
}

void WriteAtlas(const std::string& folder, const std::string& name, const std::vector<Picture>& pages,
                const std::vector<Sprite>& sprites, const std::map<std::string, Drawing>& drawings) {
  std::ofstream list(folder + "/" + name + ".txt");
  for (size_t i = 0; i < pages.size(); ++i)
    list << "page " << name << '_' << i << ".png " << pages[i].mWidth << ' ' << pages[i].mHeight << '\n';
  for (const Sprite& s : sprites) {
    if (s.mAtlas != name) continue;
    const Packer::Place place = drawings.at(s.mFile).mPlace;
    list << "sprite " << s.mName << ' ' << place.mPage << ' ' << place.mX << ' ' << place.mY << ' '
         << s.mWidth << ' ' << s.mHeight;
    for (int border : s.mBorder) list << ' ' << border;
    list << '\n';
  }
  if (!list.flush()) throw std::runtime_error("can't write the list of " + name);
  ForAll(pages.size(),
         [&](size_t i) { WritePng(pages[i], folder + "/" + name + "_" + std::to_string(i) + ".png"); });
}

void Bake(const std::string& folder, const std::string& output) {
  const std::vector<Sprite> sprites = ReadList(folder + "/sprites.txt");
  std::filesystem::create_directories(output + "/atlases");
  std::filesystem::create_directories(output + "/sprites");

  std::map<std::string, Drawing> drawings;
  std::map<std::string, std::vector<Drawing*>> atlases;
  std::vector<std::function<void()>> work;
  std::vector<const Sprite*> order;
  for (const Sprite& s : sprites) order.push_back(&s);
  // Large pictures take longest: begun first, they don't keep one core busy at the end.
  std::stable_sort(order.begin(), order.end(), [](const Sprite* a, const Sprite* b) {
    return int64_t(a->mWidth) * a->mHeight > int64_t(b->mWidth) * b->mHeight;
  });
  for (const Sprite* s : order) {
    const std::string svg = folder + "/" + s->mFile;
    if (s->mAtlas == "-") {
      const std::string png = output + "/sprites/" + s->mName + ".png";
      work.push_back([=] { WritePng(Render(svg, s->mWidth, s->mHeight), png); });
    } else if (auto [entry, isNew] = drawings.try_emplace(s->mFile, Drawing{s->mWidth, s->mHeight, {}});
               isNew) {
      Drawing* drawing = &entry->second;
      atlases[s->mAtlas].push_back(drawing);
      work.push_back([=] { drawing->mPicture = Render(svg, drawing->mWidth, drawing->mHeight); });
    }
  }
  ForAll(work.size(), [&](size_t i) { work[i](); });
  for (auto& [name, members] : atlases)
    WriteAtlas(output + "/atlases", name, Place(members), sprites, drawings);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::cerr << "usage: bake FOLDER OUTPUT\n";
    return 2;
  }
  try {
    Bake(argv[1], argv[2]);
  } catch (const std::exception& e) {
    std::cerr << "bake: " << e.what() << '\n';
    return 1;
  }
}
