/*
 * Draws SVG files with librsvg on a cairo surface and writes pictures as PNG with libpng. Render
 * turns cairo's pixels, whose colours are multiplied by alpha, into straight RGBA and then has
 * SpreadColour fill the invisible ones. Errors that the libraries report are thrown on as
 * std::runtime_error.
 */
#include "picture.h"

#include <librsvg/rsvg.h>
#include <png.h>

#include <cstdio>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace {

// Gives transparent pixels the colour of a visible neighbour: a filter that reads over the edge of a shape
// would otherwise mix in black.
void SpreadColour(Picture& picture) {
  // Changes only pixels that are transparent and still black, so a colour once given stays, and
  // alpha remains 0.
  auto take = [&](int x, int y, int fromX, int fromY) {
    uint8_t* to = picture.At(x, y);
    const uint8_t* from = picture.At(fromX, fromY);
    if (to[3] == 0 && !(to[0] | to[1] | to[2])) std::memcpy(to, from, 3);
  };
  // A row with a coloured pixel is filled from end to end: the second pass reaches what lies left
  // of the first such pixel. The column passes then carry colours into rows that had none.
  for (int y = 0; y < picture.mHeight; ++y) {
    for (int x = 1; x < picture.mWidth; ++x) take(x, y, x - 1, y);
    for (int x = picture.mWidth - 2; x >= 0; --x) take(x, y, x + 1, y);
  }
  for (int y = 1; y < picture.mHeight; ++y)
    for (int x = 0; x < picture.mWidth; ++x) take(x, y, x, y - 1);
  for (int y = picture.mHeight - 2; y >= 0; --y)
    for (int x = 0; x < picture.mWidth; ++x) take(x, y, x, y + 1);
}

}  // namespace

Picture Render(const std::string& svgFile, int width, int height) {
  GError* error = nullptr;
  std::unique_ptr<GFile, void (*)(gpointer)> file(g_file_new_for_path(svgFile.c_str()), g_object_unref);
  // Some flags hold more elements than the default limits allow.
  std::unique_ptr<RsvgHandle, void (*)(gpointer)> svg(
      rsvg_handle_new_from_gfile_sync(file.get(), RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error),
      g_object_unref);
  Picture picture(width, height);
  if (svg) {
    std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), cairo_destroy);
    RsvgRectangle page{0, 0, double(width), double(height)};
    if (rsvg_handle_render_document(svg.get(), cairo.get(), &page, &error)) {
      cairo_surface_flush(surface.get());
      const uint8_t* rows = cairo_image_surface_get_data(surface.get());
      const int stride = cairo_image_surface_get_stride(surface.get());
      for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
          uint32_t argb;
          // A pixel is one 32-bit number in the machine's own byte order, so its channels are
          // taken by shifts and not by byte position. Rows may be padded, hence stride.
          std::memcpy(&argb, rows + size_t(y) * stride + x * 4, 4);
          const uint32_t alpha = argb >> 24;
          uint8_t* out = picture.At(x, y);
          // Divides alpha out with rounding: colour 64 at alpha 128 gives (64 * 255 + 64) / 128 =
          // 128. At alpha 0 nothing is divided and the pixel stays black, which SpreadColour looks
          // for.
          for (int i = 0; i < 3 && alpha; ++i) {
            const uint32_t colour = (argb >> (16 - 8 * i)) & 255;
            out[i] = uint8_t(std::min(255u, (colour * 255 + alpha / 2) / alpha));
          }
          out[3] = uint8_t(alpha);
        }
      }
    }
  }
  // A failed load and a failed drawing both end here. The message is copied before the error that
  // owns it is freed.
  if (error) {
    const std::string message = svgFile + ": " + error->message;
    g_error_free(error);
    throw std::runtime_error(message);
  }
  SpreadColour(picture);
  return picture;
}

void WritePng(const Picture& picture, const std::string& file) {
  std::unique_ptr<FILE, int (*)(FILE*)> out(std::fopen(file.c_str(), "wb"), std::fclose);
  if (!out) throw std::runtime_error("can't write " + file);
  png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png_create_info_struct(png);
  // libpng reports errors by jumping back here, which skips destructors: out has to be made before
  // this line, and nothing with a destructor after it. The throw then closes the file.
  if (setjmp(png_jmpbuf(png))) {
    png_destroy_write_struct(&png, &info);
    throw std::runtime_error("can't write " + file);
  }
  png_init_io(png, out.get());
  png_set_IHDR(png, info, picture.mWidth, picture.mHeight, 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
               PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
  // A third of the time of the defaults for a tenth more bytes.
  png_set_compression_level(png, 3);
  png_set_filter(png, 0, PNG_FILTER_SUB);
  png_write_info(png, info);
  for (int y = 0; y < picture.mHeight; ++y) png_write_row(png, picture.At(0, y));
  png_write_end(png, nullptr);
  png_destroy_write_struct(&png, &info);
}
