#include "model/base64.h"

#include <openssl/evp.h>

#include <algorithm>

std::string ToBase64(const std::string& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  // EVP_EncodeBlock ends its text with a NUL, for which the string has room.
  EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), reinterpret_cast<const uint8_t*>(bytes.data()),
                  int(bytes.size()));
  return text;
}

std::string FromBase64(std::string text) {
  std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
  // A plus that travelled through an address arrives as a space.
  std::replace(text.begin(), text.end(), ' ', '+');
  size_t padding = text.size() - (text.find_last_not_of('=') + 1);
  std::string bytes(text.size() / 4 * 3, '\0');
  int size = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()),
                             reinterpret_cast<const uint8_t*>(text.data()), int(text.size()));
  // The padding decodes to zeros that were never there.
  bytes.resize(size < 0 || padding > 2 ? 0 : size_t(size) - padding);
  return bytes;
}
