// bake DRAWINGS OUTPUT: turns the SVGs that DRAWINGS/sprites.txt lists into atlases and single pictures.
//
// OUTPUT/atlases/NAME.txt has lines "page FILE.png WIDTH HEIGHT" and, with PAGE counted from 0 in that order,
// "sprite NAME PAGE X Y W H LEFT BOTTOM RIGHT TOP": pixels from the page's top left, then the nine-slice borders.
#include <algorithm>
#include <atomic>
#include <cstring>
#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "packer.h"
#include "picture.h"

namespace {

constexpr int PAGE_SIZE = 2048;
constexpr int EDGE = 2;  // repeated pixels around a sprite, so that filtering never reads its neighbour

struct Sprite {
  std::string mAtlas;
  std::string mName;
  int mWidth, mHeight;
  int mBorder[4];  // left, bottom, right, top
  Picture mPicture;
  Packer::Place mPlace{};
};

// Calls work(0) to work(count - 1) on all cores; the first exception ends it and is thrown on.
void ForAll(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next{0};
  std::exception_ptr failure;
  std::mutex mutex;
  auto run = [&] {
    for (size_t i; (i = next++) < count;) {
      try {
        work(i);
      } catch (...) {
        std::lock_guard lock(mutex);
        if (!failure) failure = std::current_exception();
        next = count;
      }
    }
  };
  std::vector<std::jthread> threads;
  for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(run);
  run();
  threads.clear();
  if (failure) std::rethrow_exception(failure);
}

std::vector<Sprite> ReadList(const std::string& file) {
  std::ifstream in(file);
  std::vector<Sprite> sprites;
  for (Sprite s; in >> s.mAtlas >> s.mName >> s.mWidth >> s.mHeight >> s.mBorder[0] >> s.mBorder[1] >> s.mBorder[2] >>
                 s.mBorder[3];)
    sprites.push_back(s);
  if (!in.eof() || sprites.empty()) throw std::runtime_error("can't read " + file);
  return sprites;
}

void Paste(Picture& page, const Sprite& sprite) {
  for (int y = -EDGE; y < sprite.mHeight + EDGE; ++y) {
    for (int x = -EDGE; x < sprite.mWidth + EDGE; ++x) {
      const uint8_t* from = sprite.mPicture.At(std::clamp(x, 0, sprite.mWidth - 1), std::clamp(y, 0, sprite.mHeight - 1));
      std::memcpy(page.At(sprite.mPlace.mX + x, sprite.mPlace.mY + y), from, 4);
    }
  }
}

struct Page {
  std::string mFile;
  Picture mPicture;
};

// Places an atlas's sprites and writes its list; the pages are filled in, but not yet written.
std::vector<Page> MakeAtlas(const std::string& name, std::vector<Sprite*> sprites, const std::string& folder) {
  std::stable_sort(sprites.begin(), sprites.end(), [](Sprite* a, Sprite* b) { return a->mHeight > b->mHeight; });
  Packer packer(PAGE_SIZE);
  std::vector<std::pair<int, int>> sizes;
  for (Sprite* s : sprites) {
    s->mPlace = packer.Add(s->mWidth + 2 * EDGE, s->mHeight + 2 * EDGE);
    s->mPlace.mX += EDGE;
    s->mPlace.mY += EDGE;
    sizes.resize(std::max(sizes.size(), size_t(s->mPlace.mPage) + 1));
    auto& [width, height] = sizes[s->mPlace.mPage];
    width = std::max(width, s->mPlace.mX + s->mWidth + EDGE);
    height = std::max(height, s->mPlace.mY + s->mHeight + EDGE);
  }
  std::ofstream list(folder + "/" + name + ".txt");
  std::vector<Page> pages;
  for (auto [width, height] : sizes) {
    pages.push_back({name + "_" + std::to_string(pages.size()) + ".png", Picture(width, height)});
    list << "page " << pages.back().mFile << ' ' << width << ' ' << height << '\n';
  }
  std::sort(sprites.begin(), sprites.end(), [](Sprite* a, Sprite* b) { return a->mName < b->mName; });
  for (Sprite* s : sprites) {
    Paste(pages[s->mPlace.mPage].mPicture, *s);
    list << "sprite " << s->mName << ' ' << s->mPlace.mPage << ' ' << s->mPlace.mX << ' ' << s->mPlace.mY << ' ' << s->mWidth
         << ' ' << s->mHeight;
    for (int border : s->mBorder) list << ' ' << border;
    list << '\n';
  }
  if (!list.flush()) throw std::runtime_error("can't write the list of " + name);
  return pages;
}

void Bake(const std::string& drawings, const std::string& output) {
  std::vector<Sprite> sprites = ReadList(drawings + "/sprites.txt");
  std::filesystem::create_directories(output + "/atlases");
  std::filesystem::create_directories(output + "/sprites");
  // Large pictures take longest: begun first, they don't keep one core busy at the end.
  std::stable_sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) {
    return int64_t(a.mWidth) * a.mHeight > int64_t(b.mWidth) * b.mHeight;
  });
  ForAll(sprites.size(), [&](size_t i) {
    Sprite& s = sprites[i];
    s.mPicture = Render(drawings + "/" + s.mAtlas + "/" + s.mName + ".svg", s.mWidth, s.mHeight);
    if (s.mAtlas != "-") return;
    WritePng(s.mPicture, output + "/sprites/" + s.mName + ".png");
    s.mPicture = {};
  });
  std::map<std::string, std::vector<Sprite*>> atlases;
  for (Sprite& s : sprites)
    if (s.mAtlas != "-") atlases[s.mAtlas].push_back(&s);
  std::vector<Page> pages;
  for (auto& [name, members] : atlases)
    for (Page& page : MakeAtlas(name, members, output + "/atlases")) pages.push_back(std::move(page));
  ForAll(pages.size(), [&](size_t i) { WritePng(pages[i].mPicture, output + "/atlases/" + pages[i].mFile); });
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::cerr << "usage: bake DRAWINGS OUTPUT\n";
    return 2;
  }
  try {
    Bake(argv[1], argv[2]);
  } catch (const std::exception& e) {
    std::cerr << "bake: " << e.what() << '\n';
    return 1;
  }
}
