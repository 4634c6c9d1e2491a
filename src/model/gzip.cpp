/*
 * Turns bytes into one gzip member written as Base64 text, and back. Both functions run a zlib
 * stream of their own from init to end, with the whole input in memory, and return a null Text
 * unless zlib reports the stream's end, so partial output is dropped.
 */
#include "model/gzip.h"

#include <zlib.h>

#include <algorithm>

#include "model/base64.h"

namespace {

constexpr int GZIP = 16;  // zlib's sign for gzip's header, added to the size of the window

Bytef* AsInput(const std::string& bytes) {
  return const_cast<Bytef*>(reinterpret_cast<const Bytef*>(bytes.data()));
}

}  // namespace

Text Compress(const std::string& bytes) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, MAX_WBITS + GZIP, MAX_MEM_LEVEL,
                   Z_DEFAULT_STRATEGY) != Z_OK)
    return {};
  // deflateBound() gives the worst case, so one call with Z_FINISH can take all the input and
  // finish.
  std::string packed(deflateBound(&stream, uLong(bytes.size())), '\0');
  stream.next_in = AsInput(bytes);
  stream.avail_in = uInt(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = uInt(packed.size());
  const bool isWhole = deflate(&stream, Z_FINISH) == Z_STREAM_END;
  packed.resize(packed.size() - stream.avail_out);
  deflateEnd(&stream);
  return isWhole ? Text(ToBase64(packed)) : Text();
}

Text Decompress(const std::string& base64Data, size_t limit) {
  const std::string packed = FromBase64(base64Data);
  z_stream stream{};
  if (packed.empty() || inflateInit2(&stream, MAX_WBITS + GZIP) != Z_OK) return {};
  stream.next_in = AsInput(packed);
  stream.avail_in = uInt(packed.size());
  std::string bytes;
  int result = Z_OK;
  while (result == Z_OK && bytes.size() < limit) {
    const size_t size = bytes.size();
    // The buffer grows to 64 KiB, 128 KiB, 256 KiB and so on, but not past the limit; a stream
    // still running there ends as null.
    bytes.resize(std::min(limit, std::max<size_t>(1 << 16, 2 * size)));
    stream.next_out = reinterpret_cast<Bytef*>(bytes.data() + size);
    stream.avail_out = uInt(bytes.size() - size);
    result = inflate(&stream, Z_NO_FLUSH);
    bytes.resize(bytes.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  return result == Z_STREAM_END ? Text(std::move(bytes)) : Text();
}
