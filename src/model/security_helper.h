#pragma once

#include <string>
#include <string_view>

// The cipher of everything that leaves the device or is kept on it in secret: AES-128-CBC, in Base64. The
// servers and the stored data speak exactly this form. Threads may share one.
class SecurityHelper {
 public:
  // 16 bytes; with any other length every text comes out empty.
  explicit SecurityHelper(std::string_view secretKey) : mKey(secretKey) {}

  std::string Encrypt(std::string_view text) const;

  // Empty for what is no text of this cipher. Nothing seals a text, so with a wrong key it is empty nearly
  // always, not always.
  std::string Decrypt(std::string_view text) const;

 private:
  std::string Run(std::string_view bytes, bool isEncrypting) const;

  std::string mKey;
};
