/*
 * Turns texts into Base64 of AES-128-CBC ciphertext and back. Both directions share Run, which
 * works on raw bytes; Encrypt encodes its result, Decrypt decodes before calling it. A failure
 * comes out as an empty string.
 */
#include "model/security_helper.h"

#include <openssl/evp.h>

#include <limits>
#include <memory>

#include "model/base64.h"

namespace {

constexpr size_t BLOCK = 16;

}  // namespace

std::string SecurityHelper::Encrypt(std::string_view text) const { return ToBase64(Run(text, true)); }

std::string SecurityHelper::Decrypt(std::string_view text) const {
  if (text.empty() || text.size() > size_t(std::numeric_limits<int>::max())) return {};
  // When Run fails, the search below gives npos, and npos + 1 wraps to 0, so the result stays
  // empty.
  std::string plain = Run(FromBase64(std::string(text)), false);
  // Trailing NULs are padding, not text.
  plain.resize(plain.find_last_not_of('\0') + 1);
  return plain;
}

std::string SecurityHelper::Run(std::string_view bytes, bool isEncrypting) const {
  // Base64 makes 4 characters of 3 bytes and padding adds up to 16 bytes, so within this bound the
  // encoded length still fits an int.
  constexpr size_t LIMIT = size_t(std::numeric_limits<int>::max()) / 4 * 3 - BLOCK;  // of the Base64 text
  if (mKey.size() != BLOCK || bytes.size() > LIMIT) return {};
  std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                     EVP_CIPHER_CTX_free);
  // The peers use the key as initialisation vector too.
  const auto* key = reinterpret_cast<const uint8_t*>(mKey.data());
  // Padding can add up to one block to the input.
  std::string out(bytes.size() + BLOCK, '\0');
  auto* to = reinterpret_cast<uint8_t*>(out.data());
  int size = 0, rest = 0;
  if (!context || !EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key, key, isEncrypting) ||
      !EVP_CipherUpdate(context.get(), to, &size, reinterpret_cast<const uint8_t*>(bytes.data()),
                        int(bytes.size())) ||
      !EVP_CipherFinal_ex(context.get(), to + size, &rest))
    return {};
  out.resize(size_t(size + rest));
  return out;
}
