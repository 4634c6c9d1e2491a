// textures ASSETS OUTPUT: every PNG below ASSETS/atlases and ASSETS/sprites in the form in which a phone's graphics
// processor keeps it (ASTC), a quarter as large or less. OUTPUT/NAME.astc has the edge of a block in pixels, the number of
// sizes, each half as large as the one before, and their blocks. The alpha is multiplied in.
#include <png.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <stdexcept>

#include "parallel.h"
#include "picture.h"

namespace {

const int HEADER = 16;  // bytes before the blocks in the encoder's own file
// As often as the game halves them: an atlas's parts would mix with their neighbours.
const int ATLAS_HALVINGS = 2, SPRITE_HALVINGS = 16;

Picture ReadMultiplied(const std::string& file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&image, file.c_str()))
    throw std::runtime_error(file + ": " + image.message);
  image.format = PNG_FORMAT_RGBA;
  Picture picture(int(image.width), int(image.height));
  if (!png_image_finish_read(&image, nullptr, picture.mPixels.data(), 0, nullptr))
    throw std::runtime_error(file + ": " + image.message);
  for (size_t i = 0; i < picture.mPixels.size(); i += 4) {
    const int alpha = picture.mPixels[i + 3];
    for (size_t c = i; c < i + 3; c++) picture.mPixels[c] = uint8_t((picture.mPixels[c] * alpha + 127) / 255);
  }
  return picture;
}

Picture Halve(const Picture& from) {
  Picture half(std::max(1, from.mWidth / 2), std::max(1, from.mHeight / 2));
  for (int y = 0; y < half.mHeight; y++) {
    for (int x = 0; x < half.mWidth; x++) {
      const int right = std::min(2 * x + 1, from.mWidth - 1), below = std::min(2 * y + 1, from.mHeight - 1);
      const uint8_t* four[] = {from.At(2 * x, 2 * y), from.At(right, 2 * y), from.At(2 * x, below),
                               from.At(right, below)};
      for (int c = 0; c < 4; c++)
        half.At(x, y)[c] = uint8_t((four[0][c] + four[1][c] + four[2][c] + four[3][c] + 2) / 4);
    }
  }
  return half;
}

int CountBlocks(int pixels, int block) { return (pixels + block - 1) / block; }

// All sizes below each other, each beginning with a block of its own: they are encoded at once.
Picture Stack(const std::vector<Picture>& sizes, int block) {
  int height = 0;
  for (const Picture& size : sizes) height += CountBlocks(size.mHeight, block) * block;
  Picture stack(CountBlocks(sizes[0].mWidth, block) * block, height);
  int top = 0;
  for (const Picture& size : sizes) {
    const int rows = CountBlocks(size.mHeight, block) * block;
    for (int y = 0; y < rows; y++) {
      for (int x = 0; x < stack.mWidth; x++)
        std::copy_n(size.At(std::min(x, size.mWidth - 1), std::min(y, size.mHeight - 1)), 4,
                    stack.At(x, top + y));
    }
    top += rows;
  }
  return stack;
}

void WriteTga(const Picture& picture, const std::string& file) {
  std::ofstream out(file, std::ios::binary);
  auto low = [](int value) { return char(value & 255); };
  const char header[18] = {0,
                           0,
                           2,
                           0,
                           0,
                           0,
                           0,
                           0,
                           0,
                           0,
                           0,
                           0,
                           low(picture.mWidth),
                           low(picture.mWidth >> 8),
                           low(picture.mHeight),
                           low(picture.mHeight >> 8),
                           32,
                           0x28};
  out.write(header, sizeof header);
  std::vector<uint8_t> pixels = picture.mPixels;
  for (size_t i = 0; i < pixels.size(); i += 4) std::swap(pixels[i], pixels[i + 2]);
  if (!out.write(reinterpret_cast<const char*>(pixels.data()), std::streamsize(pixels.size())))
    throw std::runtime_error("can't write " + file);
}

// Atlases have small letters and thin lines, large grounds nothing but soft light.
int ChooseBlock(const Picture& picture, bool isAtlas) {
  if (isAtlas) return 5;
  bool isOpaque = true;
  for (size_t i = 3; i < picture.mPixels.size(); i += 4) isOpaque &= picture.mPixels[i] == 255;
  return isOpaque && picture.mWidth * picture.mHeight > 500'000 ? 8 : 6;
}

void Convert(const std::string& png, const std::string& output, int halvings) {
  std::vector<Picture> sizes{ReadMultiplied(png)};
  const int block = ChooseBlock(sizes[0], halvings == ATLAS_HALVINGS);
  while (halvings-- && (sizes.back().mWidth > 1 || sizes.back().mHeight > 1))
    sizes.push_back(Halve(sizes.back()));

  const std::string tga = output + ".tga", whole = output + ".whole.astc";
  const Picture stack = Stack(sizes, block);
  WriteTga(stack, tga);
  const std::string side = std::to_string(block);
  if (std::system(
          ("astcenc -cl '" + tga + "' '" + whole + "' " + side + 'x' + side + " -fast -j 1 -silent").c_str()))
    throw std::runtime_error("astcenc failed with " + png);
  std::ifstream encoded(whole, std::ios::binary);
  const std::string blocks{std::istreambuf_iterator<char>(encoded), {}};
  std::ofstream out(output, std::ios::binary);
  out << char(block) << char(sizes.size());
  const int columns = stack.mWidth / block;
  size_t row = 0;
  for (const Picture& size : sizes) {
    for (int i = 0; i < CountBlocks(size.mHeight, block); i++, row++)
      out.write(&blocks[HEADER + row * columns * 16], CountBlocks(size.mWidth, block) * 16);
  }
  if (!out.flush()) throw std::runtime_error("can't write " + output);
  std::filesystem::remove(tga);
  std::filesystem::remove(whole);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::cerr << "usage: textures ASSETS OUTPUT\n";
    return 2;
  }
  try {
    struct Work {
      std::string png, output;
      int halvings;
      uintmax_t size;
    };
    std::vector<Work> work;
    for (const auto& [folder, halvings] :
         {std::pair<std::string, int>{"atlases", ATLAS_HALVINGS}, {"sprites", SPRITE_HALVINGS}}) {
      std::filesystem::create_directories(std::filesystem::path(argv[2]) / folder);
      for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::path(argv[1]) / folder)) {
        if (entry.path().extension() != ".png") continue;
        const auto output = std::filesystem::path(argv[2]) / folder / entry.path().stem();
        work.push_back({entry.path(), output.string() + ".astc", halvings, entry.file_size()});
      }
    }
    std::ranges::sort(work, std::ranges::greater(),
                      &Work::size);  // none of the long ones is left for the end
    ForAll(work.size(), [&](size_t i) { Convert(work[i].png, work[i].output, work[i].halvings); });
  } catch (const std::exception& e) {
    std::cerr << "textures: " << e.what() << '\n';
    return 1;
  }
}
